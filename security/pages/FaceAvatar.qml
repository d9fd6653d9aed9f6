import QtQuick
import Mivo.Ui

// A person's face, once it has come; a figure until then, or if it never does.
Avatar {
    id: avatar

    property bool isLoading: false

    objectName: "Face"

    Icon {
        anchors.centerIn: parent
        visible: !avatar.hasImage && !avatar.isLoading
        name: "person"
        size: avatar.size * 0.55
        tint: Theme.outline
    }
    Loader {
        anchors.centerIn: parent
        active: avatar.isLoading && !avatar.hasImage
        scale: Math.min(1, avatar.size * 0.5 / Math.max(1, width))
        sourceComponent: LoadingRing {}
    }
}
