/*
 * Has the shop hand out presents, fetches the gift box of the current user, and opens the feeding
 * screen on a chosen menu. Fetching is split into sending and reading, and
 * UpdateUserPresentCoroutineCore() joins the two.
 */
#include "server/shop/present_box.h"

#include "core/state/global_params.h"
#include "engine/support/log.h"
#include "server/queue/api_controller.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"

namespace PresentBox {

bool IsFeedEnable()
{
    return app().GetCurrentRobotInfo().IsRobotSetupCompleted();
}

void GotoFeedSceneByReserveInitOpenMenu(MenuType menuType)
{
    // Set before the change of scene, so that the menu is already chosen when the screen starts.
    app().reservedInitOpenFeedModeMenuType = int(menuType);
    Util::Utility::GoToScene(Screens::Feeding);
}

Task<bool> UserPresentDistributionsCoroutine()
{
    // Lives as long as the coroutine, so it also covers the wait after a failure.
    const LoadingGuard loading;
    const ApiProc proc = co_await send(quorAPIRequest_PurchasePostUsersDistributions(app().cuid()));
    if (const auto answer = proc->read<quorAPIResponse_PurchasePostUsersDistributions>(); answer && answer->IsSuccess())
        co_return true;
    // The shop may still be at it, and gets the time to finish.
    Log::debug("[quor_1004_home_SceneManager] UserPresentDistributionsCoroutine is not complete yet. Check retry.");
    // A false thus comes 20 seconds after the failed answer, and the caller needs no delay of its
    // own before asking again.
    co_await seconds(PRESENT_DISTRIBUTIONS_TIMEOUT_SEC);
    co_return false;
}

Task<ApiProc> SetupUserPresentsCoroutine(bool isShowLoadingIcon)
{
    const quorAPIRequest_PurchaseGetUsersPresents request(app().cuid());
    return isShowLoadingIcon ? sendWithLoadingIcon(request) : send(request);
}

Task<Presents> GetUserPresentsWithErrorCoroutine(ApiProc request)
{
    return Shop::readOrExplain<Presents::value_type>(request);
}

Task<Presents> UpdateUserPresentCoroutineCore(bool isShowLoadingIcon)
{
    co_return co_await GetUserPresentsWithErrorCoroutine(co_await SetupUserPresentsCoroutine(isShowLoadingIcon));
}

} // namespace PresentBox
