import Mivo.Ui

MessageCard {
    required property GuidancePopup guidance

    noText: Texts.get("QUOR_STR_BTN_GENERAL_UPD_LATER")
    onYes: guidance.OnClickGoToButton()
    onNo: guidance.OnClickLaterButton()
}
