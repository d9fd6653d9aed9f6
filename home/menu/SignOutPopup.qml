import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "SignOutPopup"

    PopupCard {
        buttons: PopupButtons {
            yesText: Texts.get("QUOR_STR_BTN_SIGN_OUT_SIGNOUT")
            onYes: popup.manager.OnClickYesButton()
            onNo: popup.manager.OnClickNoButton()
        }

        PopupEmblem { name: "sign_out" }
        PopupText { text: Texts.get("QUOR_STR_GUD_SIGN_OUT_INTRO_01_NOTE") }
    }
}
