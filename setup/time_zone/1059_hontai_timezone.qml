import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    Quor1059HontaiTimezoneSM { id: manager; picker: sheet.picker; header: bar.header; onApplied: toast.show() }

    PuppyPage {
        header: RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_TIMEZONE_SCRN_NAME") }
        vignette: "vignette_globe"
        message: Texts.get("QUOR_STR_GUD_TIMEZONE_INTRO_01")
        buttons: WideButton {
            caption: "QUOR_STR_BTN_GENERAL_SETUP"
            enabled: manager.robotTimezone !== sheet.picker.selectedTimezone
            onClicked: manager.OnClick_Next()
        }

        TimeZoneButton { id: zone; visible: manager.isLoaded }
    }
    TimeZoneSheet { id: sheet; button: zone }
    AppliedToast { id: toast }
}
