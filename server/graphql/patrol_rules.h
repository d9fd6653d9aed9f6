/*
 * Tells from an answer already received whether a patrol is among the robot's current missions.
 */
#pragma once

#include "server/graphql/patrol_requests.h"

namespace Util::AppSyncUtility::Vorlith {

// Of an answer to listCurrentMissions.
inline bool IsPatrolling(const AppSync::Vorlith::QueryResponse &answer)
{
    // Refused answers and missing lists count as not patrolling. isAccepted() has to come first,
    // because data is dereferenced right after it.
    if (!answer.isAccepted() || !answer.data->listCurrentMissions)
        return false;
    const auto &missions = *answer.data->listCurrentMissions;
    // One match is enough, and an empty list gives false.
    return std::any_of(missions.begin(), missions.end(), [](const auto &mission) { return mission.type == "patrol"; });
}

} // namespace Util::AppSyncUtility::Vorlith
