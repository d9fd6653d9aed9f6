import QtQuick
import Mivo.Ui

// A TextField under its label. Beneath it stands the hint, or the error while there is one. Logic holds its `field`.
Column {
    id: form

    property alias label: label.text
    property string hint
    property string error
    property alias text: field.text
    property alias placeholder: field.placeholder
    readonly property alias field: field

    width: parent.width
    spacing: Theme.gapTiny

    NoteText { id: label; bold: true; Accessible.ignored: true }
    TextField { id: field; width: parent.width; spokenName: form.label || placeholder; invalid: form.error !== "" }
    NoteText { text: form.error || form.hint; color: form.error ? Theme.danger : Theme.inkSoft }
}
