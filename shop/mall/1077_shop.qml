import QtQuick
import Mivo.Ui
import Mivo.Server
import Mivo.Shop

AppScene {
    Quor1077ShopContentsMenuSM {
        id: manager

        objectName: "quor_1077_shop_contents_menu_SM"
        shop: shopPopups.manager
        carousel: banners.controller
        updateGuidance: guidance.guidance
    }

    Page {
        title: Texts.get("QUOR_STR_LBL_MALL_SCRN_NAME")
        sound: SE.No
        spacing: Theme.gapSmall + Theme.gapTiny
        onBackClicked: manager.goBack()

        BannerCarousel { id: banners; x: -Theme.gap; width: 810 }
        FloorButton {
            objectName: "FoodFloor"
            floor: Texts.get("QUOR_STR_BTN_MALL_1F")
            text: Texts.get("QUOR_STR_BTN_MALL_FOOD")
            picture: "mall_food"
            onClicked: manager.onClick_FoodShop()
        }
        FloorButton {
            objectName: "FashionFloor"
            floor: Texts.get("QUOR_STR_BTN_MALL_2F")
            text: Texts.get("QUOR_STR_BTN_MALL_ACCESSORIES")
            picture: "mall_fashion"
            onClicked: manager.onClick_AccessoryShop()
        }
        FloorButton { floor: Texts.get("QUOR_STR_BTN_MALL_3F"); text: Texts.get("QUOR_STR_BTN_MALL_UNOPENED"); enabled: false }
        FloorButton { floor: Texts.get("QUOR_STR_BTN_MALL_ROOFTOP"); text: Texts.get("QUOR_STR_BTN_MALL_UNOPENED"); enabled: false }
    }
    ShopPopups { id: shopPopups; downloads: download.manager }
    DownloadProgress_Canvas { id: download }
    GuidanceSysemUpdatePopup_Canvas { id: guidance }
}
