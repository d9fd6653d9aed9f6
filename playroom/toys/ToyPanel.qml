import QtQuick
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Ui
import Mivo.Robot3d
import Mivo.Playroom

// The row of toys at the foot of the screen, and the place above it where a flick throws the one that is held.
Item {
    property alias itemManager: manager.itemManager
    property alias cameraManager: manager.cameraManager
    property alias ozleGesture: manager.ozleGesture
    readonly property alias logic: logic

    ItemPanel { id: logic }
    ItemShootButtonManager { id: manager; itemShootGesturePanel: throwing }

    TouchLayer {
        id: throwing
        objectName: "ItemShootGesturePanel"
        x: (parent.width - width) / 2
        y: parent.height * 0.7 - height / 2
        width: parent.height / 3
        height: width

        FlickGesture {}
        ItemShootGesture { itemShootButtonManager: manager }
    }
    Card {
        x: (parent.width - width) / 2
        y: logic.isShown ? Stage.safeArea.y + Stage.safeArea.height - height - Theme.gap : parent.height + Theme.gap
        width: row.width + 2 * row.x
        height: row.height + 2 * row.y
        radius: Theme.radiusLarge

        Behavior on y { NumberAnimation { duration: Theme.gentle; easing.type: Easing.OutCubic } }

        TouchShield {}
        Row {
            id: row
            x: Theme.gapSmall
            y: Theme.gapSmall
            enabled: manager.buttonsEnabled
            opacity: enabled ? 1 : 0.5

            ToyButton {
                objectName: "ItemShootButton_Ball"
                manager: manager
                type: PlayableItem.Ball
                toy: "PlayBall"
                picture: "play_button_ball"
                caption: Texts.get("QUOR_STR_BTN_OZLEPLAY_PLAY_BALL")
            }
            ToyButton {
                objectName: "ItemShootButton_Bone"
                manager: manager
                type: PlayableItem.Bone
                toy: "PlayBone"
                picture: "play_button_bone"
                caption: Texts.get("QUOR_STR_BTN_OZLEPLAY_PLAY_EYEBONE")
            }
            ToyButton {
                objectName: "ItemShootButton_Dice"
                manager: manager
                type: PlayableItem.Dice
                toy: "PlayDice"
                picture: "play_button_dice"
                caption: Texts.get("QUOR_STR_BTN_OZLEPLAY_PLAY_DICE")
            }
        }
    }
    Pressable { // For the keyboard and a screen reader; fingers flick the toy.
        objectName: "ThrowButton"
        anchors.centerIn: throwing
        width: 260
        height: width
        radius: width / 2
        visible: throwing.visible
        text: Texts.get("QUOR_STR_BTN_OZLEPLAY_THROW")
        containmentMask: Item {}
        onClicked: {
            // From there the next throw begins.
            Array.from(row.children).find(button => button.isHeld).forceActiveFocus(Qt.TabFocusReason)
            manager.ShootItem(2.5, 0)
            flight.visible = true
        }
    }
    Item { // A screen reader tells it; everybody else sees the toy fly.
        id: flight

        anchors.fill: throwing
        visible: false
        Accessible.role: Accessible.Notification
        Accessible.name: Texts.get("QUOR_STR_TKB_OZLEPLAY_THROWN")

        Connections {
            target: manager
            function onButtonsEnabledChanged() { flight.visible = flight.visible && !manager.buttonsEnabled }
        }
    }
}
