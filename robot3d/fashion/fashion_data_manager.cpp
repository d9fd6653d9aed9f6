/*
 * Loads the master lists first, then the packages they name, and makes icons and models from
 * those. Nothing can be loaded or made for an item until LoadMaster has succeeded. A package that
 * fails to load raises no error here: it just stays out of m_itemPackages, which is what the
 * IsLoaded methods and the makers look at. PutOn runs the whole path for a robot, from item ids to
 * attached models.
 */
#include "robot3d/fashion/fashion_data_manager.h"

#include "engine/support/log.h"
#include "engine3d/space/renderer.h"
#include "robot3d/robot/ozle_attachment.h"
#include "server/packages/asset_bundle_loader.h"

#include <QScopedValueRollback>

using quorAssetBundles::AssetBundleLoader;
using quorAssetBundles::Package;

namespace {

constexpr auto fashions = ServerDirectory::fashions;
constexpr int timeoutSeconds = 30;

// Null when the package has no such model. A missing material is only logged, and the model is
// still returned.
QObject *instantiate(const Package &package, const FashionDataList::FashionBaseDataParts &part)
{
    QObject *model = package->instantiate(part.modelName);
    if (!model) {
        Log::error("ERROR : modelPrefab is null");
        return nullptr;
    }
    const Transform3D *place = Transform3D::of(model);
    Log::debug(part.modelName + " : "
               + QDebug::toString(QList{place->localPosition(), place->localEulerAngles(), place->localScale()}));
    if (part.materialName.isEmpty())
        return model;

    // The material goes to the first renderer of the model; others keep theirs. A model without a
    // renderer gives null from value(0) and is left alone.
    const auto material = package->material(part.materialName);
    if (!material)
        Log::warning("WARN : mat is null");
    else if (const Renderer *first = Renderer::allIn(model).value(0))
        first->material().apply(*material);
    return model;
}

} // namespace

FashionDataManager *FashionDataManager::create()
{
    return world().add<FashionDataManager>(world().newObject("FashionDataManager"));
}

QString FashionDataManager::GetFashionAttachNodeName(int itemType)
{
    switch (itemType) {
    case FashionDataList::ITEM_TYPE_HEADGEAR: return FashionDataList::HeadgearNodeName;
    case FashionDataList::ITEM_TYPE_CLOTHES: return FashionDataList::ClothesNodeName;
    // Collars and any unknown type land here, so type 0 gives neck_Point001.
    default: return FashionDataList::CollarNodeName;
    }
}

Task<bool> FashionDataManager::LoadMaster()
{
    if (m_isLoadingMaster)
        co_return false;
    if (IsLoadedMaster())
        co_return true;
    // Resets the flag on every way out, so a failed load can be tried again.
    const QScopedValueRollback loading(m_isLoadingMaster, true);

    const Package master = co_await AssetBundleLoader::Instance().LoadDataPackage(
        fashions, FashionDataList::FASHION_DATA_ASSET_BUNDLE_NAME, m_scopes, timeoutSeconds);
    if (!master)
        co_return false;

    auto items = master->LoadAsset<FashionDataList>(FashionDataList::FASHION_ITEM_DATA_ASSET_NAME);
    auto products = master->LoadAsset<OZLEPurchaseItemDataList>(FashionDataList::FASHION_PROD_DATA_ASSET_NAME);
    // Both lists are stored or neither, so IsLoadedMaster can look at the first and still answer
    // for the second.
    if (items && products) {
        m_fashionItemDataList = std::move(items);
        m_fashionProdDataList = std::move(products);
    }
    co_return IsLoadedMaster();
}

// The pointer leads into m_fashionItemDataList. It stays good while the manager lives, as
// LoadMaster doesn't replace a list once it is loaded. Of two entries with the same id, the first
// is found.
const FashionDataList::FashionData *FashionDataManager::GetFashionItemData(const QString &itemId) const
{
    if (!IsLoadedMaster())
        return nullptr;
    const auto &items = m_fashionItemDataList->data;
    const auto item = std::ranges::find(items, itemId, &FashionDataList::FashionData::itemId);
    return item == items.end() ? nullptr : &*item;
}

Task<> FashionDataManager::LoadItemAsset(QString itemId)
{
    const FashionDataList::FashionData *item = GetFashionItemData(itemId);
    // A null item means an unknown id or a list that isn't loaded yet. Two calls for one item can
    // both pass this check while its package is on the way; they then store under the same key.
    if (!item || IsLoadedItemAsset(itemId))
        co_return;

    const QString name = item->defaultBaseData.assetBundleName;
    const Package package =
        co_await AssetBundleLoader::Instance().ShareOrLoadAsset(fashions, name, m_scopes, timeoutSeconds);
    if (package)
        m_itemPackages.insert(itemId, package);
}

Task<> FashionDataManager::LoadItemAssetAll()
{
    if (m_isLoadingAssetAll || !IsLoadedMaster())
        co_return;
    const QScopedValueRollback loading(m_isLoadingAssetAll, true);
    QStringList itemIds;
    for (const FashionDataList::FashionData &item : std::as_const(m_fashionItemDataList->data))
        itemIds.append(item.itemId);
    co_await loadSideBySide(itemIds);
}

bool FashionDataManager::IsLoadedItemAssetAll() const
{
    // A loaded list without items counts as fully loaded, since all_of is true for an empty range.
    return IsLoadedMaster() && std::ranges::all_of(m_fashionItemDataList->data, [this](const auto &item) {
               return IsLoadedItemAsset(item.itemId);
           });
}

QImage FashionDataManager::InstItemIcon(const QString &itemId) const
{
    const FashionDataList::FashionBaseData *item = loadedDataOf(itemId, "InstItemIcon");
    if (!item)
        return {};
    const auto icon = GetItemAsset(itemId)->LoadAsset<QImage>(item->iconName);
    if (!icon)
        Log::error("ERROR : icon is null");
    return icon.value_or(QImage());
}

// Gives one entry for each part, with a null inst where the model couldn't be made.
QList<FashionDataManager::FashonDataModelsInstance> FashionDataManager::InstItemModels(const QString &itemId) const
{
    QList<FashonDataModelsInstance> models;
    if (const FashionDataList::FashionBaseData *item = loadedDataOf(itemId, "InstItemModels")) {
        for (const FashionDataList::FashionBaseDataParts &part : item->parts)
            models.append({part.attachNodeName, instantiate(GetItemAsset(itemId), part)});
    }
    return models;
}

// The items are taken by value because the coroutine outlives the call, and the robot by QPointer
// because it may be gone once the loads end.
Task<> FashionDataManager::PutOn(QList<WornItem> items, QPointer<quor_06_play::OZLEAttachment> attachment)
{
    QStringList itemIds;
    for (const WornItem &item : std::as_const(items))
        itemIds.append(item.itemId);
    co_await loadSideBySide(itemIds);
    if (!attachment)
        co_return;

    for (const WornItem &item : std::as_const(items)) {
        // An item that didn't load gives no models, so this loop passes over it. A part's own node
        // wins: one naming Tail_Point001 goes there whatever its type, while an empty name with
        // type 2002 gives headgear_Point001.
        for (const auto &[ownNode, model] : InstItemModels(item.itemId)) {
            attachment->AttachAccessory(ownNode.isEmpty() ? GetFashionAttachNodeName(item.itemType) : ownNode, model,
                                        quor_06_play::OZLEAttachment::AccGroup::Fashion);
        }
    }
}

// Starts every load before awaiting the first, so the whole takes about as long as the slowest
// one.
Task<> FashionDataManager::loadSideBySide(QStringList itemIds)
{
    QList<TaskHandle> loads;
    for (const QString &itemId : std::as_const(itemIds))
        loads.append(run(LoadItemAsset(itemId)));
    for (const TaskHandle &load : std::as_const(loads))
        co_await load;
}

const FashionDataList::FashionBaseData *FashionDataManager::loadedDataOf(const QString &itemId,
                                                                         const char *purpose) const
{
    Log::debug(QString("FashionDataManager.%1 : %2").arg(purpose, itemId));
    // A package is stored only for an id found in the list, so a loaded item has its entry and the
    // lookup can't give null.
    if (IsLoadedItemAsset(itemId))
        return &GetFashionItemData(itemId)->defaultBaseData;
    Log::error("ERROR : fashionData or loadedAsset is null");
    return nullptr;
}

#include "moc_fashion_data_manager.cpp"
