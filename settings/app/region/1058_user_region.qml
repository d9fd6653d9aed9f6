import QtQuick
import Mivo.Ui
import Mivo.Owner
import Mivo.Settings

AppScene {
    Quor1058UserRegionSM { id: manager; objectName: "quor_1058_user_region_SM"; confirmPopup: question.manager }

    Page {
        title: Texts.get("QUOR_STR_LBL_REGION_CONF_SCRN_NAME")
        sound: SE.No
        onBackClicked: Screens.go(Screens.Home)
        buttons: Button {
            objectName: "NextButton"
            width: parent.width
            enabled: manager.isChanged
            text: Texts.get("QUOR_STR_BTN_GENERAL_NEXT")
            sound: SE.Yes
            onClicked: manager.OnClick_Next()
        }

        Vignette { width: parent.width; height: 400; name: "vignette_globe" }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_REGION_CONF_INTRO_01") }
        Section {
            footnote: Texts.get("QUOR_STR_GUD_REGION_CONF_INTRO_01_NOTE")

            RegionChoice {
                objectName: "JpButton"
                flag: "flag_jp"
                text: Texts.get("QUOR_STR_BTN_REGION_JAPAN")
                selected: !manager.isUsSelected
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
    Dialog {
        id: question

        emblem: "globe"
        title: Texts.get("QUOR_STR_GUD_REGION_CONF_INTRO_02")
        message: Texts.get("QUOR_STR_GUD_REGION_CONF_INTRO_02_NOTE")
    }
}
