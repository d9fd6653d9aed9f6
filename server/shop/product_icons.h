#pragma once

#include "core/json/json_record.h"

// A flat object that is laid over the screen while its owner lies in the dish. Both are in one package.
struct OZLEFeedAsset2D {
    QString assetName2D;
    QString attachNodeName; // "center", "top", "bottom", "left" or "right"
    JSON_RECORD(assetName2D, attachNodeName)
};

// Where an asset is. Without a package it is one of the app's own resources.
struct OZLEFeedAssetInfo {
    QString assetBundleName;
    QString assetName;
    float zukanRotY = 0; // How the food collection turns a model, in degrees.
    std::optional<OZLEFeedAsset2D> asset2D;
    JSON_RECORD(assetBundleName, assetName, zukanRotY, asset2D)
};

// Where the icon of each of the shop's products is. In both lists an index outside gives a null text.
struct OZLEPurchaseItemDataList {
    struct Product {
        QString itemProductId;
        OZLEFeedAssetInfo iconSpriteAssetInfo;
        JSON_RECORD(itemProductId, iconSpriteAssetInfo)
    };

    QList<Product> data;
    JSON_RECORD(data)

    int GetItemNum() const { return int(data.size()); }
    QString GetIconAssetBundleName(int idx) const { return data.value(idx).iconSpriteAssetInfo.assetBundleName; }
    QString GetIconAssetName(int idx) const { return data.value(idx).iconSpriteAssetInfo.assetName; }
};

// The same for the packs of coins.
struct OZLEPurchaseCurrencyDataList {
    struct Product {
        QString productId;
        OZLEFeedAssetInfo iconSpriteAssetInfo;
        JSON_RECORD(productId, iconSpriteAssetInfo)
    };

    QList<Product> data;
    JSON_RECORD(data)

    int GetItemNum() const { return int(data.size()); }
    QString GetIconAssetBundleName(int idx) const { return data.value(idx).iconSpriteAssetInfo.assetBundleName; }
    QString GetIconAssetName(int idx) const { return data.value(idx).iconSpriteAssetInfo.assetName; }
};
