import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1079HontaiSettingResetmapSM {
        id: manager

        objectName: "quor_1079_hontai_setting_resetmap_SM"
        confirmPopup: question.manager
        pollingPopup: wait.manager
    }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_MAP_DEL_SCRN_NAME")
        buttons: Button {
            objectName: "ResetButton"
            width: parent.width
            destructive: true
            text: Texts.get("QUOR_STR_BTN_MAP_DEL_DO_INIT_MAP")
            sound: SE.Yes
            onClicked: manager.OnClickResetMapButton()
        }

        PuppyPicture { name: "vignette_map" }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO") }
        Section {
            ValueRow { iconName: "pin"; text: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_NOTE_01"); verticalPadding: Theme.gap }
            ValueRow { iconName: "refresh"; text: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_NOTE_02"); verticalPadding: Theme.gap }
        }
    }
    Dialog {
        id: question

        emblem: "map"
        title: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_01", { "[MIVO_NAME]": manager.robotName })
        message: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_01_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_MAP_DEL_INIT_MAP")
        destructive: true
    }
    WaitDialog {
        id: wait

        title: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_02")
        note: Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_02_NOTE") + "\n" + Texts.get("QUOR_STR_GUD_MAP_DEL_INTRO_02_NOTE_02")
    }
}
