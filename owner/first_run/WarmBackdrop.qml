import QtQuick
import Mivo.Ui

// Behind every screen from the boot to the sign-in.
Rectangle {
    anchors.fill: parent
    gradient: Gradient {
        GradientStop { position: 0.25; color: Theme.background }
        GradientStop { position: 1; color: Theme.backgroundDeep }
    }
}
