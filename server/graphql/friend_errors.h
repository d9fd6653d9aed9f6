#pragma once

#include "engine/tasks/task.h"
#include "server/graphql/friend_records.h"

// The friend service reports a failure in the result record of the operation, inside an answer with status 200.
namespace Util::APIUtility {

using FriendError = std::optional<AppSync::Friend::OperationResponse>;

// The first operation that failed. None for an answer that has no data or has errors of its own, which is no success
// either. With `permit404`, "not found" counts as an empty answer.
FriendError GetErrorFriendOperation(const AppSync::Friend::QueryResponse &res, bool permit404 = false);
FriendError GetErrorFriendOperation(const AppSync::Friend::MutationResponse &res);
bool IsFriendOperationSuccess(const AppSync::Friend::QueryResponse &res, bool permit404 = false);
bool IsFriendOperationSuccess(const AppSync::Friend::MutationResponse &res);

// Shows the popup and ends when it has closed.
Task<> ShowFriendOperationError(const AppSync::Friend::QueryResponse &res, const QString &targetMivoName = {});
Task<> ShowFriendOperationError(const AppSync::Friend::MutationResponse &res, const QString &targetMivoName = {});
Task<> ShowFriendOperationError(FriendError error, QString targetMivoName = {});

} // namespace Util::APIUtility
