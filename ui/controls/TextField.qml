import QtQuick
import QtQuick.Templates as T
import Mivo.Engine
import Mivo.Ui

// One line to type in. Its text, limit, filter and events are those of InputField (input_field.h).
InputField {
    id: field

    property string placeholder
    property string spokenName: placeholder
    property bool secret: false
    property bool invalid: false
    // Qt's own inputMethodComposing stays true when an input method has deleted all it composed.
    readonly property bool isComposing: input.preeditText !== ""
    property alias inputMethodHints: input.inputMethodHints
    property alias horizontalAlignment: input.horizontalAlignment

    implicitWidth: 400
    implicitHeight: Theme.buttonHeight
    editor: input
    filter: CharFilter { id: charFilter }

    T.TextField {
        id: input

        anchors.fill: parent
        leftPadding: Theme.gap
        rightPadding: Theme.gap
        verticalAlignment: Text.AlignVCenter
        color: enabled ? Theme.ink : Theme.inkDisabled
        selectionColor: Theme.accentSoft
        selectedTextColor: Theme.ink
        font.family: Theme.fontFamily
        font.pixelSize: Theme.textBody
        echoMode: field.secret ? TextInput.Password : TextInput.Normal
        passwordCharacter: "•"
        validator: charFilter
        placeholderText: field.placeholder
        Accessible.name: field.spokenName
        onTextChanged: field.textChanged()
        onAccepted: field.submitted()

        background: Rectangle {
            radius: Theme.radiusSmall
            color: input.enabled ? Theme.surface : Theme.surfaceMuted
            border.width: input.activeFocus || field.invalid ? 4 : 3
            border.color: field.invalid ? Theme.danger : input.activeFocus ? Theme.calm : Theme.outline
        }

        Label {
            anchors.fill: parent
            leftPadding: input.leftPadding
            rightPadding: input.rightPadding
            visible: !input.length && !input.preeditText
            text: field.placeholder
            color: Theme.inkSoft
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            horizontalAlignment: input.horizontalAlignment
            verticalAlignment: Text.AlignVCenter
            Accessible.ignored: true
        }
    }
}
