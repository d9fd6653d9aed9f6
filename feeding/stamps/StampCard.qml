pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui

// A card's StampCardStamps in rows of three. A last one that is left over stands in the middle.
Item {
    id: card

    required property var stamps
    // So many of the new ones have landed.
    property int landedCount: 0
    readonly property real rowHeight: 172

    width: parent.width
    height: Math.ceil(stamps.length / 3) * rowHeight
    Accessible.role: Accessible.StaticText
    Accessible.name: `${stamps.filter(stamp => stamp.isStamped).length} / ${stamps.length}`

    Repeater {
        model: card.stamps

        Rectangle {
            id: slot

            required property var modelData
            required property int index
            readonly property bool isStamped: modelData.isStamped && modelData.newIndex < card.landedCount
            readonly property int column: modelData.isFinal && index % 3 === 0 ? 1 : index % 3

            objectName: "Stamp" + modelData.number
            x: card.width * (column + 0.5) / 3 - width / 2
            y: card.rowHeight * (Math.floor(index / 3) + 0.5) - height / 2
            width: 148
            height: width
            radius: width / 2
            color: modelData.isFinal ? Theme.warningSoft : Theme.background
            border { width: 4; color: modelData.isFinal ? Theme.sunny : Theme.line }
            Accessible.role: Accessible.CheckBox
            Accessible.name: modelData.number
            Accessible.checked: isStamped

            Label {
                anchors.centerIn: parent
                visible: !slot.modelData.isFinal && stamp.opacity < 1
                text: slot.modelData.number
                size: Theme.textHeading
                bold: true
                color: Theme.inkSoft
                Accessible.ignored: true
            }
            Picture { anchors { fill: parent; margins: 20 } visible: slot.modelData.isFinal && stamp.opacity < 1; name: "stamp_gift" }
            Picture {
                id: stamp

                anchors.fill: parent
                name: slot.modelData.isFriend ? "stamp_friend" : "stamp_paw"
                rotation: [-12, 8, -3, 14][slot.index % 4]
                opacity: slot.isStamped ? 1 : 0
                scale: slot.isStamped ? 1 : 2.4

                Behavior on opacity { NumberAnimation { duration: 160 } }
                Behavior on scale { NumberAnimation { duration: 340; easing.type: Easing.OutBack } }
            }
        }
    }
}
