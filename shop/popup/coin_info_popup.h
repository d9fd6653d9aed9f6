#pragma once

#include "shop/popup/purchase_popup.h"

// The owner's coins, paid and free, and the days on which the free ones run out. See CoinInfoPopup.qml.
class CoinInfoPopupController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(PurchasePopupController, purchasePopupController)
    VIEW_STATE(QString, totalCoinText, {})
    VIEW_STATE(QString, coinText, {})
    VIEW_STATE(QString, freeCoinText, {})
    // Each has a `period` and its `coins`.
    VIEW_STATE(QVariantList, lots, {})
    VIEW_STATE(bool, saysNoLots, false)
    VIEW_STATE(bool, hasAddButton, false)

public:
    void Setup(const std::optional<Shop::Balance> &balance, bool isDispAddButton, Callback onClickPurchse,
               PurchasePopupController::CoinCallback onPurchaseCoinResultCallback);
    void SetCoinInfo(const std::optional<Shop::Balance> &balance);
    void SetCoinInfoEmpty();
    void HideImmediately() { m_PopupManager->HideImmediately(); }

    Q_INVOKABLE void OnClickPurchase();
    Q_INVOKABLE void RestorePruchase();
    Q_INVOKABLE void OnClickClose() { Hide(); }

private:
    Callback m_onClickPurchse;
    PurchasePopupController::CoinCallback m_onPurchaseCoinResultCallback;
};
