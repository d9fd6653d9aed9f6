import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    Quor1059HontaiTimezoneSM { id: manager; picker: sheet.picker; header: bar.header }

    PuppyPage {
        header: RobotSettingHeader { id: bar }
        vignette: "vignette_globe"
        heading: Texts.get("QUOR_STR_LBL_TIMEZONE_SCRN_NAME")
        message: Texts.get("QUOR_STR_GUD_TIMEZONE_INTRO_01")
        buttons: WideButton {
            caption: "QUOR_STR_BTN_GENERAL_SETUP"
            enabled: manager.robotTimezone !== sheet.picker.selectedTimezone
            onClicked: manager.OnClick_Next()
        }

        TimeZoneButton { id: zone; visible: manager.isLoaded }
    }
    TimeZoneSheet { id: sheet; button: zone }
}
