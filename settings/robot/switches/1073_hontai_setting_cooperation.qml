import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1073HontaiSettingCooperationSM {
        id: manager

        objectName: "quor_1073_hontai_setting_cooperation_SM"
        sliderCooperation: page.switchRow
        btnApply: page.applyButton
    }

    SwitchScreenPage {
        id: page

        manager: manager
        title: Texts.get("QUOR_STR_LBL_ROBOT_COOP_SCRN_NAME")
        picture: manager.isOn ? "vignette_friends" : "vignette_home"
        intro: Texts.get("QUOR_STR_GUD_ROBOT_COOP_INTRO_01")
        caption: Texts.get("QUOR_STR_LBL_ROBOT_COOP_ROBOT_COOP")
        footnote: Texts.get("QUOR_STR_GUD_ROBOT_COOP_INTRO_01_NOTE")
    }
}
