import QtQuick
import Mivo.Ui

WheelPicker {
    id: wheel

    required property DateColumn column
    // How many wheels share the parent's width.
    required property int among

    x: column.place * (width + Theme.gapSmall)
    width: (parent.width + Theme.gapSmall) / among - Theme.gapSmall
    height: parent.height
    visible: column.place >= 0
    options: Array.from(column.labels)
    currentIndex: column.index
    size: 42
    selectedSize: 50
    color: Qt.rgba(0.196, 0.196, 0.196, 0.39)
    selectedColor: Qt.rgba(0.196, 0.196, 0.196, 1)
    onPicked: row => {
        column.pick(row)
        currentIndex = Qt.binding(() => wheel.column.index) // The wheel has written over it.
    }
}
