import QtQuick
import Mivo.Core
import Mivo.Ui

AppScene {
    Quor1000BootupSceneManager { objectName: "quor_1000_bootup_SceneManager"; m_TalkBackPopup: note.manager }

    BootArt {}
    SimplePopup {
        id: note

        PopupCard {
            buttons: PopupButtons { hasNo: false; onYes: note.manager.OnClickYesButton() }

            PopupText { text: Texts.get("QUOR_STR_TKB_TITLE_ANDROID_EXP"); horizontalAlignment: Text.AlignLeft }
        }
    }
}
