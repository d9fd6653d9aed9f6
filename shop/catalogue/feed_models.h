#pragma once

#include "engine/animation/animation_clip.h"
#include "engine3d/templates/prefab.h"
#include "server/graphql/friend_records.h"
#include "server/shop/purchase_feed_define.h"
#include "shop/catalogue/feed_icons.h"

class Animator;
class MessageCardDataManager;

// The models and motions of food. Only packages that are loaded count; the forms that take a list give nothing for an
// item that it lacks.
namespace FeedUtility {

Prefab GetItemModelObject(const BaseData &baseData);
Prefab GetItemModelObject(const FeedList &list, const QString &itemId, bool withLimitedData = false);
Prefab GetItemModelObject2D(const BaseData &baseData);
// A default model stands in for one that can't be had.
Prefab GetItemARModelObject(const BaseData &baseData);
Prefab GetItemARModelObject(const FeedList &list, const QString &itemId, bool withLimitedData = false);
Prefab GetItemARModelObject2D(const BaseData &baseData);
Prefab GetDefaultARModelObject();
// The new name stays in the list.
Prefab GetItemModelObjectOverwriteAssetName(FeedList &list, const QString &itemId, const QString &assetName);
Prefab GetItemARModelObjectOverwriteAssetName(FeedList &list, const QString &itemId, const QString &assetName);
// In how many stages it is eaten.
int GetFeedARModelModelObjectNum(const BaseData &baseData);
int GetFeedARModelModelObjectNum(const FeedList &list, const QString &itemId);

QList<AnimationClipPtr> GetItemAnimationClips(const BaseData &baseData);
QString GetMivoFeedAnimationClipName(PurchaseFeedDefine::ItemType itemType);
double GetAnimationClipLength(const Animator &animator, const QString &clipName);
// How often a clip is played to fill the time: rounded half to even, and at least once.
int playCount(double seconds, double clipLength);

bool IsCannotLoadedModelObject(const Prefab &model);
bool IsCannotLoadedARModelObject(const Prefab &model);
// The robot is at home, and all that shows the item is on the phone.
bool IsEnableUseItem(const BaseData &baseData, const AppSync::Friend::UserItem &item,
                     const MessageCardDataManager *cards);
bool IsARModelDispByMarkerNameAndType(const QString &markerName, PurchaseFeedDefine::ItemType itemType);

} // namespace FeedUtility
