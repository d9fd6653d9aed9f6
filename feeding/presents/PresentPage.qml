pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Feeding
import Mivo.Ui

SlidePopup {
    id: slide

    required property FeedModeManager screen
    readonly property alias controller: controller

    objectName: "Presents"

    UserPresentListController { id: controller; screen: slide.screen; page: slide.manager }
    Page {
        title: Texts.get("QUOR_STR_LBL_PRESENTBOX_SCRN_NAME")
        sound: SE.No
        onBackClicked: controller.Close()
        pinned: NoteText { centred: true; text: `${controller.ownNumText}\n${controller.periodText}`.trim() }
        buttons: Button {
            objectName: "ReceiveAllButton"
            width: parent.width
            enabled: controller.canReceiveAll
            text: Texts.get("QUOR_STR_BTN_PRESENTBOX_RECEIVE_ALL")
            sound: SE.Yes
            onClicked: controller.ProcUserPresentRecieveAll()
        }
        fill: [
            EmptyState { visible: controller.isEmpty; iconName: "gift"; text: Texts.get("QUOR_STR_GUD_PRESENTBOX_NO_DATA") },
            ScrollList {
                id: list

                anchors.fill: parent
                spacing: Theme.gapSmall
                topMargin: Theme.gapTiny
                model: controller.rows
                delegate: Item {
                    id: row

                    required property var entry

                    objectName: entry.id
                    width: list.width
                    height: Math.max(words.height, picture.height) + 2 * picture.y

                    Card { anchors { fill: parent; leftMargin: Theme.gap; rightMargin: Theme.gap } }
                    Avatar { id: picture; x: Theme.gap + y; y: 24; size: 128; crop: false; image: row.entry.icon }
                    Column {
                        id: words

                        x: picture.x + picture.width + picture.y
                        y: picture.y
                        width: row.width - x - picture.x

                        BodyText { bold: true; text: row.entry.name }
                        NoteText { color: Theme.ink; text: row.entry.detail }
                        NoteText { size: Theme.textCaption - 3; text: row.entry.period }
                        Button {
                            objectName: "ReceiveButton"
                            anchors.right: parent.right
                            small: true
                            primary: false
                            text: Texts.get("QUOR_STR_BTN_PRESENTBOX_RECEIVE")
                            sound: SE.Yes
                            onClicked: controller.ProcUserPresentRecieve(row.entry.id)
                        }
                    }
                }
            },
            FailedState { visible: controller.hasFailed; onRetry: controller.retry() }
        ]
    }
}
