import QtQuick
import Mivo.Setup
import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias form: form

    NameForm { id: form; objectName: "NameForm"; popup: popup.manager; nameField: name.field; pronunciationField: pronunciation.field }
    MessageCard {
        // High up, where the phone's keyboard doesn't reach.
        placement: 0.1
        yesText: Texts.get("QUOR_STR_BTN_GENERAL_NEXT")
        yesEnabled: form.isComplete || name.field.isComposing || pronunciation.field.isComposing
        onYes: form.ApplyChangeNamePopup()
        onNo: popup.manager.OnClickNoButton()

        FormField {
            id: name

            visible: form.asksForName
            label: Texts.get("QUOR_STR_LBL_RENAME_NAME")
            field {
                objectName: "NameInputField"
                onTextChanged: form.Name_InputField_onValueChanged()
                onSubmitted: { form.Name_InputField_onEndEdit(); pronunciation.field.select() }
            }
        }
        FormField {
            id: pronunciation

            label: Texts.get(form.isJapanese ? "QUOR_STR_LBL_RENAME_HOWTOREAD" : "QUOR_STR_LBL_RENAME_HOWTOREAD_EN")
            hint: Texts.get(form.isTooShort
                            ? (form.isJapanese ? "QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_JP" : "QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_EN")
                            : (form.isJapanese ? "QUOR_STR_GUD_RENAME_INPUT_HIRAGANA" : "QUOR_STR_GUD_RENAME_INPUT_SYLLABLE"))
            field {
                objectName: "PronunciationInputField"
                onTextChanged: form.CheckName_Validate()
                onSubmitted: form.NamePronunciation_InputField_onEndEdit()
            }
        }
    }
}
