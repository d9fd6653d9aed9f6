#pragma once

#include "engine/scene/component.h"
#include "robot3d/fashion/fashion_data_list.h"
#include "server/packages/loaded_asset_bundle.h"
#include "server/packages/release_scope.h"

namespace quor_06_play {
class OZLEAttachment;
}

// Loads the list of wearables and their packages as they are needed, and makes icons and models of them.
// What it has loaded stays until its scene ends.
class FashionDataManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    struct FashonDataModelsInstance {
        QString attachNodeName;
        QPointer<QObject> inst;
    };

    struct WornItem {
        QString itemId;
        int itemType = 0;
    };

    // On a new object of its name in the scene.
    static FashionDataManager *create();
    static QString GetFashionAttachNodeName(int itemType);

    // A second call while the first is under way gives false at once.
    Task<bool> LoadMaster();
    bool IsLoadedMaster() const { return m_fashionItemDataList.has_value(); }
    const std::optional<FashionDataList> &GetFashionItemDataList() const { return m_fashionItemDataList; }
    const std::optional<OZLEPurchaseItemDataList> &GetFashionProdDataList() const { return m_fashionProdDataList; }
    const FashionDataList::FashionData *GetFashionItemData(const QString &itemId) const;

    Task<> LoadItemAsset(QString itemId);
    // A second call while the first is under way ends at once.
    Task<> LoadItemAssetAll();
    bool IsLoadedItemAsset(const QString &itemId) const { return !itemId.isEmpty() && GetItemAsset(itemId); }
    bool IsLoadedItemAssetAll() const;
    quorAssetBundles::Package GetItemAsset(const QString &itemId) const { return m_itemPackages.value(itemId); }

    // Both give nothing for an item that isn't loaded. The models aren't drawn until they are hung on a robot.
    QImage InstItemIcon(const QString &itemId) const;
    QList<FashonDataModelsInstance> InstItemModels(const QString &itemId) const;
    // Loads the items side by side and adds them to the robot's Fashion group. One that can't be had is left out.
    Task<> PutOn(QList<WornItem> items, QPointer<quor_06_play::OZLEAttachment> attachment);

private:
    Task<> loadSideBySide(QStringList itemIds);
    const FashionDataList::FashionBaseData *loadedDataOf(const QString &itemId, const char *purpose) const;

    std::optional<FashionDataList> m_fashionItemDataList;
    std::optional<OZLEPurchaseItemDataList> m_fashionProdDataList;
    quorAssetBundles::ReleaseScopeList m_scopes;
    QHash<QString, quorAssetBundles::Package> m_itemPackages;
    bool m_isLoadingMaster = false;
    bool m_isLoadingAssetAll = false;
};
