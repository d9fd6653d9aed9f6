/*
 * Sends queries and mutations to the friend service and turns each reply into a value or nothing.
 * A reply is judged by IsFriendOperationSuccess(), for queries through dataOf(), and a failed one
 * goes to explain(), which is awaited before the caller gets its nullopt. Queries that were sent
 * elsewhere side by side enter later, with their own ApiProc, through dataOf() and
 * ErrorCheckFriendCoroutine().
 */
#include "friends/service/friend_calls.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "server/graphql/friend_errors.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "ui/loading/loading_icon.h"

using namespace AppSync::Friend;
using namespace Util::APIUtility;

namespace quor_1072_friend_SM {
namespace {

template <class Response> Task<> explain(ApiProc failed)
{
    // An answer that can't be read as Response is explained as an empty Response.
    if (failed->isAnswered())
        co_await ShowFriendOperationError(failed->read<Response>().value_or(Response()));
    else
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
}

} // namespace

Task<std::optional<Query>> RequestFriendQueryCoroutine(AnyRequest request, QueryOptions options)
{
    const ApiProc proc = co_await (options.showLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    const auto data = dataOf(proc, options.permit404);
    // With ignoreError the nullopt is the caller's sole sign of a failure.
    if (!data && !options.ignoreError)
        co_await explain<QueryResponse>(proc);
    co_return data;
}

Task<std::optional<Mutation>> RequestFriendMutationCoroutine(AnyRequest request, bool showLoadingIcon)
{
    const ApiProc proc = co_await (showLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    // A success without data also returns nullopt, but from here, so no popup is shown for it.
    if (const auto answer = proc->read<MutationResponse>(); answer && IsFriendOperationSuccess(*answer))
        co_return answer->data;
    co_await explain<MutationResponse>(proc);
    co_return std::nullopt;
}

Task<std::optional<RobotFriendProfile>> RequestFriendProfileWithCacheCoroutine(ProfileCache *cache, QString cdid)
{
    if (cache->contains(cdid))
        co_return cache->value(cdid);
    const auto data =
        co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(app().cdid(), cdid));
    if (!data)
        co_return std::nullopt;
    const RobotFriendProfile profile = bodyOf(data->robotFriendProfile);
    // bodyOf() turns a missing body into an empty profile. Stored, that blank would answer later
    // calls for this robot without asking again.
    if (profile.cdid.isEmpty()) {
        co_await tellOfUselessAnswer();
        co_return std::nullopt;
    }
    co_return *cache->insert(cdid, profile);
}

std::optional<Query> dataOf(const ApiProc &query, bool permit404)
{
    const auto answer = query->read<QueryResponse>();
    return answer && IsFriendOperationSuccess(*answer, permit404) ? answer->data : std::nullopt;
}

Task<> ErrorCheckFriendCoroutine(ApiProc query, bool permit404)
{
    if (IsErrorRequestFriend(query, permit404))
        co_await explain<QueryResponse>(query);
}

Task<> tellOfUselessAnswer()
{
    co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eTimeoutServer);
}

void reportView(const QString &name)
{
    ActionLogController::Instance().SendAction_FriendTransition({name});
}

} // namespace quor_1072_friend_SM
