#pragma once

#include "shop/coins/shop_calls.h"

#include <array>
#include <variant>

// What the shop popup lists, and the ways to sort and to filter it.
namespace ShopList {

using ItemType = PurchaseFeedDefine::ItemType;
using Request = quorAPIRequest_PurchaseGetItemProducts;

struct sortItemRec {
    eStringID stringID;
    Request::SORT sort;
    Request::ORDER order;
};

struct filterRec {
    eStringID stringID;
    ItemType type;
};

inline constexpr std::array<sortItemRec, 6> SortListRec{{
    {eStringID::QUOR_STR_BTN_GENERAL_DESC, Request::SORT::start_time, Request::ORDER::desc},
    {eStringID::QUOR_STR_BTN_GENERAL_ASC, Request::SORT::start_time, Request::ORDER::asc},
    {eStringID::QUOR_STR_BTN_GENERAL_POPULARITY_DAYLY, Request::SORT::daily_rank, Request::ORDER::asc},
    {eStringID::QUOR_STR_BTN_GENERAL_POPULARITY_WEEKLY, Request::SORT::weekly_rank, Request::ORDER::asc},
    {eStringID::QUOR_STR_BTN_GENERAL_POPULARITY_MONTHLY, Request::SORT::monthly_rank, Request::ORDER::asc},
    {eStringID::QUOR_STR_BTN_GENERAL_DEFAULT, Request::SORT::priority, Request::ORDER::asc},
}};
inline constexpr int SORT_TYPE_DEFAULT = 5;

// But for "All", these are also the sections of the list, in their order. Other types are never listed.
using Filters = std::array<filterRec, 4>;
inline constexpr Filters FilterRec{{
    {eStringID::QUOR_STR_GUD_GENERAL_ALL, ItemType::Unknown},
    {eStringID::QUOR_STR_BTN_SHOP_ITEM, ItemType::Feed},
    {eStringID::QUOR_STR_LBL_BAG_SNACK, ItemType::Snack},
    {eStringID::QUOR_STR_LBL_BAG_DRINK, ItemType::Drink},
}};
inline constexpr Filters FilterFashionRec{{
    {eStringID::QUOR_STR_GUD_GENERAL_ALL, ItemType::Unknown},
    {eStringID::QUOR_STR_LBL_CUSTOMIZE_COLLAR, ItemType::Collar},
    {eStringID::QUOR_STR_LBL_CUSTOMIZE_HAT, ItemType::Headgear},
    {eStringID::QUOR_STR_LBL_CUSTOMIZE_CLOTHES, ItemType::Clothes},
}};
inline constexpr int FILTER_NONE = -1;
inline constexpr int FILTER_ALL = 0;

// A section's label, or a product.
using Row = std::variant<eStringID, Shop::ItemProduct, Shop::CoinPack>;

// No ids means any. Without ids and in the default order the products stand in sections.
QList<Row> itemRows(const QList<Shop::ItemProduct> &products, const QStringList &ids, int sortType, ItemType filter);
// Only those that the store has a price for.
QList<Row> packRows(const QList<Shop::CoinPack> &packs, const QStringList &ids);

// Of a list of products or of packs, each name once.
QStringList iconPackagesOf(const auto &dataList)
{
    QStringList names;
    for (const auto &[id, icon] : dataList.data) {
        if (icon.assetBundleName.isEmpty() || icon.assetName.isEmpty())
            Log::debug("[ShopList] No icon is named for " + id);
        else
            names.append(icon.assetBundleName);
    }
    names.removeDuplicates();
    return names;
}

} // namespace ShopList
