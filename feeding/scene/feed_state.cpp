/*
 * Answers the screen's questions about the dish from the last accepted record and from what is
 * known of how the food was given. Either may be missing, so the getters fall back to plain values
 * such as Alone, Unknown or an empty id. setPutItem and clearPutItem keep the item's id and its
 * info in step.
 */
#include "feeding/scene/feed_state.h"

#include "core/state/global_params.h"
#include "shop/catalogue/feed_options.h"

using namespace PurchaseFeedDefine;

void FeedState::setPutItem(const QString &itemId, const ItemInfo &info)
{
    putItemId = itemId;
    m_putItemInfo = info;
    // News of a cake that is in the dish already leaves its figures as they are.
    if (!hasFood(nowDishState))
        cakeRandomSeed = 0;
    // clearPutItem leaves this id alone, so it outlives the item's info.
    purchaseIdForEatEndWithNearFriend = info.purchaseId;
}

void FeedState::clearPutItem()
{
    putItemId.clear();
    m_putItemInfo.reset();
    cakeRandomSeed = 0;
}

QList<AppSync::Friend::UseUserItemTarget> FeedState::friendsIn(const std::optional<Together> &together)
{
    auto targets = together.value_or(Together()).targets;
    targets.removeIf([own = app().cdid()](const auto &target) { return target.cdid == own; });
    return targets;
}

std::optional<AppSync::Friend::UseUserItemTarget> FeedState::GetTargetInfoFromTogetherInfo() const
{
    const auto friends = friendsIn(m_togetherInfo);
    return friends.isEmpty() ? std::nullopt : std::optional(friends.first());
}

FeedState::DishState FeedState::stateOf(const DishRecord &record)
{
    return enumFromName<DishState>(record.status).value_or(DishState::UNKNOWN);
}

EatType FeedState::GetEatType(const DishRecord &record)
{
    // Options that can't be read count as a meal eaten alone.
    const auto options = FeedUtility::DishDataResponseFeedOpt::read(record.feedOpt);
    return options ? options->eatType : EatType::Alone;
}

bool FeedState::IsCancelFeedButtonEnable() const
{
    return dishDataResponse && dishDataResponse->canCancelFeed && !IsARModeActive();
}

bool FeedState::IsFeedTogether() const
{
    const EatType type = dishDataResponse ? GetEatType(*dishDataResponse) : EatType::Alone;
    return type == EatType::TogetherInviting || type == EatType::TogetherInvited;
}

ItemType FeedState::GetPutItemType() const
{
    // The type noted when the food was given goes before that of the dish record.
    if (m_putItemInfo && m_putItemInfo->itemType)
        return ItemType(*m_putItemInfo->itemType);
    return dishDataResponse ? ItemType(dishDataResponse->itemType) : ItemType::Unknown;
}

QString FeedState::givenCardId() const
{
    return m_putItemInfo && m_putItemInfo->itemOpt ? m_putItemInfo->itemOpt->userGivenMessageId : QString();
}

double FeedState::GetAREatingSec(const DishRecord &record) const
{
    // A negative time means that the record gives none: -1 becomes 15 for a meal and 5 for
    // anything else, also when no item info is there. Zero is taken as it stands.
    if (record.secArEating >= 0)
        return record.secArEating;
    const bool isMeal = m_putItemInfo && m_putItemInfo->itemType == int(ItemType::Feed);
    return isMeal ? AR_EATING_FEED_DEFAULT_SEC : AR_EATING_SNACK_DEFAULT_SEC;
}
