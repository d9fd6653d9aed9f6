#pragma once

#include "server/static/server_data_utility.h"
#include "shop/catalogue/feed_data_list.h"

#include <QImage>

// An item's data, and the icons of items, products and coins. Nothing here starts a download: an icon whose package
// isn't loaded gives way to a default one.
namespace FeedUtility {

using FeedList = std::optional<OZLEFeedDataList>;
using BaseData = std::optional<OZLEFeedBaseData>;
using ProductList = std::optional<OZLEPurchaseItemDataList>;
using CurrencyList = std::optional<OZLEPurchaseCurrencyDataList>;

// None for an unknown item. With limited data, each call draws anew among the variants of the first open period.
BaseData GetItemData(const FeedList &list, const QString &itemId, bool withLimitedData = false);

QImage GetItemIcon(const BaseData &baseData, bool isGrayDefault);
// A null image for an unknown item.
QImage GetItemIcon(const FeedList &list, const QString &itemId, bool isGrayDefault, bool withLimitedData = false);
// For a present or a reward: coins, an item, or the default icon for any other type.
QImage rewardIcon(const FeedList &list, int type, const QString &itemId);

const OZLEPurchaseItemDataList::Product *GetItemProductData(const ProductList &list, const QString &productId);
QImage GetItemProductIcon(ServerDirectory directory, const ProductList &list, const QString &productId);
const OZLEPurchaseCurrencyDataList::Product *GetCurrencyProductData(const CurrencyList &list, const QString &productId);
QImage GetCurrencyProductIcon(const CurrencyList &list, const QString &productId);

QImage GetDefaultItemIcon(bool isGray);
QImage GetDefaultItemProductIcon();
QImage GetDefaulCurrencyProductIcon();
QImage GetDefaultCoinIcon();
bool IsCannotLoadedIcon(const QImage &icon);

} // namespace FeedUtility
