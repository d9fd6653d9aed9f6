import QtQuick
import Mivo.Core
import Mivo.Ui

AppScene {
    Quor1001106UserSettingSM {
        id: manager

        objectName: "quor_1001_106_user_setting_SM"
        m_NameEditPopup: nameEditor.page
        m_BirthdayEditPopup: datePicker.manager
    }

    WelcomePage {
        picture: "vignette_cake"
        title: Texts.get("QUOR_STR_LBL_USER_CONF_USER_PROF")
        message: Texts.get("QUOR_STR_GUD_USER_CONF_INTRO_01_NOTE")
        buttons: [
            Button {
                objectName: "OkButton"
                width: parent.width
                enabled: manager.isOkEnabled
                text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
                onClicked: manager.OnClickOk()
            },
            LinkButton {
                objectName: "LaterButton"
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_GENERAL_SKIP")
                onClicked: manager.OnClickLater()
            }
        ]

        Section {
            ListRow {
                objectName: "UserNameRow"
                text: Texts.get("QUOR_STR_LBL_USER_CONF_NICKNAME")
                value: manager.userName || Texts.get("QUOR_STR_LBL_USER_CONF_REQUIRED")
                onClicked: manager.OnClickUserNameEdit()
            }
            ListRow {
                objectName: "BirthDayRow"
                enabled: !manager.isBirthDayPutOff
                hasDivider: false
                text: Texts.get("QUOR_STR_LBL_USER_CONF_BIRTHDAY")
                value: manager.birthDayText || Texts.get("QUOR_STR_STU_GENERAL_NOT_SET")
                onClicked: manager.OnClickBirthDayEdit()
            }
            CheckBox {
                objectName: "LaterSetButton"
                x: Theme.gap
                width: parent.width - 2 * x
                text: Texts.get("QUOR_STR_BTN_USER_CONF_BD_NOTSET")
                onToggled: manager.OnClickLaterSetting()
            }
            Item { width: 1; height: Theme.gapSmall }
        }
    }
    TextEditPage { id: nameEditor }
    BirthdayEditPopup { id: datePicker }
}
