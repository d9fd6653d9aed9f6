import QtQuick
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Feeding
import Mivo.Friends
import Mivo.Ui

// What a meal with a friend may bring: a dance's gauge, a step learned, a friendship.
Item {
    id: popups

    required property FeedModeManager screen
    required property Camera3D camera
    readonly property alias controller: controller

    anchors.fill: parent
    z: Layer.Popup + 30

    AfterMeal {
        id: controller

        screen: popups.screen
        default3DCamera: popups.camera
        friendRewardPopupController: friendship.manager
        friendDanceDemoUIController: gauge
        friendDanceLearnPopupController: learned.controller
        friendProfilePopupManager: profile.card
    }
    FriendDanceDemoUIController { id: gauge }
    BackKeyListener { entryId: 1071017; enabled: friendship.visible; onPressed: friendship.manager.OnClickYesButton() }

    SafePanel {
        visible: controller.isGaugeShown

        Card {
            objectName: "DanceGauge"
            x: Theme.gap
            y: 250
            width: parent.width - 2 * x
            height: bar.height + 2 * bar.y

            DanceGauge { id: bar; x: Theme.gap; y: Theme.gap; width: parent.width - 2 * x; title: gauge.title; share: gauge.share }
        }
    }
    FriendDanceLearnPopup { id: learned }
    Dialog {
        id: friendship

        objectName: "FriendRewardPopup"
        message: Texts.get("QUOR_STR_GUD_NEW_FRIEND_INTRO_01")
        title: Texts.get("QUOR_STR_GUD_NEW_FRIEND_SCRN_NAME")
        hasNo: false

        Picture { anchors.horizontalCenter: parent.horizontalCenter; width: 240; height: 240; name: "stamp_friend" }
    }
    FriendProfilePopup { id: profile }
}
