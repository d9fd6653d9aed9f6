import QtQuick
import Mivo.Ui
import Mivo.Shop

SimplePopup {
    id: popup

    readonly property alias controller: controller
    property string message: Texts.get("QUOR_STR_GUD_SHOP_INTRO_02")
    // Tells of what has been bought, and has only OK.
    property bool isResult: false

    function cancel() {
        SE.play(isResult ? SE.Yes : SE.No)
        controller.OnCancel()
    }

    objectName: "PurchaseItemPopup"
    z: Layer.Popup + 20

    PurchaseItemPopupController { id: controller; m_PopupManager: popup.manager }
    BackKeyListener { entryId: 905003; enabled: popup.visible; onPressed: popup.cancel() }
    PopupCard {
        buttons: PopupButtons {
            yesText: Texts.get(popup.isResult ? "QUOR_STR_BTN_GENERAL_OK" : "QUOR_STR_BTN_SHOP_SWAP")
            hasNo: !popup.isResult
            onYes: {
                if (popup.isResult)
                    return popup.cancel()
                SE.play(SE.Yes)
                controller.OnYesCallback()
            }
            onNo: popup.cancel()
        }

        Rectangle {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 260
            height: width
            radius: width / 2
            color: Theme.backgroundDeep

            Bitmap { anchors { fill: parent; margins: Theme.gap } image: controller.icon }
        }
        PopupTitle { text: controller.name }
        PopupText { text: controller.description; size: Theme.textCaption; color: Theme.inkSoft }
        Rectangle {
            width: parent.width
            height: bill.height + 2 * Theme.gapSmall
            radius: Theme.radiusSmall
            color: Theme.background

            Column {
                id: bill

                x: Theme.gap
                y: Theme.gapSmall
                width: parent.width - 2 * x

                Item {
                    width: parent.width
                    height: 72

                    Label { anchors.verticalCenter: parent.verticalCenter; text: controller.countText; bold: true }
                    PriceMark {
                        anchors { right: price.left; rightMargin: Theme.gapSmall; verticalCenter: parent.verticalCenter }
                        priceType: controller.priceType
                    }
                    CoinAmount {
                        id: price

                        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                        amount: controller.priceText
                        size: Theme.textHeading
                    }
                }
                Item {
                    width: parent.width
                    height: 56
                    visible: !popup.isResult

                    Label {
                        anchors.verticalCenter: parent.verticalCenter
                        text: Texts.get("QUOR_STR_LBL_WALLET_SCRN_NAME")
                        size: Theme.textCaption
                        color: Theme.inkSoft
                    }
                    CoinAmount {
                        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                        amount: controller.coinsText
                        size: Theme.textCaption
                        color: Theme.inkSoft
                    }
                }
            }
        }
        PopupText { text: popup.message }
    }
}
