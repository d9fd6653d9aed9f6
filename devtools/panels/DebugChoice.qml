import QtQuick
import Mivo.Ui

// One of several values, handed on as its place and as its text.
ValueRow {
    id: choice

    property alias options: list.options

    signal picked(int index, string id)

    trailing: DropDown { id: list; width: 320; text: choice.text; caption: currentText || "–"; onPicked: index => choice.picked(index, currentText) }
}
