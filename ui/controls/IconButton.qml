import QtQuick
import Mivo.Ui

// A round button with one of assets/icons. Its `text` is only spoken.
Pressable {
    id: button

    required property string iconName
    property color tint: Theme.ink
    // On a white disc, to stand out from a picture.
    property bool raised: false
    property color color: raised ? Theme.surface : "transparent"

    implicitWidth: 96
    implicitHeight: 96
    radius: height / 2
    background: Rectangle {
        radius: button.radius
        color: button.down ? Qt.tint(button.color, Qt.alpha(Theme.shadow, 0.15)) : button.color

        Shadow { visible: button.raised; radius: button.radius }
    }

    Icon {
        anchors.centerIn: parent
        name: button.iconName
        size: button.height / 2
        tint: button.enabled ? button.tint : Theme.inkDisabled
    }
}
