import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias guidance: logic

    objectName: "GuidanceSysemUpdatePopup_Canvas"
    z: Layer.SharedPopup

    GuidanceSysemUpdatePopup { id: logic; m_PopupManager: popup.manager }
    GuidanceCard {
        guidance: logic
        emblem: "guidance_download"
        message: Texts.get("QUOR_STR_ERR_GENERAL_REQ_UPDATE")
        yesText: Texts.get("QUOR_STR_BTN_GENERAL_DO_UPDATE")
    }
}
