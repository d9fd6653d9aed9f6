import QtQuick
import Mivo.Ui
import Mivo.Shop

AppScene {
    Quor1064PurchasingSM { id: manager; objectName: "quor_1064_purchasing_SM" }

    Page {
        title: Texts.get("QUOR_STR_BTN_FOOD_TOP_SHOP")
        sound: SE.No
        spacing: 0
        onBackClicked: Screens.go(Screens.Home)
        pinned: Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.gapLarge

            Label { text: Texts.get("QUOR_STR_VAL_WALLET_MONEY_PAID") + " " + manager.paidText; bold: true }
            Label { text: Texts.get("QUOR_STR_VAL_WALLET_MONEY_FREE") + " " + manager.freeText; bold: true }
        }

        PlainRows {
            objectName: "Pack"
            title: Texts.get("QUOR_STR_BTN_SHOP_COIN")
            rows: manager.packRows
            action: Texts.get("QUOR_STR_BTN_SHOP_PURCHASE")
            onChosen: row => manager.buyPack(row)
        }
        PlainRows {
            objectName: "Product"
            title: Texts.get("QUOR_STR_BTN_SHOP_ITEM")
            rows: manager.productRows
            action: Texts.get("QUOR_STR_BTN_SHOP_SWAP")
            onChosen: row => manager.buyProduct(row)
        }
        PlainRows {
            objectName: "Item"
            title: Texts.get("QUOR_STR_LBL_BAG_SCRN_NAME")
            rows: manager.itemRows
            action: Texts.get("QUOR_STR_BTN_BAG_FEED")
            onChosen: row => manager.useItem(row)
        }
    }
}
