pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Setup
import Mivo.Ui

// What a RobotNaming holds, as two sections of a page.
Column {
    id: rows

    required property RobotNaming naming
    property bool showsPronunciation: true
    // Takes the place of the choice once the gender is fixed.
    property string genderText

    signal edit(int field)
    signal genderChosen(string value)

    component GenderRow: ChoiceRow {
        required property string gender

        selected: rows.naming.gender.toLowerCase() === gender
        sound: SE.Yes
        onClicked: rows.genderChosen(gender)
    }

    width: parent.width
    spacing: Theme.gap

    Section {
        footnote: Texts.get(rows.showsPronunciation ? "QUOR_STR_GUD_RENAME_INTRO_01_NOTE" : "QUOR_STR_GUD_NAME_CONF_NAME_CONF")

        ListRow {
            text: Texts.get("QUOR_STR_LBL_RENAME_NAME")
            value: rows.naming.displayName
            sound: SE.Yes
            onClicked: rows.edit(RobotNaming.Name)
        }
        ListRow {
            visible: rows.showsPronunciation
            text: Texts.get(rows.naming.cognitiveLanguage === "ja-JP" ? "QUOR_STR_LBL_RENAME_HOWTOREAD" : "QUOR_STR_LBL_RENAME_HOWTOREAD_EN")
            value: rows.naming.namePronunciation
            sound: SE.Yes
            onClicked: rows.edit(RobotNaming.Pronunciation)
        }
    }
    Section {
        caption: Texts.get("QUOR_STR_LBL_RENAME_SEX")

        ValueRow { visible: rows.genderText; iconName: "heart"; text: rows.genderText }
        GenderRow { visible: !rows.genderText; gender: "male"; text: Texts.get("QUOR_STR_BTN_SEX_CONF_MALE") }
        GenderRow { visible: !rows.genderText; gender: "female"; text: Texts.get("QUOR_STR_BTN_SEX_CONF_FAMALE") }
        GenderRow { visible: !rows.genderText; gender: "neutral"; text: Texts.get("QUOR_STR_BTN_SEX_CONF_NO_DECIDE") }
    }
}
