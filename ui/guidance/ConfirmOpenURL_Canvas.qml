import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "ConfirmOpenURL_Canvas"
    z: Layer.SharedPopup

    ConfirmOpenURL { m_simplePopupManager: popup.manager }
    PopupCard {
        buttons: PopupButtons { hasYes: false; onNo: popup.manager.OnClickNoButton() }

        PopupText { text: Texts.get("QUOR_STR_TKB_GENERAL_TO_BROWSER") }
    }
}
