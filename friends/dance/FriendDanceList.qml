pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `list`.
FriendPage {
    id: root

    readonly property FriendDanceParamPopupController list: FriendDanceParamPopupController { panel: root.panel }

    objectName: "FriendDanceList"
    depth: 3
    title: Texts.get(list.isOwn ? "QUOR_STR_LBL_PROFILE_DANCE_LIST_SCRN_NAME" : "QUOR_STR_LBL_FRIEND_DANCE_LIST_SCRN_NAME")
    fill: EmptyState {
        visible: root.list.isEmpty
        iconName: "star"
        text: Texts.get("QUOR_STR_GUD_FRIEND_DANCE_LIST_DANCE_NONE")
    }

    Repeater {
        model: root.list.rows

        Section {
            id: region

            required property var entry

            width: parent?.width ?? 0
            caption: entry.name
            padded: true

            Repeater {
                model: region.entry.dances

                DanceGauge {
                    required property var modelData

                    title: modelData.title
                    share: modelData.share
                    hasGauge: root.list.isOwn
                }
            }
        }
    }
}
