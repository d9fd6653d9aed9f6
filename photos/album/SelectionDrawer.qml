import QtQuick
import Mivo.Engine
import Mivo.Photos
import Mivo.Ui

// What can be done with the marks. A child of the scene's root.
Item {
    id: drawer

    required property AlbumSelection selection
    readonly property alias animator: animator

    anchors.fill: parent

    DrawerMenuAnimator { id: animator; drawerMenuCanvas: canvas; animateRectTransform: sheet }
    Item {
        id: canvas

        anchors.fill: parent
        Accessible.role: Accessible.Dialog
        Accessible.name: Texts.get("QUOR_STR_BTN_HOME_MENU")

        AccessibleUIGroupRoot { enabled: canvas.visible }
        OpenPopup { enabled: canvas.visible; atRest: sheet.y < canvas.height - sheet.height + 1 }
        Scrim { anchors.fill: parent; opacity: (canvas.height - sheet.y) / sheet.height }
        MouseArea { anchors.fill: parent; onClicked: drawer.selection.OnClick_MultiSelectMenuClose() }
        Item {
            id: sheet

            x: (canvas.width - width) / 2
            width: 810
            height: rows.height + 2 * rows.y + Stage.height - Stage.safeArea.bottom

            Card { width: parent.width; height: parent.height + radius }
            TouchShield {}
            Column {
                id: rows

                x: Theme.margin
                y: Theme.margin
                width: parent.width - 2 * x
                spacing: Theme.gap

                Column {
                    width: parent.width

                    ListRow {
                        objectName: "SelectAllRow"
                        iconName: "check"
                        hasArrow: false
                        text: Texts.get("QUOR_STR_BTN_PHOTO_LIST_SELECT_ALL")
                        onClicked: drawer.selection.OnClick_MultiSelectAll()
                    }
                    ListRow {
                        enabled: drawer.selection.count > 0
                        iconName: "remove"
                        hasArrow: false
                        text: Texts.get("QUOR_STR_BTN_PHOTO_LIST_SELECT_CANCEL")
                        onClicked: drawer.selection.OnClick_MultiUnselectAll()
                    }
                    ListRow {
                        enabled: drawer.selection.count > 0
                        iconName: "delete"
                        hasArrow: false
                        text: Texts.get("QUOR_STR_BTN_PHOTO_LIST_DEL_PHOTO")
                        onClicked: drawer.selection.OnClick_MultiSelectDelete()
                    }
                }
                Button {
                    width: parent.width
                    primary: false
                    text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                    onClicked: drawer.selection.OnClick_MultiSelectMenuClose()
                }
            }
        }
    }
}
