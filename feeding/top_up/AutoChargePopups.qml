import QtQuick
import Mivo.Ui
import Mivo.Feeding
import Mivo.Shop

Item {
    id: popups

    readonly property alias controller: controller
    required property FeedModeManager screen

    anchors.fill: parent
    z: Layer.Popup

    AutoChargeFeedController { id: controller; screen: popups.screen; confirmPopup: offer.controller; resultPopup: result.controller }
    PurchaseItemPopup { id: offer; message: Texts.get("QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD") }
    PurchaseItemPopup { id: result; isResult: true; message: Texts.get("QUOR_STR_GUD_SHOP_AUTO_CHARGE_FOOD") }
}
