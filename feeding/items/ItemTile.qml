pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Friends
import Mivo.Ui

// A UserItemContent: its count, hearts for how much it is liked, and a plus where it has run out and can be bought.
Tile {
    id: tile

    required property var content
    property var friendIcon
    property string friendName
    readonly property bool tellsFriendTaste: content.friendLiking > 0 && friendIcon?.isKnown === true

    signal use
    signal buy

    component Hearts: Row {
        id: hearts

        property int count

        spacing: -6

        Icon { visible: hearts.count > 0; name: "heart"; size: 34; tint: Theme.danger }
        Icon { visible: hearts.count > 1; name: "heart"; size: 34; tint: Theme.danger }
    }

    objectName: content.itemId
    text: content.name
    image: content.icon
    art.opacity: content.isOwn ? 1 : Theme.disabledOpacity
    enabled: content.isOwn || content.isEnablePurchase
    sound: SE.Yes
    Accessible.description: {
        const taste = hearts => hearts > 1 ? Texts.get("QUOR_STR_LBL_BAG_LOVED_FOOD")
                                           : hearts > 0 ? Texts.get("QUOR_STR_LBL_PROFILE_FAVORITE_FOOD") : ""
        return [count.text, taste(content.liking), tellsFriendTaste ? friendName + " " + taste(content.friendLiking) : ""]
            .filter(words => words).join("\n")
    }
    onClicked: content.isOwn ? use() : buy()

    Hearts { x: 22; y: 22; count: tile.content.liking }
    Rectangle {
        x: tile.width - width - 18
        y: 18
        width: Math.max(height, count.implicitWidth + 24)
        height: 44
        radius: height / 2
        color: !tile.content.isOwn ? Theme.inkSoft : tile.content.liking > 0 ? Theme.danger : Theme.calm

        Label {
            id: count
            anchors.centerIn: parent
            text: tile.content.num
            size: Theme.textCaption
            bold: true
            color: Theme.inkOnAccent
            Accessible.ignored: true
        }
    }
    // A Loader makes nothing of a bound component in Qt 6.4.
    Repeater {
        model: tile.tellsFriendTaste ? 1 : 0

        Rectangle {
            x: 16
            y: 58
            width: friendTaste.width + 12
            height: friendTaste.height + 12
            radius: height / 2
            color: Theme.surface

            Row {
                id: friendTaste
                anchors.centerIn: parent

                FriendIconContent { width: 44; height: 44; icon: tile.friendIcon }
                Hearts { anchors.verticalCenter: parent.verticalCenter; count: tile.content.friendLiking }
            }
        }
    }
    Rectangle {
        objectName: "BuyMark"
        anchors.centerIn: tile.art
        width: 76
        height: width
        radius: width / 2
        visible: tile.content.isEnablePurchase
        color: Theme.accent

        Icon { anchors.centerIn: parent; name: "add"; tint: Theme.inkOnAccent }
    }
}
