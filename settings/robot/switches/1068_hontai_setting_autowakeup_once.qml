import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1068HontaiSettingAutowakeupOnceSM { id: manager; objectName: "quor_1068_hontai_setting_autowakeup_once_SM" }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_STARTUP_SCRN_NAME")
        buttons: [
            Button {
                width: parent.width
                iconName: "sun"
                text: Texts.get("QUOR_STR_LBL_STARTUP_STARTUP_ON")
                sound: SE.Yes
                onClicked: manager.OnClickOn()
            },
            Button {
                width: parent.width
                primary: false
                iconName: "moon"
                text: Texts.get("QUOR_STR_LBL_STARTUP_STARTUP_OFF")
                sound: SE.Yes
                onClicked: manager.OnClickOff()
            }
        ]

        PuppyPicture { name: "vignette_wake" }
        HeadingText { centred: true; text: Texts.get("QUOR_STR_GUD_STARTUP_INTRO_01") }
    }
}
