#pragma once

#include "friends/service/eat_with_friend.h"
#include "server/graphql/dish_records.h"
#include "server/queue/errors_told_once.h"
#include "server/shop/purchase_feed_define.h"
#include "server/shop/shop_answers.h"
#include "shop/catalogue/feed_icons.h"

#include <QDateTime>

// What the feeding screen knows about the dish and the meal in it. All its parts work on this.
class FeedState {
public:
    enum class ModeState { Init, Preparing, Active };
    // Named as the dish service does, and numbered otherwise.
    enum class DishState { UNKNOWN, VACANT, OCCUPIED, TARGETED, LICKED };
    enum class ARModeType { None, Normal, Simple };
    using MenuType = ::MenuType;
    using EatWithFriendSettingInfo = ::EatWithFriendSettingInfo;
    using DishRecord = AppSync::Norvale::DishDataResponse;
    using ItemInfo = quorAPIResponse_PurchasePutUsersItemId::ItemInfo;
    using Together = AppSync::Friend::UseUserItemTogether;

    static constexpr int DISH_NUM = 0;
    static constexpr double AR_EATING_FEED_DEFAULT_SEC = 15;
    static constexpr double AR_EATING_SNACK_DEFAULT_SEC = 5;

    ModeState modeState = ModeState::Init;
    ARModeType arModeType = ARModeType::None;
    bool isFriendTutorial = false;
    QDateTime startDateTime;

    std::optional<DishRecord> dishDataResponse; // The last that was accepted.
    DishState preDishState = DishState::UNKNOWN;
    DishState nowDishState = DishState::UNKNOWN;
    QString putItemId;
    // The variant that each item shows, where it has any.
    QHash<QString, OZLEFeedBaseData> dictSelectedFeedBaseData;
    int cakeRandomSeed = 0;
    // From "Give" to the stamps, an outage is told once.
    ErrorsToldOnce mealErrors = ErrorsToldOnce::begin();
    QString purchaseIdForEatEndWithNearFriend;

    // How the food in the dish was given.
    const std::optional<ItemInfo> &putItemInfo() const { return m_putItemInfo; }
    void setPutItem(const QString &itemId, const ItemInfo &info);
    void clearPutItem();
    // Who eats along.
    const std::optional<Together> &TogetherInfo() const { return m_togetherInfo; }
    void setTogetherInfo(const std::optional<Together> &together) { m_togetherInfo = together; }
    void ClearTogetherInfo() { m_togetherInfo.reset(); }
    // The owner's own robot may be among the targets, and is no friend.
    static QList<AppSync::Friend::UseUserItemTarget> friendsIn(const std::optional<Together> &together);
    std::optional<AppSync::Friend::UseUserItemTarget> GetTargetInfoFromTogetherInfo() const;

    static DishState stateOf(const DishRecord &record);
    static bool hasFood(DishState state) { return state != DishState::UNKNOWN && state != DishState::VACANT; }
    static PurchaseFeedDefine::EatType GetEatType(const DishRecord &record);
    bool IsEnableApplyDishData() const { return modeState == ModeState::Active; }
    bool IsCanPutFeed() const { return dishDataResponse && dishDataResponse->canPutFeed; }
    bool IsCancelFeedButtonEnable() const;
    bool IsFeedTogether() const;
    bool IsARModeActive() const { return arModeType != ARModeType::None; }
    PurchaseFeedDefine::ItemType GetPutItemType() const;
    bool isDrink() const { return GetPutItemType() == PurchaseFeedDefine::ItemType::Drink; }
    // Empty for a meal without a card.
    QString givenCardId() const;
    double GetAREatingSec(const DishRecord &record) const;

private:
    std::optional<ItemInfo> m_putItemInfo;
    std::optional<Together> m_togetherInfo;
};
