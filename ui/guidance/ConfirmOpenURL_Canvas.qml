import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "ConfirmOpenURL_Canvas"
    z: Layer.SharedPopup

    ConfirmOpenURL { m_simplePopupManager: popup.manager }
    BackKeyListener { entryId: 999906; enabled: popup.visible; onPressed: popup.manager.OnClickNoButton() }
    PopupCard {
        buttons: PopupButtons { hasYes: false; onNo: popup.manager.OnClickNoButton() }

        PopupText { text: Texts.get("QUOR_STR_TKB_GENERAL_TO_BROWSER") }
    }
}
