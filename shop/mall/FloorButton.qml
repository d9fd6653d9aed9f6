import QtQuick
import Mivo.Engine
import Mivo.Ui

// One floor of the department store. A floor that isn't open yet is disabled.
Pressable {
    id: button

    required property string floor
    property string picture: "mall_unopened"
    property color textColor: enabled ? Theme.ink : Theme.inkSoft
    // Of its goods, and of the new ones among them. Neither shows while it is 0.
    property int count: 0
    property int newCount: 0

    width: parent.width
    height: enabled ? 208 : 136
    radius: Theme.radius
    sound: SE.Yes
    Accessible.name: floor + " " + text
    background: Rectangle {
        radius: button.radius
        color: button.enabled && !button.down ? Theme.surface : Theme.surfaceMuted

        Shadow { visible: button.enabled; radius: button.radius }
    }

    Picture { x: 120 - width / 2; anchors.verticalCenter: parent.verticalCenter; width: button.height - Theme.margin; height: width; name: button.picture }
    Column {
        x: 240
        anchors.verticalCenter: parent.verticalCenter

        Label { text: button.floor; size: Theme.textCaption; bold: true; color: button.enabled ? Theme.calm : Theme.inkSoft; Accessible.ignored: true }
        Label {
            width: tally.x - parent.x
            text: button.text
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            size: button.enabled ? Theme.textHeading : Theme.textBody
            bold: button.enabled
            color: button.textColor
            Accessible.ignored: true
        }
    }
    Row {
        id: tally

        anchors { right: arrow.left; rightMargin: Theme.gapTiny; verticalCenter: parent.verticalCenter }
        spacing: Theme.gapTiny

        Label { visible: button.count > 0; text: button.count; color: Theme.inkSoft }
        Badge { visible: button.newCount > 0; text: button.newCount }
    }
    Icon {
        id: arrow

        anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
        visible: button.enabled
        name: "forward"
        size: 40
        tint: Theme.inkSoft
    }
}
