import QtQuick
import Mivo.Engine
import Mivo.Ui

// The robot between its power and its network, both to be checked.
Row {
    spacing: Theme.gapSmall

    Item { width: 128; height: 220; PopupEmblem { anchors.verticalCenter: parent.verticalCenter; name: "check_power" } }
    Picture { width: 220; height: 220; name: "mivo_face" }
    Item { width: 128; height: 220; PopupEmblem { anchors.verticalCenter: parent.verticalCenter; name: "check_network" } }
}
