#pragma once

#include "server/queue/api_proc.h"
#include "server/shop/feed_menu_type.h"
#include "server/shop/shop_answers.h"

// The owner's gift box, as the home screen and the news reach it. It is opened on the feeding screen.
namespace PresentBox {

using Presents = std::optional<quorAPIResponse_PurchaseGetUsersPresents>;

constexpr double PRESENT_DISTRIBUTIONS_TIMEOUT_SEC = 20;

bool IsFeedEnable();
void GotoFeedSceneByReserveInitOpenMenu(MenuType menuType);

// Has the shop put what is due into the box, under the loading icon. Shows no popup.
Task<bool> UserPresentDistributionsCoroutine();

// Asks for the box; reads the answer, or shows why there is none; and both in one.
Task<ApiProc> SetupUserPresentsCoroutine(bool isShowLoadingIcon);
Task<Presents> GetUserPresentsWithErrorCoroutine(ApiProc request);
Task<Presents> UpdateUserPresentCoroutineCore(bool isShowLoadingIcon);

} // namespace PresentBox
