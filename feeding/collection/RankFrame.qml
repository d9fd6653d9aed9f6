pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui

// Plain, bronze, silver or gold, with a star for each step: the more of a food has been eaten, the finer its frame.
Rectangle {
    id: frame

    property int rank: 0
    property bool isKnown: true
    property real starSize: 40
    readonly property color metal: [Theme.line, "#cf8f5c", "#a9b4c0", "#efb022"][rank]

    radius: Theme.radius
    color: !isKnown ? Theme.surfaceMuted : rank === 3 ? "#fff8e1" : Theme.surface
    border { width: rank === 0 ? 4 : starSize / 5; color: metal }

    Rectangle {
        anchors { fill: parent; margins: frame.border.width + 5 }
        visible: frame.rank >= 2
        radius: frame.radius - anchors.margins
        color: "transparent"
        border { width: 2; color: frame.metal }
    }
    Rectangle {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: -Theme.gapTiny }
        width: stars.width + frame.starSize / 2
        height: frame.starSize
        visible: frame.rank > 0
        radius: height / 2
        color: frame.metal

        Row {
            id: stars

            anchors.centerIn: parent

            Repeater {
                model: frame.rank

                Picture { width: 0.75 * frame.starSize; height: width; name: "collection_star" }
            }
        }
    }
}
