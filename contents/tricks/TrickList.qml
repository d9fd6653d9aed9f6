pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Contents
import Mivo.Ui

ContentsPage {
    id: page

    required property TricksScreen screen
    // Each tab's eBehaviorList. Bought tricks have no list of their own.
    readonly property var lists: [0, 1, 3, 4, 5]
    // The row at the top of each tab when it was last left.
    property var firstRows: ({})

    title: Texts.get("QUOR_STR_LBL_ACTION_SCRN_NAME")
    onBackClicked: Screens.go(Screens.Contents)
    pinned: Tabs {
        options: [Texts.get("QUOR_STR_BTN_ACTION_ALL"), Texts.get("QUOR_STR_BTN_ACTION_STANDERD"),
            Texts.get("QUOR_STR_BTN_ACTION_TEACH"), Texts.get("QUOR_STR_BTN_ACTION_LIMITED"),
            Texts.get("QUOR_STR_BTN_ACTION_FRIEND")]
        currentIndex: page.lists.indexOf(page.screen.behaviorList)
        sound: SE.Yes
        onPicked: index => {
            const rowAt = y => list.indexAt(list.width / 2, y)
            // One of the two isn't in the gap between rows.
            page.firstRows[page.screen.behaviorList] = Math.max(rowAt(list.contentY),
                                                                rowAt(list.contentY + list.spacing))
            list.isReturning = true
            page.screen.ChangeListToSelected(page.lists[index])
        }
    }
    fill: [
        ScrollList {
            id: list

            objectName: "TrickList"
            anchors.fill: parent
            spacing: Theme.gapTiny
            bottomMargin: Theme.gap
            reuseItems: true
            model: page.screen.rows

            property bool isReturning: false

            Connections {
                target: page.screen.rows
                function onCountChanged() {
                    if (list.isReturning)
                        list.positionViewAtIndex(page.firstRows[page.screen.behaviorList] ?? 0, ListView.Beginning)
                    list.isReturning = false
                }
            }
            delegate: Item {
                id: row

                required property var entry

                width: list.width
                height: entry.cmid ? card.height : 84

                NoteText {
                    x: 2 * Theme.gap
                    y: row.height - height - Theme.gapTiny
                    width: row.width - 2 * x
                    visible: !row.entry.cmid
                    text: row.entry.heading ?? Texts.get("QUOR_STR_BTN_ACTION_NO_CONTENT")
                    bold: !row.entry.nothing
                    Accessible.role: row.entry.heading ? Accessible.Heading : Accessible.StaticText
                    centred: !!row.entry.nothing
                }
                Rectangle {
                    id: card

                    x: Theme.gap
                    width: row.width - 2 * x
                    height: trick.height
                    visible: !!row.entry.cmid
                    radius: Theme.radius
                    color: Theme.surface
                    border { width: Theme.hairline; color: Theme.line }

                    Base64Image { id: decoded; text: row.entry.icon ?? "" }
                    PictureRow {
                        id: trick

                        text: row.entry.name ?? ""
                        picture: row.entry.picture ?? ""
                        image: decoded.image
                        hasDivider: false
                        onClicked: page.screen.onClick_Behavior(row.entry.cmid)
                    }
                }
            }
        },
        EmptyState {
            visible: page.screen.hasLearntNothing
            picture: "contents_trick"
            text: Texts.get("QUOR_STR_GUD_ACTION_TEACH_NONE")
        },
        FailedState { visible: page.screen.hasFailed; onRetry: page.screen.load() }
    ]
}
