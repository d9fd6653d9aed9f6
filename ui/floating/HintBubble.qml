import QtQuick
import Mivo.Ui

// Words that can be read on any picture, as wide as they need. It may point at what it speaks of.
Rectangle {
    id: bubble

    property alias text: words.text
    property alias bold: words.bold
    property alias ink: words.color
    property alias iconName: icon.name
    property alias iconTint: icon.tint
    property real maximumWidth: 810 - 2 * Theme.margin
    // Qt.TopEdge or Qt.BottomEdge, and where along it.
    property int pointsTo: 0
    property real pointerX: width / 2
    readonly property real side: Theme.gap + Theme.gapTiny
    readonly property real start: side + (icon.name ? icon.size : 0)

    width: Math.ceil(words.contentWidth) + start + side
    height: words.height + 2 * words.y
    visible: text !== ""
    radius: 44
    color: Theme.dark
    Accessible.role: Accessible.Notification // Which a screen reader reads out whenever one shows.
    Accessible.name: text

    Rectangle {
        x: bubble.pointerX - width / 2
        y: (bubble.pointsTo === Qt.TopEdge ? 2 : bubble.height - 2) - height / 2
        width: 30
        height: 30
        visible: bubble.pointsTo !== 0
        rotation: 45
        radius: 4
        color: bubble.color
    }
    Icon { id: icon; x: Theme.gap - 4; anchors.verticalCenter: parent.verticalCenter; tint: words.color }
    BodyText {
        id: words

        // Centred in all the room that there is, of which the bubble takes what the lines need.
        x: bubble.start - (width - contentWidth) / 2
        y: 20
        width: bubble.maximumWidth - bubble.start - bubble.side
        centred: true
        color: Theme.inkOnDark
        Accessible.ignored: true
    }
}
