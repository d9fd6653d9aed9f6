import QtQuick
import Mivo.Ui

// A robot's photo or default icon, from FriendIcon::forScene(). It turns while that isn't known.
Avatar {
    id: content

    property var icon

    name: icon?.name ?? ""
    image: icon?.image

    // A pale photo would melt into the page.
    Rectangle {
        anchors.fill: parent
        visible: content.hasImage
        radius: content.radius
        color: "transparent"
        border { width: Theme.hairline; color: Theme.line }
    }
    LoadingRing {
        anchors.centerIn: parent
        width: Math.min(72, content.width / 2)
        height: width
        visible: !(content.icon?.isKnown ?? false)
    }
}
