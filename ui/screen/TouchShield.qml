import QtQuick

// Keeps every touch, click and turn of the wheel from what lies below.
MouseArea {
    anchors.fill: parent
    acceptedButtons: Qt.AllButtons
    hoverEnabled: true
    preventStealing: true
    onWheel: wheel => wheel.accepted = true
}
