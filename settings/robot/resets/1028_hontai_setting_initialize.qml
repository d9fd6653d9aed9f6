import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1028HontaiSettingInitalizeSM {
        id: manager

        objectName: "quor_1028_hontai_setting_initalize_SM"
        m_CheckPopup: question.manager
        m_PollingPopup: wait.manager
        m_CompletePopup: done.manager
        m_FailedPopup: failed.manager
        m_TimeOutPopup: silent.manager
    }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_HARD_RESET_SCRN_NAME")
        buttons: Button {
            objectName: "ResetButton"
            width: parent.width
            destructive: true
            text: Texts.get("QUOR_STR_BTN_HARD_RESET_DO_INIT")
            sound: SE.Yes
            onClicked: manager.OnClickInitalizeButton()
        }

        PuppyPicture { name: "vignette_box" }
        HeadingText { centred: true; text: Texts.get("QUOR_STR_GUD_HARD_RESET_CONFIRM_INIT", { "[mivoの名前]": manager.robotName }) }
        Section {
            ValueRow { iconName: "delete"; text: Texts.get("QUOR_STR_GUD_HARD_RESET_DEL_ITEM"); verticalPadding: Theme.gap }
            ValueRow { iconName: "person"; text: Texts.get("QUOR_STR_GUD_HARD_RESET_REMAIN_CONT"); verticalPadding: Theme.gap }
        }
    }
    Dialog {
        id: question

        emblem: "warning"
        title: Texts.get("QUOR_STR_GUD_HARD_RESET_INTRO_02")
        message: Texts.get("QUOR_STR_GUD_HARD_RESET_INTRO_02_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_HARD_RESET_INTRO_02")
        destructive: true
    }
    WaitDialog {
        id: wait

        // The text leaves room for the ring between its two sentences.
        readonly property var sentences: Texts.get("QUOR_STR_GUD_HARD_RESET_NOW_INIT").split(/\n{2,}/)

        title: sentences[0]
        note: Texts.get("QUOR_STR_GUD_HARD_RESET_NOW_INIT_NOTE_01") + "\n" + Texts.get("QUOR_STR_GUD_HARD_RESET_NOW_INIT_NOTE_02")

        BodyText { centred: true; text: wait.sentences[1] ?? "" }
    }
    Dialog {
        id: done

        emblem: "check"
        title: Texts.get("QUOR_STR_GUD_HARD_RESET_FINISH")
        message: Texts.get("QUOR_STR_GUD_HARD_RESET_FINISH_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_HARD_RESET_TO_HOME")
        hasNo: false
    }
    Dialog { id: failed; emblem: "warning"; message: Texts.get("QUOR_STR_ERR_HARD_RESET_FAIL_INIT"); hasNo: false }
    Dialog { id: silent; emblem: "clock"; message: Texts.get("QUOR_STR_STU_HARD_RESET_PROCESS_03"); hasNo: false }
}
