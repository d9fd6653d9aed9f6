import QtQuick
import Mivo.Ui

// A robot's photo or default icon, from FriendIcon::forScene(). It turns while that isn't known.
Avatar {
    id: content

    property var icon

    name: icon?.name ?? ""
    image: icon?.image

    LoadingRing {
        anchors.centerIn: parent
        width: Math.min(72, content.width / 2)
        height: width
        visible: !(content.icon?.isKnown ?? false)
    }
}
