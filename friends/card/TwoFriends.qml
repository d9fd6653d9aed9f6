import QtQuick
import Mivo.Engine
import Mivo.Ui

// The picture of a friendship.
Row {
    anchors.horizontalCenter: parent.horizontalCenter
    spacing: Theme.gapSmall

    Picture { width: 190; height: 190; rotation: 8; name: "puppy_white" }
    Icon { anchors.verticalCenter: parent.verticalCenter; size: 72; name: "heart"; tint: Theme.accent }
    Picture { width: 190; height: 190; rotation: -8; name: "puppy_brown" }
}
