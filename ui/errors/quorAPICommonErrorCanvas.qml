import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "quorAPICommonErrorCanvas"
    z: Layer.Error

    QuorAPICommonErrorPopupController { id: error; m_PopupManager: popup.manager }
    MessageCard {
        title: error.title
        message: error.desc
        hasYes: error.hasYes
        hasNo: error.hasNo
        yesText: error.yesLabel || Texts.get("QUOR_STR_BTN_GENERAL_OK")
        noText: error.noLabel || Texts.get("QUOR_STR_BTN_GENERAL_CANSEL")
        onYes: error.OnClickYesButton()
        onNo: error.OnClickNoButton()
    }
}
