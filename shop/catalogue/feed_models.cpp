/*
 * Turns the record of a food into the models and clips that show it. An asset without a package
 * name is looked up among the built-in ones, any other in its package, and a failed lookup gives
 * an empty result instead of an error. The forms that take a list find the record first and hand
 * it to the forms that take a record. The usability check runs the same getters, so it judges
 * exactly what a screen would get from them.
 */
#include "shop/catalogue/feed_models.h"

#include "core/state/global_params.h"
#include "engine/animation/animator.h"
#include "robot3d/motions/motion.h"
#include "server/packages/asset_bundle_loader.h"
#include "shop/cards/message_card_data_manager.h"
#include "shop/catalogue/feed_model.h"

using namespace PurchaseFeedDefine;

namespace FeedUtility {
namespace {

constexpr auto defaultARModel = "FeedDefaultAR";

quorAssetBundles::Package packageOf(const OZLEFeedAssetInfo &info)
{
    return quorAssetBundles::AssetBundleLoader::Instance().GetLoadedAssetBundle(ServerDirectory::purchase_divided,
                                                                                info.assetBundleName);
}

Prefab modelOf(const OZLEFeedAssetInfo &info)
{
    if (info.assetName.isEmpty())
        return {};
    if (info.assetBundleName.isEmpty())
        return Prefab::builtIn(info.assetName);
    const quorAssetBundles::Package package = packageOf(info);
    return package ? package->LoadAsset<Prefab>(info.assetName).value_or(Prefab()) : Prefab();
}

Prefab flatObjectOf(const OZLEFeedAssetInfo &info)
{
    // The flat object is sought in the same package as the solid one; only the asset name differs.
    return info.asset2D ? modelOf({info.assetBundleName, info.asset2D->assetName2D}) : Prefab();
}

AnimationClipPtr clipOf(const OZLEFeedAssetInfo &info)
{
    if (info.assetBundleName.isEmpty())
        return info.assetName.isEmpty() ? nullptr : Motion::named(info.assetName);
    // A package holds a motion as JSON poses, from which the clip is built here, whereas a
    // built-in motion is found by its name alone.
    const quorAssetBundles::Package package = packageOf(info);
    const auto poses = package ? package->LoadAsset<QJsonObject>(info.assetName) : std::nullopt;
    return poses ? Motion::fromPackage(info.assetName, *poses) : nullptr;
}

BaseData rename(FeedList &list, const QString &itemId, OZLEFeedAssetInfo OZLEFeedBaseData::*model, const QString &name)
{
    // The search below is dereferenced at once, so an id that the list lacks must be turned away
    // first.
    if (!list || !list->find(itemId))
        return std::nullopt;
    // Taken by reference, so that the new name lands in the caller's list; what is returned is a
    // copy that has it already. Only the default record is renamed.
    OZLEFeedBaseData &data = std::ranges::find(list->data, itemId, &OZLEFeedData::itemId)->defaultBaseData;
    (data.*model).assetName = name;
    return data;
}

} // namespace

Prefab GetItemModelObject(const BaseData &baseData)
{
    return baseData ? modelOf(baseData->modelAssetInfo) : Prefab();
}

Prefab GetItemModelObject(const FeedList &list, const QString &itemId, bool withLimitedData)
{
    return GetItemModelObject(GetItemData(list, itemId, withLimitedData));
}

Prefab GetItemModelObject2D(const BaseData &baseData)
{
    return baseData ? flatObjectOf(baseData->modelAssetInfo) : Prefab();
}

Prefab GetItemARModelObject(const BaseData &baseData)
{
    const Prefab model = baseData ? modelOf(baseData->arModelAssetInfo) : Prefab();
    return model ? model : GetDefaultARModelObject();
}

Prefab GetItemARModelObject(const FeedList &list, const QString &itemId, bool withLimitedData)
{
    // An unknown item must be caught here, because the form that takes a record would answer it
    // with the default model.
    const BaseData data = GetItemData(list, itemId, withLimitedData);
    return data ? GetItemARModelObject(data) : Prefab();
}

Prefab GetItemARModelObject2D(const BaseData &baseData)
{
    return baseData ? flatObjectOf(baseData->arModelAssetInfo) : Prefab();
}

Prefab GetDefaultARModelObject()
{
    return Prefab::builtIn(defaultARModel);
}

Prefab GetItemModelObjectOverwriteAssetName(FeedList &list, const QString &itemId, const QString &assetName)
{
    return GetItemModelObject(rename(list, itemId, &OZLEFeedBaseData::modelAssetInfo, assetName));
}

Prefab GetItemARModelObjectOverwriteAssetName(FeedList &list, const QString &itemId, const QString &assetName)
{
    const BaseData data = rename(list, itemId, &OZLEFeedBaseData::arModelAssetInfo, assetName);
    return data ? GetItemARModelObject(data) : Prefab();
}

int GetFeedARModelModelObjectNum(const BaseData &baseData)
{
    // A model without a FeedModel counts as a single stage. A record whose own model can't be had
    // gets the stage count of the default model, since that is what will be shown.
    return GetItemARModelObject(baseData).ask<FeedModel>(&FeedModel::GetModelObjectNum).value_or(1);
}

int GetFeedARModelModelObjectNum(const FeedList &list, const QString &itemId)
{
    const BaseData data = GetItemData(list, itemId);
    return data ? GetFeedARModelModelObjectNum(data) : 0;
}

QList<AnimationClipPtr> GetItemAnimationClips(const BaseData &baseData)
{
    QList<AnimationClipPtr> clips;
    for (const OZLEFeedAssetInfo &info : baseData.value_or(OZLEFeedBaseData()).clipsInfo) {
        // A clip that can't be had is left out, so positions in the result need not match those in
        // clipsInfo.
        if (const AnimationClipPtr clip = clipOf(info))
            clips.append(clip);
    }
    return clips;
}

QString GetMivoFeedAnimationClipName(ItemType itemType)
{
    return itemType == ItemType::Drink ? "ozle_anim_drinkWater_non_stand2_loop"
                                       : "ozle_anim_stand_to_eatDryFood_over_stand1";
}

double GetAnimationClipLength(const Animator &animator, const QString &clipName)
{
    return animator.clipLength(clipName);
}

int playCount(double seconds, double clipLength)
{
    // With a clip of 4 seconds, 10 seconds give 2.5 and so 2 plays, 14 give 3.5 and so 4, and 1
    // second gives 0.25, which is raised from 0 to 1. The upper bound keeps the conversion to int
    // in range, and a length of 0 never reaches the division.
    return clipLength > 0 ? int(std::clamp(std::nearbyint(seconds / clipLength), 1.0, 1e6)) : 1;
}

bool IsCannotLoadedModelObject(const Prefab &model)
{
    return !model;
}

bool IsCannotLoadedARModelObject(const Prefab &model)
{
    // The getter puts the default model in place of a missing one, so testing for an empty prefab
    // alone would let every item pass.
    return !model || model.name() == defaultARModel;
}

bool IsEnableUseItem(const BaseData &baseData, const AppSync::Friend::UserItem &item,
                     const MessageCardDataManager *cards)
{
    // Only message food needs a card, and without a card manager it counts as lacking one.
    const bool lacksCard =
        item.itemSubType == int(ItemSubType::MessageFood) && !(cards && cards->IsLoadedMessageCardAssetAnyone());
    // The robot's state and the card are tested first, so no icon or model is looked up when
    // either already rules the item out.
    return !app().GetCurrentRobotInfo().hospitalized && !lacksCard && !IsCannotLoadedIcon(GetItemIcon(baseData, false))
           && !IsCannotLoadedModelObject(GetItemModelObject(baseData))
           && !IsCannotLoadedARModelObject(GetItemARModelObject(baseData));
}

bool IsARModelDispByMarkerNameAndType(const QString &markerName, ItemType itemType)
{
    return markerName == (itemType == ItemType::Drink ? "ar_marker_water" : "ar_marker_fix");
}

} // namespace FeedUtility
