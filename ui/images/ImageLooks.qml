import QtQuick
import Mivo.Ui

// The three looks of an image that loads:
//
//     ImageLooks {
//         id: looks
//         AsyncImageManager {
//             loadingIconRoot: looks.loading; failedIconRoot: looks.failed
//             successRoot: looks.image; successImage: looks.image
//         }
//     }
Item {
    id: looks

    // Of the loading and failed looks. Give it a value of its own when the manager resizes this item.
    property size placeholderSize: Qt.size(width, height)
    property alias crop: image.crop
    property alias radius: image.radius
    readonly property alias loading: loading
    readonly property alias failed: failed
    readonly property alias image: image

    component Placeholder: Rectangle {
        property alias iconName: icon.name
        property alias iconOpacity: icon.opacity

        anchors.centerIn: parent
        color: Theme.surfaceMuted

        Icon { id: icon; anchors.centerIn: parent; size: Math.min(96, parent.height / 2); tint: Theme.inkDisabled }
    }

    Placeholder {
        id: loading

        width: looks.placeholderSize.width
        height: looks.placeholderSize.height
        radius: image.radius
        iconName: "picture"

        SequentialAnimation on iconOpacity {
            running: loading.visible
            loops: Animation.Infinite

            NumberAnimation { from: 1; to: 0.3; duration: 600; easing.type: Easing.InOutSine }
            NumberAnimation { from: 0.3; to: 1; duration: 600; easing.type: Easing.InOutSine }
        }
    }
    Placeholder { id: failed; width: loading.width; height: loading.height; radius: image.radius; iconName: "picture_missing" }
    Bitmap { id: image; anchors.fill: parent; radius: Theme.radiusSmall }
}
