/*
 * Picks the picture to show for an item, a product, a coin pack or a reward. An entry is looked up
 * and its icon info goes to iconOr(), which tries the loaded package or the built-in pictures and
 * ends at the default for that kind. GetItemData() also chooses which variant of a food counts
 * today, so an icon asked for with limited data may depend on chance. Default pictures are shared
 * copies, and IsCannotLoadedIcon() relies on that to recognise them.
 */
#include "shop/catalogue/feed_icons.h"

#include "engine/support/resources.h"
#include "robot3d/robot/random_lot_box.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/shop/purchase_feed_define.h"
#include "shop/catalogue/feed_marks.h"

namespace FeedUtility {
namespace {

// Drawn once each, so a default icon is known by its cache key.
struct BuiltInIcons : QHash<QString, QImage> {};

QImage builtIn(const QString &path)
{
    // The reference leads into the shared table, so the picture is kept for later calls. One that
    // couldn't be read stays null there and is tried again the next time.
    QImage &icon = shared<BuiltInIcons>()[path];
    if (icon.isNull())
        icon = QImage(Resources::find(path, Resources::pictureEndings));
    return icon;
}

QImage iconOr(const QImage &fallback, ServerDirectory directory, const OZLEFeedAssetInfo &info)
{
    QImage icon;
    // Without a name there is nothing to load. A name without a package means a built-in picture.
    // A package that isn't loaded leaves the icon null, which ends at the fallback too.
    if (info.assetName.isEmpty())
        return fallback;
    if (info.assetBundleName.isEmpty())
        icon = builtIn(info.assetName);
    else if (const auto package =
                 quorAssetBundles::AssetBundleLoader::Instance().GetLoadedAssetBundle(directory, info.assetBundleName))
        icon = package->LoadAsset<QImage>(info.assetName).value_or(QImage());
    return icon.isNull() ? fallback : icon;
}

// The pointer leads into the caller's list, so it's good only while that list lives unchanged.
template <class List, class Product>
const Product *productIn(const std::optional<List> &list, QString Product::*key, const QString &productId)
{
    if (list) {
        if (const auto found = std::ranges::find(list->data, productId, key); found != list->data.end())
            return &*found;
    }
    Log::debug("[FeedUtility] No icon is listed for the product " + productId);
    return nullptr;
}

} // namespace

BaseData GetItemData(const FeedList &list, const QString &itemId, bool withLimitedData)
{
    const OZLEFeedData *item = list ? list->find(itemId) : nullptr;
    if (!item) {
        Log::debug("[FeedUtility] The catalogue lacks the item " + itemId);
        return std::nullopt;
    }
    for (const OZLEFeedLimitedData &period : item->limitedDatas) {
        if (!withLimitedData || !IsEnableLimitedData(period.startAt, period.endAt))
            continue;
        // The usual food takes part under its own weight: with 1 for it and 3 for a single
        // variant, it comes up in one draw out of four.
        QList<RandomLotCandidate<OZLEFeedBaseData>> lots{{float(period.defaultBaseDataWeight), item->defaultBaseData}};
        for (const OZLEFeedBaseDataWithWeight &variant : period.baseDatasWithWeight)
            lots.emplaceBack(float(variant.weight), variant.baseData);
        return RandomLotBox(lots).Lot();
    }
    return item->defaultBaseData;
}

// Takes data that was drawn before. To show the icon of the same variant as the model, draw once
// with GetItemData() and pass the result here; the overload below draws again.
QImage GetItemIcon(const BaseData &baseData, bool isGrayDefault)
{
    return iconOr(GetDefaultItemIcon(isGrayDefault), ServerDirectory::purchase_divided,
                  baseData ? baseData->iconSpriteAssetInfo : OZLEFeedAssetInfo());
}

QImage GetItemIcon(const FeedList &list, const QString &itemId, bool isGrayDefault, bool withLimitedData)
{
    const BaseData data = GetItemData(list, itemId, withLimitedData);
    return data ? GetItemIcon(data, isGrayDefault) : QImage();
}

QImage rewardIcon(const FeedList &list, int type, const QString &itemId)
{
    switch (PurchaseFeedDefine::RewardType(type)) {
    case PurchaseFeedDefine::RewardType::Coin: return GetDefaultCoinIcon();
    case PurchaseFeedDefine::RewardType::Item: return GetItemIcon(list, itemId, false);
    default: Log::debug("[FeedUtility] A reward of an unknown type"); return GetDefaultItemIcon(false);
    }
}

const OZLEPurchaseItemDataList::Product *GetItemProductData(const ProductList &list, const QString &productId)
{
    return productIn(list, &OZLEPurchaseItemDataList::Product::itemProductId, productId);
}

QImage GetItemProductIcon(ServerDirectory directory, const ProductList &list, const QString &productId)
{
    const auto *product = GetItemProductData(list, productId);
    return iconOr(GetDefaultItemProductIcon(), directory, product ? product->iconSpriteAssetInfo : OZLEFeedAssetInfo());
}

const OZLEPurchaseCurrencyDataList::Product *GetCurrencyProductData(const CurrencyList &list, const QString &productId)
{
    return productIn(list, &OZLEPurchaseCurrencyDataList::Product::productId, productId);
}

QImage GetCurrencyProductIcon(const CurrencyList &list, const QString &productId)
{
    const auto *pack = GetCurrencyProductData(list, productId);
    return iconOr(GetDefaulCurrencyProductIcon(), ServerDirectory::currency,
                  pack ? pack->iconSpriteAssetInfo : OZLEFeedAssetInfo());
}

QImage GetDefaultItemIcon(bool isGray)
{
    return builtIn(isGray ? "2D/1071_feed/TEX/ico_feed_default_gray" : "2D/1071_feed/TEX/ico_feed_default");
}

QImage GetDefaultItemProductIcon()
{
    return builtIn("2D/1071_feed/TEX/ico_product_default");
}

QImage GetDefaulCurrencyProductIcon()
{
    return builtIn("2D/1071_feed/TEX/ico_currency_product_default");
}

QImage GetDefaultCoinIcon()
{
    return builtIn("2D/1071_feed/TEX/ico_coin");
}

bool IsCannotLoadedIcon(const QImage &icon)
{
    // Copies of a QImage share a cache key until one is changed, so this compares identity, not
    // pixels. The defaults for products and coins don't count.
    return icon.isNull() || icon.cacheKey() == GetDefaultItemIcon(false).cacheKey()
           || icon.cacheKey() == GetDefaultItemIcon(true).cacheKey();
}

} // namespace FeedUtility
