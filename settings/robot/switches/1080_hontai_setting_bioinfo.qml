import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1080HontaiSettingBioinfoCanvas {
        id: manager

        objectName: "quor_1080_hontai_setting_bioinfo_Canvas"
        cautionPopupManager: caution.manager
        helpPopupManager: help.manager
    }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_USPRIVACY_SCRN_NAME")
        buttons: ApplyButton { enabled: manager.canApply; onClicked: manager.OnApply() }

        PuppyPicture { name: manager.isOn ? "vignette_cloud" : "vignette_home" }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_USPRIVACY_INTRO_01") }
        Section {
            visible: manager.isRead

            ChoiceRow { text: Texts.get("QUOR_STR_BTN_USPRIVACY_ON"); selected: manager.isOn; sound: SE.Yes; onClicked: manager.choose(true) }
            ChoiceRow { text: Texts.get("QUOR_STR_BTN_USPRIVACY_OFF"); selected: !manager.isOn; sound: SE.Yes; onClicked: manager.choose(false) }
        }
        LinkButton { width: parent.width; text: Texts.get("QUOR_STR_LBL_USPRIVACY_INTRO"); sound: SE.Yes; onClicked: manager.OnClickHelp() }
    }
    Dialog {
        id: caution

        emblem: "warning"
        title: Texts.get("QUOR_STR_GUD_USPRIVACY_INTRO_02")
        message: Texts.get("QUOR_STR_GUD_USPRIVACY_INTRO_02_NOTE_01")
        note: Texts.get("QUOR_STR_GUD_USPRIVACY_INTRO_02_NOTE_02")
        yesText: Texts.get("QUOR_STR_BTN_USPRIVACY_OFF_INIT")
        destructive: true
    }
    Dialog {
        id: help

        emblem: "lock"
        title: Texts.get("QUOR_STR_LBL_USPRIVACY_INTRO")
        message: Texts.get("QUOR_STR_GUD_USPRIVACY_INTRO_01_NOTE_01")
        hasNo: false
    }
}
