import QtQuick
import Mivo.Friends
import Mivo.Ui

// A large photo over the robot's name.
Column {
    property alias icon: photo.icon
    property alias size: photo.size
    property alias name: caption.text

    width: parent.width
    spacing: Theme.gapTiny

    FriendIconContent { id: photo; anchors.horizontalCenter: parent.horizontalCenter; size: 360 }
    TitleText { id: caption; centred: true }
}
