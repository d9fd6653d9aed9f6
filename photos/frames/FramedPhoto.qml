import QtQuick
import Mivo.Ui

// The robot's round picture, with its square frame over it.
Rectangle {
    id: card

    property alias image: photo.image
    property alias frame: frame.image
    // Cut to the card's shape instead of a circle.
    property bool fillsCard: false
    readonly property bool hasImage: photo.implicitWidth > 0

    radius: Theme.radiusSmall
    color: frame.visible ? Theme.surfaceMuted : "transparent"

    Rectangle { anchors.fill: photo; visible: !card.hasImage; radius: photo.radius; color: Theme.surfaceMuted }
    Icon { anchors.centerIn: parent; visible: !card.hasImage; name: "picture"; size: card.width / 4; tint: Theme.track }
    Bitmap {
        id: photo

        anchors { fill: parent; margins: card.fillsCard ? 0 : card.width / 40 }
        crop: true
        radius: card.fillsCard ? card.radius : width / 2
    }
    Bitmap { id: frame; anchors.fill: parent; visible: card.hasImage && implicitWidth > 0; radius: card.radius }
}
