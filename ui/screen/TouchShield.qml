import QtQuick

// Keeps every touch, click and turn of the wheel from what lies below.
MouseArea {
    anchors.fill: parent
    acceptedButtons: Qt.AllButtons
    preventStealing: true
    onWheel: wheel => wheel.accepted = true
}
