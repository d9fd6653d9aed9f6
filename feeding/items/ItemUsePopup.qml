import QtQuick
import Mivo.Ui
import Mivo.Shop
import Mivo.Feeding

// The question before an item is given, and over it the list of cards for a message food.
Item {
    id: popups

    readonly property alias controller: controller

    anchors.fill: parent
    z: Layer.Popup + 1

    ItemUseConfirmPopupController { id: controller; m_PopupManager: question.manager; chooser: chooser }
    ItemUseMsgCardSelectPopupController { id: chooser; m_PopupManager: cards.manager }
    BackKeyListener { entryId: 1071010; enabled: question.visible; onPressed: question.manager.OnClickNoButton() }
    BackKeyListener { entryId: 1071011; enabled: cards.visible; onPressed: cards.manager.OnClickNoButton() }

    Dialog {
        id: question

        objectName: "ItemUsePopup"
        yesText: Texts.get("QUOR_STR_BTN_BAG_FEED")
        yesEnabled: controller.isEnableUseItem && (!controller.needsCard || chooser.checkedIndex >= 0)

        Avatar { anchors.horizontalCenter: parent.horizontalCenter; size: 260; crop: false; image: controller.icon }
        HeadingText { centred: true; text: controller.title }
        NoteText { centred: true; text: controller.description }
        Button {
            objectName: "BuyMoreButton"
            anchors.horizontalCenter: parent.horizontalCenter
            visible: controller.canBuyMore
            primary: false
            small: true
            iconName: "bag"
            text: Texts.get("QUOR_STR_BTN_BAG_SHOP_02")
            sound: SE.Yes
            onClicked: controller.OnItemPurchase()
        }
        Pressable {
            id: cardButton

            objectName: "CardButton"
            width: parent.width
            visible: controller.needsCard
            text: chooser.titles[chooser.checkedIndex] ?? Texts.get("QUOR_STR_GUD_BAG_MSG_SELECT")
            padding: Theme.gapSmall + Theme.gapTiny
            rightPadding: Theme.gapLarge + Theme.gapSmall
            sound: SE.Yes
            contentItem: Label {
                text: cardButton.text
                size: chooser.checkedIndex >= 0 ? Theme.textBody : Theme.textCaption
                color: chooser.checkedIndex >= 0 ? "#333333" : "#999999"
                Accessible.ignored: true
            }
            background: Rectangle { radius: cardButton.radius; border { width: Theme.edge; color: Theme.outline } }
            onClicked: chooser.ShowMsgCardPopup()

            Icon { x: parent.width - 60; anchors.verticalCenter: parent.verticalCenter; name: "forward"; size: 36; rotation: 90 }
        }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_BAG_INTRO_02") }
    }
    MessageCardSheet {
        id: cards

        objectName: "CardList"
        titles: chooser.titles
        checkedIndex: chooser.checkedIndex
        onPicked: index => chooser.choose(index)
    }
}
