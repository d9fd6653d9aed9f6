pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Shop

SimplePopup {
    id: popup

    readonly property alias controller: info
    required property PurchasePopupController shop

    function close() {
        SE.play(SE.No)
        info.OnClickClose()
    }

    component Count: Item {
        property alias caption: caption.text
        property alias count: count.text

        width: parent?.width ?? 0 // A Repeater takes its rows out before it deletes them.
        height: 56

        Label { id: caption; anchors.verticalCenter: parent.verticalCenter; color: Theme.inkSoft }
        Label { id: count; anchors { right: parent.right; verticalCenter: parent.verticalCenter } bold: true }
    }

    objectName: "CoinInfoPopup"

    CoinInfoPopupController { id: info; m_PopupManager: popup.manager; purchasePopupController: popup.shop }
    BackKeyListener { entryId: 905002; enabled: popup.visible; onPressed: popup.close() }
    PopupCard {
        spacing: Theme.gapSmall
        buttons: PopupButtons {
            hasYes: info.hasAddButton
            yesText: Texts.get("QUOR_STR_LBL_SHOP_COIN_SCRN_NAME")
            noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            onYes: { SE.play(SE.Yes); info.OnClickPurchase() }
            onNo: popup.close()
        }

        Item {
            width: parent.width
            height: Theme.touchTarget

            Label {
                anchors.verticalCenter: parent.verticalCenter
                text: Texts.get("QUOR_STR_LBL_WALLET_SCRN_NAME")
                size: Theme.textHeading
                bold: true
                Accessible.role: Accessible.Heading
            }
            LinkButton {
                objectName: "RefreshButton"
                anchors.right: parent.right
                text: Texts.get("QUOR_STR_BTN_WALLET_UPDATE")
                sound: SE.Yes
                onClicked: info.RestorePruchase()
            }
        }
        Rectangle {
            width: parent.width
            height: 168
            radius: Theme.radius
            color: Theme.background

            CoinAmount { anchors.centerIn: parent; amount: info.totalCoinText; size: 68 }
        }
        Count { caption: Texts.get("QUOR_STR_VAL_WALLET_MONEY_PAID"); count: info.coinText }
        Count { caption: Texts.get("QUOR_STR_VAL_WALLET_MONEY_FREE"); count: info.freeCoinText }
        Divider { width: parent.width }
        Label { topPadding: Theme.gapTiny; text: Texts.get("QUOR_STR_LBL_WALLET_MONEY_EXP_DATE"); bold: true }
        Repeater {
            model: info.lots

            Count {
                required property var modelData

                caption: modelData.period
                count: modelData.coins
            }
        }
        Label { width: parent.width; visible: info.saysNoLots; text: Texts.get("QUOR_STR_GUD_WALLET_NO_DATA"); color: Theme.inkSoft }
    }
}
