import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias guidance: logic

    objectName: "GuidancePushEnablePopup_Canvas"
    z: Layer.SharedPopup

    GuidancePushEnablePopup { id: logic; m_PopupManager: popup.manager }
    GuidanceCard {
        guidance: logic
        emblem: "guidance_bell"
        title: Texts.get("QUOR_STR_ERR_SECURITY_CONF_NOTICE_CONF_PATROL_PP")
        message: Texts.get("QUOR_STR_ERR_SECURITY_CONF_NOTICE_CONF_PATROL_PP_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_SECURITY_CONF_APP_CONF")
    }
}
