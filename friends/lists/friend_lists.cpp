/*
 * Loads the first pages of the shown and the hidden friends together and puts them on screen and
 * into the caches. A request passes two checks in turn: awaitArrival() for failures on the way,
 * then checkFriendAnswers() for refusals by the service. The lists change only after both pages
 * have passed both.
 */
#include "friends/lists/friend_lists.h"

#include "friends/service/friend_caches.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"

using namespace quor_1072_friend_SM;

Task<bool> awaitArrival(QList<ApiProc> requests)
{
    // The requests are already under way, so waiting for them in turn takes no longer than the
    // slowest one.
    for (const ApiProc &request : std::as_const(requests))
        co_await request->WaitUntilDone();
    // First in the order of the list, not in time; further failures get no dialog of their own.
    const auto failed = std::ranges::find_if_not(requests, &quorAPIProc::IsSuccess);
    if (failed != requests.end())
        co_await quorAPIController::ProcGeneralErrorDialog(*failed);
    co_return failed == requests.end();
}

Task<bool> checkFriendAnswers(QList<ApiProc> queries)
{
    for (const ApiProc &query : std::as_const(queries)) {
        if (IsErrorRequestFriend(query)) {
            co_await ErrorCheckFriendCoroutine(query);
            co_return false;
        }
    }
    co_return true;
}

Task<bool> FriendLists::RequestTwoFriendListCoroutine()
{
    const LoadingGuard loading;
    quorAPIController &api = quorAPIController::Instance();
    // Both are sent before the first wait, so they run side by side.
    const QList<ApiProc> pages{api.Request(normal->view().pageFrom(0)), api.Request(hidden->view().pageFrom(0))};
    if (!co_await awaitArrival(pages) || !co_await checkFriendAnswers(pages))
        co_return false;
    showFirstPages(*dataOf(pages.first()), *dataOf(pages.last()));
    co_return true;
}

void FriendLists::showFirstPages(const AppSync::Friend::Query &normalPage, const AppSync::Friend::Query &hiddenPage)
{
    FriendCaches &caches = FriendCaches::get();
    caches.normalFriendListCache = normal->showFirstPage(bodyOf(normalPage.robotFriends).friends);
    caches.hiddenFriendListCache = hidden->showFirstPage(bodyOf(hiddenPage.robotFriends).friends);
    // Order and near filter are taken from the normal list alone; the hidden one has a fixed view.
    caches.m_friendListOrderIdCache = normal->view().orderId;
    caches.m_friendListNearOnlyCache = normal->view().nearOnly;
}

#include "moc_friend_lists.cpp"
