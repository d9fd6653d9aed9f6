import QtQuick
import Mivo.Feeding
import Mivo.Shop
import Mivo.Ui

// The controls that float over the room.
SafePanel {
    id: panel

    required property FeedModeManager screen
    required property FeedExplainPopupController help
    required property FeedControls controls
    required property FeedFriendMenuPopupController friendMenu
    required property FeedArMode arMode
    required property CoinBalance balance
    required property FeedHistory history
    required property UserPresentListController presents

    objectName: "NormalUI"

    IconButton {
        objectName: "HomeButton"
        x: Theme.gap
        y: Theme.gapSmall
        raised: true
        iconName: "back"
        text: Texts.get("QUOR_STR_BTN_GENERAL_BACK")
        sound: SE.No
        onClicked: panel.screen.Hide()
    }
    Card {
        anchors.horizontalCenter: parent.horizontalCenter
        y: Theme.gapSmall + 4
        width: name.width + 2 * Theme.gap
        height: Theme.touchTarget
        radius: height / 2

        Label {
            id: name
            anchors.centerIn: parent
            width: Math.min(implicitWidth, 420)
            text: panel.controls.mivoName
            size: Theme.textHeading
            bold: true
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            Accessible.role: Accessible.Heading
            Accessible.name: Texts.get("QUOR_STR_BTN_HOME_FOOD") + "\n" + text // Home's heading is the bare name.
        }
    }

    Item {
        anchors.fill: parent
        visible: panel.controls.isCommonUIShown

        CoinButton {
            x: Theme.gap
            y: Theme.headerHeight + Theme.gapTiny
            amount: panel.balance.coinText
            onClicked: panel.screen.shop.OpenCoinInfoPopupPopup()
        }
        Column {
            x: parent.width - width - Theme.gap
            y: Theme.gapSmall
            spacing: Theme.gapSmall

            IconButton {
                objectName: "SettingsButton"
                raised: true
                iconName: "sliders"
                text: Texts.get("QUOR_STR_BTN_FOOD_TOP_SETUP")
                onClicked: panel.screen.feedSettingMenu.Open()
            }
            IconButton {
                objectName: "HelpButton"
                raised: true
                iconName: "help"
                text: Texts.get("QUOR_STR_BTN_FOOD_CONF_HELP")
                sound: SE.Yes
                onClicked: panel.help.OpenHelpPopup()
            }
            // The box in the room is out of reach for keyboard and screen reader.
            IconButton {
                objectName: "PresentButton"
                visible: panel.controls.isEmptyDishUIShown && panel.presents.isBoxShown
                raised: true
                iconName: "gift"
                text: Texts.get("QUOR_STR_LBL_PRESENTBOX_SCRN_NAME")
                sound: SE.Yes
                onClicked: panel.presents.OpenPresentPopup()
            }
        }
        HintBubble {
            id: guide

            property real wink

            objectName: "Guide"
            anchors.horizontalCenter: parent.horizontalCenter
            y: 290 - height / 2
            maximumWidth: 564
            visible: panel.controls.isGuideShown
            text: panel.controls.guideText
            opacity: panel.controls.isGuideWinking ? wink : 1

            SequentialAnimation on wink {
                running: guide.visible && panel.controls.isGuideWinking
                loops: Animation.Infinite

                NumberAnimation { from: 1; to: 0.8; duration: 900; easing.type: Easing.InOutSine }
                NumberAnimation { to: 1; duration: 900; easing.type: Easing.InOutSine }
            }
        }
        Button {
            objectName: "CancelButton"
            anchors { left: parent.left; leftMargin: Theme.gap; bottom: dock.top; bottomMargin: Theme.gap }
            visible: panel.controls.isCancelShown
            primary: false
            small: true
            text: Texts.get(panel.controls.isDrink ? "QUOR_STR_BTN_FOOD_TOP_CANCEL_OK" : "QUOR_STR_BTN_FOOD_TOP_CANCEL")
            sound: SE.Yes
            onClicked: panel.screen.states.CancelFeed()
        }
        FloatingButton {
            objectName: "FriendButton"
            anchors { right: parent.right; rightMargin: 88; bottom: dock.top; bottomMargin: 96 }
            visible: panel.controls.isEmptyDishUIShown && panel.friendMenu.isOffered
            enabled: panel.friendMenu.isUsable
            iconName: "friends"
            text: Texts.get("QUOR_STR_BTN_FOOD_TOP_FOOD_W_FRIEND")
            sound: SE.Yes
            onClicked: panel.friendMenu.OnClick_FriendMenu()
        }
        FloatingSwitch {
            objectName: "ARButton"
            anchors { right: parent.right; rightMargin: Theme.gap; bottom: dock.top; bottomMargin: 96 }
            visible: panel.controls.isFilledDishUIShown
            onFlipped: panel.arMode.OpenARMode()
        }
        Row {
            id: dock

            objectName: "Dock"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 80 }
            spacing: 72

            FloatingButton {
                objectName: "BelongingsButton"
                primary: true
                iconName: "backpack"
                text: Texts.get("QUOR_STR_BTN_FOOD_TOP_BAG")
                sound: SE.Yes
                onClicked: panel.screen.feedMenuController.OpenUsetItemList()
            }
            FloatingButton {
                objectName: "StampsButton"
                iconName: "stamp"
                text: Texts.get("QUOR_STR_BTN_FOOD_TOP_CARD")
                sound: SE.Yes
                onClicked: panel.screen.feedMenuController.OpenSelectedStampCardPopup()
            }
            FloatingButton {
                objectName: "HistoryButton"
                iconName: "book"
                text: Texts.get("QUOR_STR_BTN_FOOD_TOP_FOOD_RECORD")
                sound: SE.Yes
                onClicked: panel.history.OnOpenHistory()
            }
            FloatingButton {
                objectName: "ShopButton"
                iconName: "bag"
                text: Texts.get("QUOR_STR_BTN_FOOD_TOP_SHOP")
                sound: SE.Yes
                onClicked: panel.screen.actions.OpenPurchasePopup()
            }
        }
    }
}
