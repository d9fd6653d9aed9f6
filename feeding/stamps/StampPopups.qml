import QtQuick
import Mivo.Engine
import Mivo.Feeding
import Mivo.Ui

// After a meal: the card on which the stamps land, and over it each reward.
Item {
    id: popups

    required property FeedModeManager screen
    readonly property alias controller: controller

    anchors.fill: parent
    z: Layer.Popup + 30

    FeedStamps { id: controller; screen: popups.screen; stampPopup: card.manager; rewardPopup: reward.manager }

    Dialog {
        id: card

        objectName: "StampPopup"
        title: Texts.get("QUOR_STR_GUD_FOOD_STAMP_INTRO_01")
        note: Texts.get("QUOR_STR_GUD_FOOD_STAMP_INTRO_01_NOTE")
        hasNo: false
        yesEnabled: controller.isOkEnabled
        onYes: SE.play(SE.Yes)

        ScrollView {
            id: view

            readonly property real targetRow: Math.floor(Math.max(controller.lastStamped - 1, 0) / 3)
            readonly property real centredY: Math.max(0, Math.min(contentHeight - height, (targetRow + 0.5) * grid.rowHeight - height / 2))

            width: parent.width
            height: Math.min(contentHeight, 4 * grid.rowHeight)
            sideMargin: 0
            interactive: contentHeight > height
            clip: interactive
            onCentredYChanged: contentY = centredY

            StampCard { id: grid; stamps: controller.stamps; landedCount: controller.landedCount }
        }
    }
    BackKeyListener { entryId: 1071014; enabled: reward.visible; onPressed: reward.manager.OnClickNoButton() }
    Dialog {
        id: reward

        objectName: "RewardPopup"
        title: Texts.get("QUOR_STR_GUD_FOOD_STAMP_INTRO_02")
        note: Texts.get("QUOR_STR_GUD_FOOD_STAMP_INTRO_02_NOTE")
        hasNo: false

        Item {
            width: parent.width
            height: 380

            Picture {
                anchors.centerIn: parent
                width: parent.height
                height: width
                name: "reward_rays"

                RotationAnimation on rotation { running: reward.visible; from: 0; to: 360; duration: 16000; loops: Animation.Infinite }
            }
            Bitmap {
                anchors.centerIn: parent
                width: 230
                height: width
                image: controller.rewardIcon
                scale: reward.visible ? 1 : 0.2

                Behavior on scale { NumberAnimation { duration: 550; easing.type: Easing.OutBack } }
            }
        }
        HeadingText {
            visible: controller.rewardCount > 0
            centred: true
            text: Texts.get("QUOR_STR_VAL_SHOP_NUMER", { "[NUMBER]": String(controller.rewardCount) })
        }
    }
}
