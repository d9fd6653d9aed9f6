import QtQuick
import Mivo.Ui
import Mivo.Security

// One event on a day's timeline: when, what, and whom the robot met.
Item {
    id: line

    required property var entry
    property bool isAlone: false
    readonly property bool hasTime: entry.time !== "" || !isAlone

    width: parent?.width ?? 0
    height: hasTime ? Math.max(Theme.rowHeight, words.height + Theme.gap) : 560

    Label { anchors.verticalCenter: parent.verticalCenter; text: line.entry.time; color: Theme.inkSoft; size: Theme.textCaption }
    Rectangle {
        id: thread

        x: 120
        y: line.Positioner.isFirstItem ? line.height / 2 : 0
        width: 4
        height: (line.Positioner.isLastItem ? line.height / 2 : line.height) - y
        color: Theme.track
    }
    Rectangle {
        anchors { horizontalCenter: thread.horizontalCenter; verticalCenter: parent.verticalCenter }
        width: 22
        height: 22
        visible: line.hasTime
        radius: 11
        color: Theme.calm
    }
    FaceAvatar {
        anchors { horizontalCenter: thread.horizontalCenter; verticalCenter: parent.verticalCenter }
        visible: line.entry.isLoading || !!line.entry.hasFace
        size: 92
        image: line.entry.face
        isLoading: visible && image === undefined
    }
    BodyText {
        id: words

        x: line.hasTime ? thread.x + 62 : 0
        anchors.verticalCenter: parent.verticalCenter
        width: line.width - x
        size: line.hasTime ? Theme.textCaption + 2 : Theme.textBody
        centred: !line.hasTime
        text: line.entry.isLoading ? "" : line.entry.message
    }
}
