pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Photos
import Mivo.Ui

// The photos by month, to open or to mark.
Page {
    id: page

    required property Quor10111012HontaiPhotoListViewerSM album
    required property AlbumGridManager grid
    required property AlbumSelection selection
    required property LiveViewButton liveView
    readonly property alias list: list
    readonly property bool isSelecting: selection.multiSelectMode
    readonly property string photoCountText: Texts.get("QUOR_STR_VAL_PHOTO_LIST_NUMBEROFSHEET_PP",
                                                       { "[PHOTO_COUNT]": album.photoCount })

    title: isSelecting ? Texts.get("QUOR_STR_VAL_PHOTO_LIST_SELECT_COUNT", { "[SLCT_COUNT]": selection.count })
                       : Texts.get("QUOR_STR_LBL_PHOTO_LIST_SCRN_NAME")
    subtitle: album.photoCount < 0 ? album.hontaiName : album.hontaiName + " · " + photoCountText
    hasBack: !isSelecting
    hasClose: isSelecting
    sound: SE.No
    onBackClicked: Screens.go(Screens.RobotPage)
    onCloseClicked: selection.OnClick_MultiSelectEnd()
    action: Button {
        objectName: "LiveViewButton"
        visible: !page.isSelecting
        enabled: page.liveView.isAvailable
        small: true
        iconName: "play"
        text: Texts.get("QUOR_STR_LBL_PHOTO_LIST_STREAMING")
        sound: SE.Yes
        onClicked: page.liveView.OnClick_VideoStream()
    }
    pinned: Item {
        width: parent.width
        height: Theme.touchTarget

        Button {
            objectName: "DatePickerOpen"
            visible: page.album.photoCount > 0
            small: true
            primary: false
            iconName: "calendar"
            text: page.grid.datePickerText
            sound: SE.Yes
            onClicked: page.album.OnClick_DatePickerOpen()
        }
        LinkButton {
            objectName: "SelectButton"
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            enabled: page.isSelecting ? page.selection.count > 0 : page.album.photoCount > 0
            text: Texts.get(page.isSelecting ? "QUOR_STR_BTN_PHOTO_LIST_SELECT_CANCEL" : "QUOR_STR_BTN_PHOTO_LIST_SELECT_MORE")
            sound: SE.Yes
            onClicked: page.isSelecting ? page.selection.OnClick_MultiUnselectAll() : page.selection.OnClick_MultiSelectStart()
        }
    }
    buttons: Row {
        width: parent.width
        height: page.isSelecting ? implicitHeight : 0
        visible: page.isSelecting
        spacing: Theme.gapSmall

        IconButton {
            id: menuButton

            objectName: "SelectionMenuButton"
            width: Theme.buttonHeight
            height: width
            raised: true
            iconName: "menu"
            text: Texts.get("QUOR_STR_BTN_HOME_MENU")
            onClicked: page.selection.OnClick_MultiSelectMenuOpen()
        }
        Button {
            objectName: "DeleteSelectedButton"
            width: parent.width - menuButton.width - parent.spacing
            enabled: page.selection.count > 0
            destructive: true
            iconName: "delete"
            text: Texts.get("QUOR_STR_BTN_PHOTO_LIST_DEL_PHOTO")
            sound: SE.Yes
            onClicked: page.selection.OnClick_MultiSelectDelete()
        }
    }
    fill: [
        ScrollView {
            id: list

            objectName: "PhotoList"
            anchors.fill: parent
            sideMargin: (width - 750) / 2

            Item {
                width: parent.width
                height: page.grid.contentHeight

                Repeater {
                    model: page.grid.monthCells

                    Label {
                        required property var entry

                        x: Theme.gapTiny
                        y: entry.y + 85 - height - Theme.gapTiny
                        visible: entry.index >= 0
                        text: entry.text
                        bold: true
                        Accessible.ignored: true // Each photo tells its own date.
                    }
                }
                Repeater {
                    model: page.grid.photoCells

                    PhotoCell {
                        showsMark: page.isSelecting
                        onTapped: index => page.album.OnClickPhoto(index)
                        onHeld: index => page.selection.OnLongPressPhoto(index)
                    }
                }
            }
        },
        EmptyState {
            visible: page.album.photoCount === 0
            iconName: "camera"
            text: Texts.get("QUOR_STR_GUD_PHOTO_LIST_NOPHOTO", { "[mivo名]": page.album.hontaiName })
        },
        FailedState { visible: page.album.hasFailed; onRetry: page.album.OnClick_Retry() }
    ]
}
