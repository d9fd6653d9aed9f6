#pragma once

#include "server/shop/product_icons.h"

// The catalogue of food and drink, as the package "home/feed/data" holds it.

inline constexpr auto ITEM_ID_KARIKARI = "ITEM_010010000000001"; // The basic food.
inline constexpr auto FEED_DATA_ASSET_BUNDLE_NAME = "home/feed/data";

// Both kinds draw a variant while a period is open. Only that of HistoryRandom is remembered with the meal.
enum class OZLELimitedDataType { None, ARRandom, HistoryRandom };

struct OZLEFeedBaseData {
    OZLEFeedAssetInfo modelAssetInfo;
    OZLEFeedAssetInfo arModelAssetInfo;
    OZLEFeedAssetInfo iconSpriteAssetInfo;
    QList<OZLEFeedAssetInfo> clipsInfo; // How the robot shows that it liked it.
    JSON_RECORD(modelAssetInfo, arModelAssetInfo, iconSpriteAssetInfo, clipsInfo)
};

struct OZLEFeedBaseDataWithWeight {
    int weight = 0;
    OZLEFeedBaseData baseData;
    JSON_RECORD(weight, baseData)
};

struct OZLEFeedLimitedData {
    QString startAt, endAt; // Local times, both inside the period.
    int defaultBaseDataWeight = 0;
    QList<OZLEFeedBaseDataWithWeight> baseDatasWithWeight;
    JSON_RECORD(startAt, endAt, defaultBaseDataWeight, baseDatasWithWeight)
};

struct OZLEFeedData {
    QString itemId;
    OZLEFeedBaseData defaultBaseData;
    OZLELimitedDataType limitedDataType = OZLELimitedDataType::None;
    QList<OZLEFeedLimitedData> limitedDatas; // The first that is open counts.
    JSON_RECORD(itemId, defaultBaseData, limitedDataType, limitedDatas)
};

struct OZLEFeedDataList {
    QList<OZLEFeedData> data;
    JSON_RECORD(data)

    const OZLEFeedData *find(const QString &itemId) const
    {
        const auto found = std::ranges::find(data, itemId, &OZLEFeedData::itemId);
        return found == data.end() ? nullptr : &*found;
    }

    // An index outside the list gives a null text.
    int GetItemNum() const { return int(data.size()); }
    QString GetItemId(int idx) const { return data.value(idx).itemId; }
    QString GetIconAssetBundleName(int idx) const
    {
        return data.value(idx).defaultBaseData.iconSpriteAssetInfo.assetBundleName;
    }
    QString GetIconAssetName(int idx) const { return data.value(idx).defaultBaseData.iconSpriteAssetInfo.assetName; }
};

// What a variant is called in the meal history.
struct OZLEFeedModelName {
    QString modelName, japanese, english;
    JSON_RECORD(modelName, japanese, english)
};

struct OZLEFeedModelNameList {
    QList<OZLEFeedModelName> data;
    JSON_RECORD(data)
};
