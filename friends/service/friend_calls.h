#pragma once

#include "server/graphql/friend_requests.h"
#include "server/queue/api_controller.h"

// How every screen talks to the friend service. A caller gets a successful answer or nothing, and nothing only once the
// owner has closed the popup that says why:
//
//     if (const auto data = co_await RequestFriendQueryCoroutine(request, {.showLoadingIcon = false}))
//         use(bodyOf(data->robotFriendIds));
namespace quor_1072_friend_SM {

struct QueryOptions {
    bool showLoadingIcon = true;
    bool permit404 = false; // "Not found" is an answer without a body.
    bool ignoreError = false;
};

using ProfileCache = QHash<QString, AppSync::Friend::RobotFriendProfile>;

Task<std::optional<AppSync::Friend::Query>> RequestFriendQueryCoroutine(AnyRequest request, QueryOptions options = {});
Task<std::optional<AppSync::Friend::Mutation>> RequestFriendMutationCoroutine(AnyRequest request,
                                                                              bool showLoadingIcon = true);
// A friend of the current robot. The cache must outlive the task.
Task<std::optional<AppSync::Friend::RobotFriendProfile>> RequestFriendProfileWithCacheCoroutine(ProfileCache *cache,
                                                                                                QString cdid);

// For queries that were sent side by side, once they have ended.
std::optional<AppSync::Friend::Query> dataOf(const ApiProc &query, bool permit404 = false);
inline bool IsErrorRequestFriend(const ApiProc &query, bool permit404 = false)
{
    return !dataOf(query, permit404);
}
Task<> ErrorCheckFriendCoroutine(ApiProc query, bool permit404 = false);

// An empty one where the answer has none.
template <class Field> auto bodyOf(const std::optional<Field> &field)
{
    using Body = typename decltype(Field::body)::value_type;
    return field && field->body ? *field->body : Body();
}

// For a successful answer that lacks what can't be done without.
Task<> tellOfUselessAnswer();

// Sends one screen view, such as "FriendListPopupShow".
void reportView(const QString &name);

} // namespace quor_1072_friend_SM
