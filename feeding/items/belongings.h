#pragma once

#include "engine/scene/component.h"
#include "friends/service/eat_with_friend.h"
#include "server/shop/shop_answers.h"

// A screen's copy of what the owner has, and the one way in which food goes from there into the dish.
// Whatever changes the belongings drops the copy, so that the next reader fetches it anew.
class Belongings : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Item = AppSync::Friend::UserItem;
    using ItemInfo = quorAPIResponse_PurchasePutUsersItemId::ItemInfo;

    struct Fetch {
        bool isUseCache = true;
        bool isShowLoadingIcon = false;
    };

    // What goes with a use. Food that is poured has none of it.
    struct Serving {
        bool forFriend = false;
        std::optional<AppSync::Friend::UseUserItemOption> itemOpt;
        QString feedOpt;
    };

    // Whether the items are held afterwards. If not, the owner has been told why.
    Task<bool> UpdateUserItemCoroutine(Fetch how);
    void ClearUserItemListResponse() { UserItemListResponse.reset(); }
    bool isUpdatingUserItemList() const { return m_fetch.isRunning(); }
    // Stays true once an answer has shown anything.
    bool isFoodItemOwn() const { return m_isFoodItemOwn; }
    std::optional<Item> find(const QString &itemId) const;

    // Uses the item and tells the robot. None when that failed, of which the owner has heard. When the answer got lost,
    // only the dish knows whether the food is there; the info is then empty.
    Task<std::optional<ItemInfo>> putIntoDish(Item item, Serving serving, std::function<Task<bool>()> isInDish);
    // Tells it that there is food in its dish.
    static void callRobot();

    std::optional<AppSync::Friend::UserItems> UserItemListResponse;
    // The items come with this friend's likings.
    std::optional<EatWithFriendSettingInfo> EatWithFriendSettingForUseItem;
    const AppSync::Friend::RobotFriendProfile *invitedFriend() const;

private:
    Task<> fetch(bool isShowLoadingIcon);
    QString invitedCdid() const { return invitedFriend() ? invitedFriend()->cdid : QString(); }

    TaskHandle m_fetch;
    QString m_fetchedWithCdid;
    bool m_isFoodItemOwn = false;
};
