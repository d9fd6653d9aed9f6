import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Friends

// A date, a meal or the day's water. One item serves all three, so that any row can be used again for any other.
Item {
    id: line

    required property HistoryPopupController history
    required property int index
    required property var entry
    readonly property real axis: 76

    height: entry.isDate ? 104 : Math.max(entry.isMeal ? 132 : 88, words.height + 2 * Theme.gapSmall + Theme.gapTiny)

    Label {
        x: Theme.margin - Theme.gapTiny
        anchors { bottom: parent.bottom; bottomMargin: Theme.gapSmall }
        visible: line.entry.isDate
        text: visible ? line.entry.text : ""
        bold: true
        Accessible.role: Accessible.Heading
    }
    Item {
        anchors.fill: parent
        visible: !line.entry.isDate

        Rectangle { x: line.axis - width / 2; width: 6; height: parent.height; visible: line.entry.isMeal; color: line.entry.color }
        Rectangle {
            x: line.axis - width / 2
            anchors.verticalCenter: parent.verticalCenter
            width: mark.visible ? 72 : 22
            height: width
            radius: width / 2
            color: line.entry.isMeal ? line.entry.color : Theme.calmSoft

            Picture {
                id: mark

                anchors { fill: parent; margins: Theme.gapTiny }
                visible: !line.entry.isMeal || line.entry.mark !== ""
                name: line.entry.mark || "history_water"
            }
        }
        Rectangle {
            id: card

            anchors { fill: parent; leftMargin: 132; rightMargin: Theme.gap; topMargin: Theme.gapTiny; bottomMargin: Theme.gapTiny }
            radius: Theme.radiusSmall + Theme.gapTiny
            color: line.entry.isMeal ? Theme.surface : Theme.calmSoft
        }
        Column {
            id: words

            anchors { left: card.left; leftMargin: 24; verticalCenter: parent.verticalCenter }
            width: card.width - 48 - (companion.visible ? companion.width + Theme.gapTiny : 0)

            Label { visible: line.entry.isMeal; text: line.entry.time; size: Theme.textCaption; bold: true; color: Theme.inkSoft }
            HyphenationTextLite {
                width: parent.width
                text: line.entry.isDate ? "" : line.entry.text
                size: line.entry.isMeal ? Theme.textBody : Theme.textCaption
            }
        }
        Pressable {
            id: companion

            objectName: "Friend " + text
            anchors { right: card.right; rightMargin: Theme.gapSmall; verticalCenter: parent.verticalCenter }
            width: 96
            height: width
            radius: width / 2
            visible: line.entry.hasFriend
            text: line.entry.friendName
            sound: SE.Yes
            onClicked: line.history.OnIconClick(line.index)

            Avatar {
                // Asked for anew each time: an image inside a kept object doesn't last.
                function picture(): var {
                    void line.history?.picturesLoaded
                    return line.history?.pictureOf(line.index) ?? {} // A spare row outlives the popup.
                }

                anchors.fill: parent
                name: picture().name || "mivo_face"
                image: picture().image
            }
        }
    }
}
