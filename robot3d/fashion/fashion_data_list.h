#pragma once

#include "server/shop/product_icons.h"

// The list of all that a robot can wear, as the package "fashions/data" holds it.
struct FashionDataList {
    static constexpr auto FASHION_DATA_ASSET_BUNDLE_NAME = "fashions/data";
    static constexpr auto FASHION_ITEM_DATA_ASSET_NAME = "FashionItemDataList";
    static constexpr auto FASHION_PROD_DATA_ASSET_NAME = "FashionProdDataList";
    static constexpr int ITEM_TYPE_COLLAR = 2001;
    static constexpr int ITEM_TYPE_HEADGEAR = 2002;
    static constexpr int ITEM_TYPE_CLOTHES = 2003;
    static constexpr auto CollarNodeName = "neck_Point001";
    static constexpr auto HeadgearNodeName = "headgear_Point001";
    static constexpr auto NameSealNodeName = "Tail_Point001";
    static constexpr auto ClothesNodeName = "neck_Point002";

    // The model and the material are JSON files in the forms of engine3d/templates/README.md.
    struct FashionBaseDataParts {
        QString modelName;
        QString materialName;   // Empty: the model keeps its own.
        QString attachNodeName; // Empty: the node of the item's type.
        JSON_RECORD(modelName, materialName, attachNodeName)
    };

    struct FashionBaseData {
        QString assetBundleName;
        QString iconName;
        QList<FashionBaseDataParts> parts;
        JSON_RECORD(assetBundleName, iconName, parts)
    };

    struct FashionData {
        QString itemId;
        FashionBaseData defaultBaseData;
        JSON_RECORD(itemId, defaultBaseData)
    };

    QList<FashionData> data;
    JSON_RECORD(data)

    // An index outside the list gives a null text.
    int GetItemNum() const { return int(data.size()); }
    QString GetItemId(int idx) const { return data.value(idx).itemId; }
    QString GetIconAssetBundleName(int idx) const { return data.value(idx).defaultBaseData.assetBundleName; }
    QString GetIconAssetName(int idx) const { return data.value(idx).defaultBaseData.iconName; }
};
