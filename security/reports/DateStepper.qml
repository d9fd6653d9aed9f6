import QtQuick
import Mivo.Ui

// A month or a day between the arrows that lead to its neighbours.
Item {
    id: stepper

    property alias text: label.text
    property alias previousText: earlier.text
    property alias nextText: later.text
    property alias hasPrevious: earlier.enabled
    property alias hasNext: later.enabled

    signal previous
    signal next

    width: parent.width
    height: earlier.height

    IconButton { id: earlier; objectName: "Previous"; iconName: "back"; sound: SE.Yes; onClicked: stepper.previous() }
    Label { id: label; anchors.centerIn: parent; size: Theme.textHeading; bold: true; Accessible.role: Accessible.Heading }
    IconButton {
        id: later

        objectName: "Next"
        anchors.right: parent.right
        iconName: "forward"
        sound: SE.Yes
        onClicked: stepper.next()
    }
}
