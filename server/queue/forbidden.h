#pragma once

#include "server/queue/api_proc.h"

// A 403 is a refusal, unless it only says that the robot is out on patrol.
namespace Util::APIUtility {

// Null for a text that is no such answer.
inline QString GetForbiddenErrorCode(const QString &text)
{
    return Json::read<forbidden_error_response>(text).value_or(forbidden_error_response()).errorCode;
}

inline QString GetForbiddenErrorCode(const IquorAPI &api)
{
    return GetForbiddenErrorCode(api.GetResponseRaw());
}

inline QString GetForbiddenErrorCode(const ApiProc &proc)
{
    return GetForbiddenErrorCode(proc->IAPI());
}

inline bool IsForbiddenWithoutPatrolling(qint64 status, const QString &errorCode)
{
    return status == 403 && errorCode != quorAPIConst::FORBIDDEN_ERROR_CODE_PATROLLING;
}

inline bool IsForbiddenWithoutPatrolling(const IquorAPI &api)
{
    return api.GetResponseCode() == 403 && !api.isRefusedForPatrol();
}

inline bool IsForbiddenWithoutPatrolling(const ApiProc &proc)
{
    return IsForbiddenWithoutPatrolling(proc->IAPI());
}

} // namespace Util::APIUtility
