import QtQuick
import Mivo.Ui
import Mivo.Shop

// All that a screen needs to open the shop and the coin information; its logic holds `manager`, and `balance` where it
// shows the coins itself. To ask before a download, give it the scene's DownloadProgress_Canvas.
Item {
    readonly property alias manager: manager
    readonly property alias balance: balance
    property alias downloads: manager.m_downloadConfirmProgress

    anchors.fill: parent
    z: Layer.Popup + 10

    CoinBalance { id: balance }
    FeedModeManagerSub {
        id: manager

        balance: balance
        purchasePopupController: shop.controller
        coinInfoPopupController: coinInfo.controller
    }
    PurchasePopup { id: shop; onCoinsClicked: manager.OpenCoinInfoPopupPopupFromPurchasePopup() }
    CoinInfoPopup { id: coinInfo; shop: shop.controller }
}
