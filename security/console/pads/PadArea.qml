import QtQuick

// Tells a finger's place from its own centre, with y up.
MouseArea {
    signal began(place: point)
    signal moved(place: point)

    anchors.fill: parent
    preventStealing: true
    onPressed: mouse => began(Qt.point(mouse.x - width / 2, height / 2 - mouse.y))
    onPositionChanged: mouse => moved(Qt.point(mouse.x - width / 2, height / 2 - mouse.y))
}
