import QtQuick
import Mivo.Photos
import Mivo.Ui

Pressable {
    id: cell

    required property var entry
    property bool showsMark

    signal tapped(int index)
    signal held(int index)

    objectName: "Photo" + entry.index
    x: entry.x
    y: entry.y
    width: 250
    height: 250
    visible: entry.index >= 0
    text: entry.name
    ringInside: true
    Accessible.selected: entry.isSelected

    LongPressButton { onClick: cell.tapped(cell.entry.index); onLongPress: cell.held(cell.entry.index) }
    FramedPhoto {
        anchors { fill: parent; margins: 8 }
        opacity: cell.entry.isSelected ? 0.5 : 1
        image: cell.entry.image
        frame: cell.entry.frame
    }
    Rectangle {
        anchors { right: parent.right; top: parent.top; margins: Theme.gapSmall }
        width: 52
        height: 52
        radius: 26
        visible: cell.showsMark
        color: cell.entry.isSelected ? Theme.accent : Theme.surface
        border { width: cell.entry.isSelected ? 0 : Theme.edge; color: Theme.outline }

        Icon { anchors.centerIn: parent; visible: cell.entry.isSelected; name: "check"; size: 36; tint: Theme.inkOnAccent }
    }
    Rectangle {
        objectName: "ICSentIcon"
        anchors { left: parent.left; bottom: parent.bottom; margins: Theme.gapSmall }
        width: 52
        height: 52
        radius: 26
        visible: cell.entry.isSent
        color: Theme.sunny

        Icon { anchors.centerIn: parent; name: "trophy"; size: 34 }
    }
}
