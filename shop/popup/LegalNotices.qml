import QtQuick
import Mivo.Ui
import Mivo.Shop

// What the law of Japan wants said before coins are sold.
SimplePopup {
    id: popup

    required property PurchasePopupController shop

    objectName: "LegalNotices"

    BackKeyListener { entryId: 905004; enabled: popup.visible; onPressed: popup.manager.OnClickNoButton() }
    PopupCard {
        buttons: PopupButtons { hasYes: false; noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE"); onNo: popup.manager.OnClickNoButton() }

        Illustration { name: "ico_currency_product_default"; height: 160 }
        PopupText { text: Texts.get("QUOR_STR_GUD_WALLET_INTRO_01") }
        PopupText { text: Texts.get("QUOR_STR_GUD_WALLET_INTRO_01_NOTE"); size: Theme.textCaption; color: Theme.inkSoft }
        LinkButton {
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_SHOP_SHOP_LOW_01")
            sound: SE.Yes
            onClicked: popup.shop.OnClickCautionLeft()
        }
        LinkButton {
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_SHOP_SHOP_LOW_02")
            sound: SE.Yes
            onClicked: popup.shop.OnClickCautionRight()
        }
    }
}
