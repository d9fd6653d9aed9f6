#pragma once

#include "shop/entrance/feed_mode_manager_sub.h"
#include "shop/mall/shop_banners.h"
#include "ui/guidance/guidance_popups.h"

// The department store: the shop's front door, with its banners and floors.
class quor_1077_shop_contents_menu_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1077ShopContentsMenuSM)
    SCENE_REF(FeedModeManagerSub, shop)
    SCENE_REF(quor_1077_shop_contents_banner_controller, carousel)
    SCENE_REF(GuidanceSysemUpdatePopup, updateGuidance)

public:
    Q_INVOKABLE void onClick_FoodShop();
    Q_INVOKABLE void onClick_AccessoryShop();
    void onClick_FromBannerShop(const ShopBanner &banner);
    // To the robot's page, or to the meal when its shop has led here.
    Q_INVOKABLE void goBack();

protected:
    void start() override;

private:
    using ItemProductType = PurchaseFeedDefine::ItemProductType;

    Task<> checkFirmware();
    void open(eStringID title, const QList<ItemProductType> &types, const QStringList &productIds = {});
    Task<> openFloor(eStringID title, QList<ItemProductType> types, QStringList productIds);

    int m_cameFrom = Screens::RobotPage;
    TaskHandle m_opening;
};
