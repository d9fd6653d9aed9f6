import QtQuick
import Mivo.Ui

// The owner's name and date of birth.
Section {
    id: form

    property string name
    property string birthday
    property bool isBirthdayPutOff
    property int sound: SE.None

    signal nameClicked
    signal birthdayClicked
    signal laterClicked

    ListRow {
        objectName: "UserNameRow"
        text: Texts.get("QUOR_STR_LBL_USER_CONF_NICKNAME")
        value: form.name || Texts.get("QUOR_STR_LBL_USER_CONF_REQUIRED")
        sound: form.sound
        onClicked: form.nameClicked()
    }
    ListRow {
        objectName: "BirthDayRow"
        enabled: !form.isBirthdayPutOff
        text: Texts.get("QUOR_STR_LBL_USER_CONF_BIRTHDAY")
        value: (enabled && form.birthday) || Texts.get("QUOR_STR_STU_GENERAL_NOT_SET")
        sound: form.sound
        onClicked: form.birthdayClicked()
    }
    SwitchRow {
        objectName: "LaterSetButton"
        checkable: false
        checked: form.isBirthdayPutOff
        text: Texts.get("QUOR_STR_BTN_USER_CONF_BD_NOTSET")
        sound: form.sound
        onClicked: form.laterClicked()
    }
}
