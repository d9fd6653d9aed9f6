import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Security

// The chili pepper that is being placed or changed, and beside it the buttons for that. It fills a MapView.
Item {
    id: root

    required property TerritoryEditor editor
    property real cellSize

    anchors.fill: parent
    visible: editor.isShowMenu
    // Who placed the pepper with the keyboard goes on here, and then back on the map.
    onVisibleChanged: {
        const focused = Window.activeFocusItem
        if (!visible)
            placedFrom?.forceActiveFocus(Qt.TabFocusReason)
        placedFrom = visible && focused?.objectName === "MapSpot" ? focused : null
        if (placedFrom)
            (editor.isLarge ? large : small).forceActiveFocus(Qt.TabFocusReason)
    }

    property Item placedFrom: null

    component Round: IconButton { width: Theme.touchTarget; height: width; sound: SE.Yes }
    component Size: Pressable {
        id: choice

        property bool selected
        property int pictureSize

        radius: height / 2
        sound: SE.Yes
        spokenRole: Accessible.RadioButton
        spokenChecked: selected
        background: Rectangle {
            radius: choice.radius
            color: choice.selected ? "#f06b81" : "white"
            border { width: choice.selected ? 0 : Theme.edge; color: Theme.line }
        }

        Rectangle { anchors { fill: parent; margins: 9 } radius: height / 2; color: "white" }
        Picture { anchors.centerIn: parent; width: choice.pictureSize; height: width; name: "map_chili" }
    }

    Item {
        x: root.editor.place.x
        y: root.editor.place.y
        Accessible.role: Accessible.Notification // A screen reader hears that the buttons have come.
        Accessible.name: Texts.get("QUOR_STR_GUD_MAP_HELP_REDCHILI_01")

        PepperRange { radius: (root.editor.isLarge ? 2 : 1) * root.cellSize; border.color: Theme.danger }
        MapSymbol { anchors.centerIn: parent; category: "restriction"; scale: root.editor.isLarge ? 1 : 0.8 }
    }
    Card {
        readonly property real distance: 76

        x: Math.max(Theme.gapSmall, Math.min(root.editor.place.x - width / 2, root.width - width - Theme.gapSmall))
        y: root.editor.place.y + (root.editor.place.y > root.height / 2 ? -distance - height : distance)
        width: buttons.width + Theme.gap
        height: buttons.height + Theme.gap
        radius: height / 2

        TouchShield {}
        Row {
            id: buttons

            anchors.centerIn: parent
            spacing: Theme.gapTiny

            Round {
                objectName: "PepperCancel"
                iconName: "close"
                text: Texts.get("QUOR_STR_BTN_GENERAL_CANCEL")
                sound: SE.No
                onClicked: root.editor.OnClick_EditCancel()
            }
            Round {
                objectName: "PepperDelete"
                iconName: "delete"
                tint: Theme.danger
                text: Texts.get("QUOR_STR_BTN_MAP_DEL_POINT")
                onClicked: root.editor.OnClick_EditRemove()
            }
            Size {
                id: small

                text: Texts.get("QUOR_STR_GUD_MAP_HELP_REDCHILI_01") + " ×1"
                selected: !root.editor.isLarge
                pictureSize: 42
                onClicked: root.editor.OnClick_EditSelectSize(false)
            }
            Size {
                id: large

                objectName: "PepperLarge"
                text: Texts.get("QUOR_STR_GUD_MAP_HELP_REDCHILI_01") + " ×2"
                selected: root.editor.isLarge
                pictureSize: 64
                onClicked: root.editor.OnClick_EditSelectSize(true)
            }
            Round {
                objectName: "PepperOk"
                iconName: "check"
                color: Theme.accent
                tint: Theme.inkOnAccent
                text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
                onClicked: root.editor.OnClick_EditOk()
            }
        }
    }
}
