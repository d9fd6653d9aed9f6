import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1074HontaiSettingQuietCanvas { id: manager; objectName: "quor_1074_hontai_setting_quiet_Canvas"; helpPopup: help.manager }

    SwitchScreenPage {
        manager: manager
        title: Texts.get("QUOR_STR_LBL_QUIET_MIVO_SCRN_NAME")
        picture: manager.isOn ? "vignette_quiet" : "vignette_lively"
        wears: manager.isOn ? "puppy_with_closed_eyes" : ""
        intro: Texts.get("QUOR_STR_GUD_QUIET_MIVO_INTRO_01")
        caption: Texts.get("QUOR_STR_LBL_QUIET_MIVO_QUIET_MIVO")
        footnote: Texts.get("QUOR_STR_GUD_QUIET_MIVO_INTRO_01_NOTE")

        LinkButton { width: parent.width; text: Texts.get("QUOR_STR_BTN_QUIET_MIVO_HELP"); sound: SE.Yes; onClicked: manager.OnClickHelp() }
    }
    Dialog {
        id: help

        emblem: "moon"
        title: Texts.get("QUOR_STR_LBL_QUIET_MIVO_HELP")
        message: Texts.get("QUOR_STR_GUD_QUIET_MIVO_HELP")
        centred: false
        hasNo: false
    }
}
