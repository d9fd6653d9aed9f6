import QtQuick
import Mivo.Ui
import Mivo.Owner

// The version checker with its popup. A forced update can't be put off.
SimplePopup {
    id: popup

    readonly property alias checker: checker

    AppVersionCheckManager { id: checker; m_UpdatePopup: popup.manager }

    PopupCard {
        buttons: PopupButtons {
            yesText: Texts.get("QUOR_STR_BTN_LOGIN_TO_STORE")
            noText: Texts.get("QUOR_STR_BTN_LOGIN_UPD_LATER")
            hasNo: !checker.isForced
            onYes: { SE.play(SE.Yes); popup.manager.OnClickYesButton() }
            onNo: { SE.play(SE.No); popup.manager.OnClickNoButton() }
        }

        Vignette { width: parent.width; height: 340; name: popup.visible ? "vignette_update" : "" }
        PopupText { text: Texts.get("QUOR_STR_GUD_LOGIN_NEW_VER") }
    }
}
