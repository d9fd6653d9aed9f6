import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// Stays in sight as long as there is more to see.
T.ScrollIndicator {
    id: indicator

    implicitWidth: 20
    implicitHeight: 20
    padding: 6
    minimumSize: 0.08
    visible: size < 1
    contentItem: Rectangle {
        radius: 4
        color: Theme.inkDisabled
        opacity: indicator.active ? 0.9 : 0.45

        Behavior on opacity { NumberAnimation { duration: Theme.gentle } }
    }
}
