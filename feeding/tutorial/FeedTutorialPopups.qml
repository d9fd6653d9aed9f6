import QtQuick
import Mivo.Engine
import Mivo.Feeding
import Mivo.Friends
import Mivo.Ui

// A child of the scene's root; logic holds its `tutorial`.
Item {
    id: root

    readonly property alias tutorial: tutorial
    property alias screen: tutorial.screen
    property alias usePopup: tutorial.itemUseConfirmPopupController

    objectName: "FriendTutorial"
    anchors.fill: parent
    z: Layer.Popup

    FeedFriendTutorial {
        id: tutorial
        friendTutorialRewardPopupController: reward.manager
        friendProfilePopupManager: profile.card
    }

    HintBubble {
        x: (root.width - width) / 2
        y: Stage.safeArea.y + Theme.headerHeight
        text: tutorial.isWatching ? Texts.get("QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_010902") : ""
    }
    Dialog {
        id: reward
        objectName: "Reward"
        emblem: "heart"
        title: Texts.get("QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0111")
        message: Texts.get("QUOR_STR_GUD_NEW_FRIEND_INTRO_01")
        hasNo: false
    }
    FriendProfilePopup { id: profile }
}
