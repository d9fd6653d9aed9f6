import QtQuick
import Mivo.Ui

PopupFrame {
    id: popup

    readonly property alias manager: editor
    // Shown until a set-up gives another.
    property string title
    // Only then can the text be hidden, and there is a switch to show it.
    property bool hasPassword: false
    property alias characterLimit: field.characterLimit

    QuorNameEditPopup { id: editor; m_Animator: popup.animator; m_NameEditField: field }
    PopupCard {
        // High up, where the phone's keyboard doesn't reach.
        placement: 0.25
        buttons: PopupButtons {
            yesEnabled: editor.canConfirm || field.isComposing
            onYes: { field.deselect(); editor.OnClickOK() } // What an input method still composes counts too.
            onNo: editor.OnClickCancel()
        }

        PopupTitle { id: heading; text: editor.title || popup.title }
        TextField {
            id: field

            objectName: "NameEditField"
            width: parent.width
            secret: popup.hasPassword && editor.isHidden
            inputMethodHints: popup.hasPassword ? Qt.ImhSensitiveData | Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
                                                : Qt.ImhNone
            spokenName: heading.text
            onTextChanged: editor.SetupOkButton()
            onSubmitted: editor.OnEndEditName(true)
        }
        CheckBox {
            width: parent.width
            visible: popup.hasPassword
            text: Texts.get("QUOR_STR_BTN_WIFI_SSID_1_PASSWORD_DISP")
            checked: !editor.isHidden
            onToggled: editor.OnValueChanged(checked)
        }
    }
}
