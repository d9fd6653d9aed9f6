import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias guidance: logic

    objectName: "GuidancePhotoEnablePopup_Canvas"
    z: Layer.SharedPopup

    GuidancePhotoEnablePopup { id: logic; m_PopupManager: popup.manager }
    GuidanceCard {
        guidance: logic
        emblem: "guidance_camera"
        title: Texts.get("QUOR_STR_ERR_USER_ADD_SHOT_PERMISSION")
        message: Texts.get("QUOR_STR_ERR_USER_ADD_SHOT_PERMISSION_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_USER_ADD_SHOT_PERMISSION")
    }
}
