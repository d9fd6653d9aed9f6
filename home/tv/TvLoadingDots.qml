pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

Row {
    id: dots

    property real phase

    anchors.centerIn: parent
    spacing: Theme.gapSmall

    NumberAnimation on phase { running: dots.visible; loops: Animation.Infinite; from: 0; to: 2 * Math.PI; duration: 1200 }
    Repeater {
        model: 3

        Rectangle {
            required property int index

            width: 22
            height: width
            radius: width / 2
            color: Theme.backgroundDeep
            opacity: 0.6 + 0.4 * Math.sin(dots.phase - index)
        }
    }
}
