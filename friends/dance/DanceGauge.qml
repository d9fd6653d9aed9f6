import QtQuick
import Mivo.Ui

// A dance and how much of it is learned.
Column {
    id: gauge

    property alias title: name.text
    // From 0 to 1.
    property real share: 0
    property bool hasGauge: true

    width: parent?.width ?? 0
    spacing: Theme.gapTiny

    Row {
        spacing: Theme.gapSmall

        Icon { anchors.verticalCenter: parent.verticalCenter; visible: !gauge.hasGauge; name: "star"; tint: Theme.accent }
        BodyText { id: name; width: gauge.width - x }
    }
    Item {
        width: gauge.width
        height: head.height
        visible: gauge.hasGauge

        ProgressBar {
            id: bar
            anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; margins: head.width / 2 }
            value: gauge.share
            tint: gauge.share >= 1 ? Theme.success : Theme.accent
            Accessible.name: gauge.title
            Accessible.description: `${Math.round(100 * gauge.share)}%`
        }
        Rectangle {
            id: head
            x: bar.width * gauge.share
            width: 64
            height: width
            radius: width / 2
            visible: gauge.share > 0
            color: bar.tint

            Icon { anchors.centerIn: parent; size: 40; name: gauge.share >= 1 ? "check" : "star"; tint: Theme.inkOnAccent }
        }
    }
}
