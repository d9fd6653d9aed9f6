import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// Stays in sight as long as there is more to see.
T.ScrollIndicator {
    id: indicator

    // The keyboard is on the view itself.
    property bool marked: false

    implicitWidth: 20
    implicitHeight: 20
    padding: 6
    minimumSize: 0.08
    visible: size < 1
    Accessible.ignored: true
    contentItem: Rectangle {
        radius: 4
        color: indicator.marked ? Theme.calm : Theme.inkDisabled
        opacity: indicator.active || indicator.marked ? 0.9 : 0.45

        Behavior on opacity { NumberAnimation { duration: Theme.gentle } }
    }
}
