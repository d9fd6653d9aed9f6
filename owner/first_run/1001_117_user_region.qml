import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1001117UserRegionSM { id: manager; objectName: "quor_1001_117_user_region_SM" }

    WelcomePage {
        picture: "vignette_globe"
        title: Texts.get("QUOR_STR_LBL_REGION_CONF_SCRN_NAME")
        message: Texts.get("QUOR_STR_GUD_REGION_INTRO_01_V2_0_0")
        buttons: Button {
            objectName: "NextButton"
            width: parent.width
            enabled: manager.isJpSelected || manager.isUsSelected
            text: Texts.get("QUOR_STR_BTN_GENERAL_NEXT")
            sound: SE.Yes
            onClicked: manager.OnClick_Next()
        }

        Section {
            RegionChoice {
                objectName: "JpButton"
                flag: "flag_jp"
                text: Texts.get("QUOR_STR_BTN_REGION_JAPAN")
                selected: manager.isJpSelected
                onClicked: manager.OnClick_Jp()
            }
            RegionChoice {
                objectName: "UsButton"
                flag: "flag_us"
                text: Texts.get("QUOR_STR_BTN_REGION_US")
                selected: manager.isUsSelected
                onClicked: manager.OnClick_Us()
            }
        }
    }
}
