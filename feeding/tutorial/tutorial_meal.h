#pragma once

#include "feeding/scene/feed_state.h"
#include "shop/catalogue/feed_data_list.h"

// What stands in for the servers' answers during the meal of the friends tutorial.
namespace quor_1072_friend_SM {

AppSync::Friend::UserItem GetTutorialPurchaseGetUsersItem();
AppSync::Friend::UserItems GetTutorialPurchaseGetUsersItemList();
OZLEFeedData GetTutorialOZLEFeedData();
OZLEFeedDataList GetTutorialOZLEFeedDataList();
quorAPIResponse_PurchaseGetUsersCurrency GetTutorialPurchaseGetUsersCurrency();
FeedState::ItemInfo GetTutorialPurchasePutUsersItemInfo();
FeedState::DishRecord GetTutorialDishDataResponse(FeedState::DishState state);

} // namespace quor_1072_friend_SM
