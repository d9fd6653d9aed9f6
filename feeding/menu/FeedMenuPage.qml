pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Feeding
import Mivo.Shop
import Mivo.Ui

// The belongings and the stamp card, and the caution before a meal with a friend who is near.
Item {
    id: menu

    required property FeedModeManager screen
    required property CoinBalance balance
    readonly property alias controller: controller

    anchors.fill: parent
    z: Layer.SlidePanel

    FeedMenuController { id: controller; screen: menu.screen; page: slide.manager; feedFriendCancelCautionPopup: caution.manager }

    SlidePopup {
        id: slide
        objectName: "Belongings"

        Page {
            title: controller.showsStamps ? Texts.get("QUOR_STR_LBL_FOOD_STAMP_SCRN_NAME")
                 : controller.guestName ? Texts.get("QUOR_STR_LBL_FEED_EAT_WITH_FRIEND", {"[MIVO_NAME]": controller.guestName})
                 : Texts.get("QUOR_STR_LBL_BAG_SCRN_NAME")
            sound: SE.No
            onBackClicked: controller.Close()
            action: CoinButton {
                visible: !controller.showsStamps
                amount: menu.balance.coinText
                onClicked: menu.screen.shop.OpenCoinInfoPopupPopup()
            }
            pinned: Tabs {
                options: [Texts.get("QUOR_STR_BTN_FOOD_TOP_BAG"), Texts.get("QUOR_STR_BTN_FOOD_TOP_CARD")]
                currentIndex: controller.showsStamps ? 1 : 0
                marked: controller.isItemTabNew ? [0] : []
                sound: SE.Yes
                onPicked: index => controller.ObClickTabButton(index === 1)
            }
            fill: [
                ScrollList {
                    id: list

                    objectName: "Items"
                    anchors { fill: parent; leftMargin: Theme.gap - Theme.gapTiny; rightMargin: Theme.gap - Theme.gapTiny }
                    visible: !controller.showsStamps
                    model: controller.rows
                    delegate: Column {
                        id: line

                        required property var entry

                        width: list.width

                        Label {
                            visible: text !== ""
                            text: line.entry.heading ?? ""
                            bold: true
                            padding: Theme.gapSmall
                            bottomPadding: Theme.gapTiny
                            Accessible.role: Accessible.Heading
                        }
                        NoteText { centred: true; text: line.entry.note ?? "" }
                        Row {
                            Repeater {
                                model: line.entry.items ?? []

                                ItemTile {
                                    required property var modelData

                                    width: list.width / 3
                                    height: 272
                                    content: modelData
                                    friendIcon: controller.friendIcon
                                    friendName: controller.guestName
                                    onUse: controller.ProcUserItemUse(content)
                                    onBuy: controller.ProcUserItemPurchase(content)
                                }
                            }
                        }
                    }
                },
                FailedState {
                    visible: controller.hasFailed
                    onRetry: controller.ObClickTabButton(controller.showsStamps)
                }
            ]
            buttons: Button {
                objectName: "CollectionButton"
                width: parent.width
                visible: controller.hasZukanButton
                primary: false
                iconName: "book"
                text: Texts.get("QUOR_STR_BTN_BAG_FOOD_BOOK")
                sound: SE.Yes
                onClicked: menu.screen.GoToZukan()
            }

            Section {
                visible: controller.showsStamps && controller.stamps.length > 0
                padded: true
                footnote: Texts.get("QUOR_STR_GUD_FOOD_STAMP_INTRO_01_NOTE")

                StampCard { stamps: controller.stamps }
            }
        }
    }
    BackKeyListener { entryId: 1071013; enabled: caution.visible; onPressed: caution.manager.OnClickNoButton() }
    Dialog {
        id: caution

        objectName: "NearFriendCaution"
        emblem: "friends"
        message: Texts.get("QUOR_STR_GUD_BAG_NEAR_FRIEND")
        hasNo: false
        onYes: notAgain.ApplyValue()

        CheckBox {
            anchors.horizontalCenter: parent.horizontalCenter
            text: Texts.get("QUOR_STR_GUD_ACT_GET_HIDE_MSG")

            CheckPopupBoolToggle { id: notAgain; m_PlayerPrefText: "FeedFriendCancelCaution" }
        }
    }
}
