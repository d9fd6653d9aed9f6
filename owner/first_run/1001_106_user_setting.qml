import QtQuick
import Mivo.Ui
import Mivo.Owner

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

        OwnerForm {
            name: manager.userName
            birthday: manager.birthDayText
            isBirthdayPutOff: manager.isBirthDayPutOff
            onNameClicked: manager.OnClickUserNameEdit()
            onBirthdayClicked: manager.OnClickBirthDayEdit()
            onLaterClicked: manager.OnClickLaterSetting()
        }
    }
    TextEditPage { id: nameEditor }
    BirthdayEditPopup { id: datePicker }
}
