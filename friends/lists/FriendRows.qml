pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Engine
import Mivo.Friends
import Mivo.Ui

// Logic holds its `manager`.
PagedList {
    id: list

    readonly property alias manager: manager
    readonly property real rowHeight: 176

    objectName: "FriendRows"
    anchors.fill: parent
    model: manager.rows

    FriendListManager {
        id: manager
        minDisplayIdx: Math.max(0, Math.floor((list.contentY - list.originY) / list.rowHeight))
        maxDisplayIdx: Math.max(0, Math.floor((list.contentY - list.originY + list.height) / list.rowHeight))
    }

    delegate: Item {
        id: row

        required property var entry
        required property int index

        width: list.width
        height: list.rowHeight

        NoteText { anchors.verticalCenter: parent.verticalCenter; centred: true; text: row.entry.total ?? "" }
        Pressable {
            id: button
            objectName: "Friend" + row.index
            x: Theme.gap
            y: Theme.gapTiny
            width: row.width - 2 * x
            height: row.height - 2 * y
            visible: !row.entry.total
            radius: Theme.radius
            text: row.entry.name ?? ""
            Accessible.description: [
                row.entry.owner, row.entry.isNewFeeding ? Texts.get("QUOR_STR_LBL_FRIEND_FOOD_W_FRIEND") : "",
                row.entry.isNew ? Texts.get("QUOR_STR_LBL_CONTENT_DISP_NEW_ARRIV") : ""
            ].filter(Boolean).join(", ")
            sound: SE.Yes
            onClicked: manager.OnClick(row.index)
            background: Rectangle {
                radius: button.radius
                color: button.down ? Theme.surfaceMuted : Theme.surface
                border { width: Theme.hairline; color: Theme.line }
            }

            FriendIconContent { id: photo; x: Theme.gapSmall; y: Theme.gapTiny + 2; size: button.height - 2 * y; icon: row.entry.icon }
            Column {
                x: photo.x + photo.width + Theme.gap
                width: marks.x - x - Theme.gapSmall
                anchors.verticalCenter: parent.verticalCenter

                Line { text: button.text; size: Theme.textHeading; bold: true }
                Line { text: row.entry.owner ?? ""; size: Theme.textCaption; color: Theme.inkSoft }
            }
            Row {
                id: marks
                x: button.width - width - Theme.margin
                anchors.verticalCenter: parent.verticalCenter
                spacing: Theme.gapSmall

                Picture { width: 56; height: 44; visible: row.entry.isNewFeeding ?? false; name: "friend_meal_mark" }
                Badge { visible: row.entry.isNew ?? false; text: Texts.get("QUOR_STR_LBL_CONTENT_DISP_NEW_ARRIV") }
            }
        }
    }

    component Line: Label {
        width: parent.width
        visible: text !== ""
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        Accessible.ignored: true
    }
}
