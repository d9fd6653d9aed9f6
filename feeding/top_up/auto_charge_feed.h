#pragma once

#include "feeding/scene/feed_part.h"
#include "server/shop/charge_settings.h"
#include "shop/coins/shop_calls.h"
#include "shop/purchase/purchase_item_popup.h"

// Offers the basic food again when it has run low, as the owner has set it. See AutoChargePopups.qml.
class AutoChargeFeedController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(PurchaseItemPopupController, confirmPopup)
    SCENE_REF(PurchaseItemPopupController, resultPopup)

public:
    // The handle can be awaited.
    TaskHandle AutoChargeFeed();
    bool IsEnd() const { return !m_check.isRunning(); }

private:
    Task<> check();
    Task<bool> isRunningLow(ChargeSettings::FeedAutoCharge settings);
    Task<bool> getsConsent(Shop::ItemProduct product, int count);
    Task<> buy(Shop::ItemProduct product, int count);
    static Task<> tellChargeError();

    TaskHandle m_check;
};
