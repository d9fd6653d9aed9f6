import QtQuick
import Mivo.Ui

SimplePopup {
    id: note

    PopupCard {
        buttons: PopupButtons { hasNo: false; onYes: note.manager.OnClickYesButton() }

        PopupText { text: Texts.get("QUOR_STR_TKB_TITLE_ANDROID_EXP"); horizontalAlignment: Text.AlignLeft }
    }
}
