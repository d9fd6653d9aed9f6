import QtQuick
import Mivo.Ui

// A field whose text a button hands on.
Row {
    id: entry

    property alias label: field.label
    property alias text: field.text

    signal applied(string text)

    width: parent.width
    spacing: Theme.gapSmall

    FormField { id: field; objectName: label; width: entry.width - apply.width - entry.spacing }
    Button { id: apply; objectName: "Apply" + field.label; anchors.bottom: parent.bottom; small: true; text: "Apply"; onClicked: entry.applied(field.text) }
}
