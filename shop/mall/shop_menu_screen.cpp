/*
 * Leads from the store's front to its floors. On entry it settles where the way back goes, takes
 * over the banners' taps and checks the robot's firmware, which may send the owner away again.
 * Floors and banners without a link come together in open(), which lets one opening run at a time,
 * and the purchase popup appears only when the checks and the loading have succeeded.
 */
#include "shop/mall/shop_menu_screen.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "owner/robots/robot_firmware_version.h"
#include "server/shop/shop_errors.h"
#include "ui/navigation/transition_manager.h"

using Screen = quor_1077_shop_contents_menu_SM;

void Screen::start()
{
    if (transitionManager::preScene_number() == Screens::Feeding)
        m_cameFrom = Screens::Feeding;
    BackKeyManager::BackKeySet(Screens::Shop, m_cameFrom);
    // The carousel calls this without testing it, so it must be set before a banner can be tapped.
    carousel->openShop = std::bind_front(&Screen::onClick_FromBannerShop, this);
    run(checkFirmware());
}

void Screen::goBack()
{
    Util::Utility::GoToScene(m_cameFrom);
}

Task<> Screen::checkFirmware()
{
    using namespace RobotFirmwareVersion;
    const Support support = co_await CheckAvailableFirmwareVersion(app().cdid(), eAvailableType::Shop, true);
    // This leads to the robot's page even when the owner came from the meal.
    const auto leave = [] { Util::Utility::GoToScene(Screens::RobotPage); };
    // A robot that is too old gets the guidance first; if the version can't be learnt, the screen
    // is left straight away.
    if (support == Support::No)
        updateGuidance->Show(Screens::RobotPage, leave);
    else if (support == Support::Unknown)
        leave();
}

void Screen::onClick_FoodShop()
{
    open(eStringID::QUOR_STR_LBL_SHOP_SCRN_NAME, {ItemProductType::Food});
}

void Screen::onClick_AccessoryShop()
{
    open(eStringID::QUOR_STR_LBL_SHOP_ACCESSORIES_SCRN_NAME, {ItemProductType::Accessory});
}

void Screen::onClick_FromBannerShop(const ShopBanner &banner)
{
    QList<ItemProductType> types;
    for (const int type : banner.item_type_ids)
        types.append(ItemProductType(type));
    open(eStringID::QUOR_STR_LBL_SHOP_BANNER_SCRN_NAME_NEWITEM, types, banner.item_product_ids);
}

void Screen::open(eStringID title, const QList<ItemProductType> &types, const QStringList &productIds)
{
    // Further taps are dropped while a floor is being opened. After a refusal the task has ended,
    // and the next tap tries again.
    if (!m_opening.isRunning())
        m_opening = run(openFloor(title, types, productIds));
}

// The lists are taken by value, as the caller's own may be gone by the time this goes on after a
// wait.
Task<> Screen::openFloor(eStringID title, QList<ItemProductType> types, QStringList productIds)
{
    QList<FeedModeManagerSub::LoadItemParam> dataSets;
    // Other types add no list of icons, but are still handed to the popup.
    for (const ItemProductType type : std::as_const(types)) {
        if (type == ItemProductType::Food)
            dataSets.append(FeedModeManagerSub::food);
        else if (type == ItemProductType::Accessory)
            dataSets.append(FeedModeManagerSub::accessories);
    }
    // The order matters: during maintenance nothing is loaded and no download is offered.
    if (co_await Util::APIUtility::CheckNoMaintenanceWithErrorPopup() && co_await shop->LoadFeedList(dataSets))
        shop->OpenPurchasePopupItemOnly(textOf(title), types, productIds);
}

#include "moc_shop_menu_screen.cpp"
