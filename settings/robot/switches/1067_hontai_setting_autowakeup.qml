import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1067HontaiSettingAutowakeupSM { id: manager; objectName: "quor_1067_hontai_setting_autowakeup_SM" }

    SwitchScreenPage {
        manager: manager
        title: Texts.get("QUOR_STR_LBL_STARTUP_SCRN_NAME")
        picture: manager.isOn ? "vignette_wake" : "vignette_sleep"
        wears: manager.isOn ? "" : "puppy_with_closed_eyes"
        intro: Texts.get("QUOR_STR_GUD_STARTUP_INTRO_01")
        caption: Texts.get("QUOR_STR_LBL_STARTUP_SCRN_NAME")
        footnote: Texts.get("QUOR_STR_GUD_STARTUP_INTRO_01_NOTE")
    }
}
