import QtQuick
import Mivo.Ui
import Mivo.Security

// A person's name and birthday.
Section {
    id: form

    required property PatrolPersons logic

    footnote: Texts.get("QUOR_STR_GUD_USER_DETAIL_BIRTHDAY_NOTE_JP")

    ListRow {
        objectName: "NameRow"
        iconName: "edit"
        text: form.logic.name || Texts.get("QUOR_STR_STU_GENERAL_NOT_SET")
        bold: form.logic.name !== ""
        detail: Texts.get(form.logic.isRobotJapanese ? "QUOR_STR_LBL_USER_DETAIL_NICKNAME" : "QUOR_STR_LBL_USER_DETAIL_NICKNAME_EN")
        sound: SE.Yes
        onClicked: form.logic.OnClick_NameEdit()
    }
    ListRow {
        objectName: "BirthdayRow"
        enabled: !form.logic.hasNoBirthday
        iconName: "gift"
        text: Texts.get("QUOR_STR_LBL_USER_DETAIL_BIRTHDAY")
        value: form.logic.birthday
        sound: SE.Yes
        onClicked: form.logic.OnClick_BirthDayEdit()
    }
    HeldSwitchRow {
        objectName: "NoBirthdayRow"
        text: Texts.get("QUOR_STR_BTN_GENERAL_NOT_DECIDE")
        isOn: form.logic.hasNoBirthday
        onClicked: form.logic.OnClick_BirthDayEditNoSet(!isOn)
    }
}
