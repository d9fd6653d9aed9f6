/*
 * Supplies the requests for the three kinds of robot state and runs their pollers together. Each
 * fetch() returns the result that poll() stores as pending, and Apply() hands it to write() later.
 * They differ in what a failure does to that result, so check this before sharing code between
 * them.
 */
#include "owner/robots/status_pollers.h"

#include "server/device/device_requests.h"
#include "server/graphql/patrol_requests.h"
#include "server/graphql/patrol_rules.h"
#include "server/rest/robot_requests.h"

auto PollingHospitalizedManager::fetch() -> Task<std::optional<Result>>
{
    const ApiProc request = ask(quorAPIRequest_GetRobotsHospitalizedStatus(app().cuid()));
    co_await request->WaitUntilDone();
    const auto entries = request->read<QList<RobotHospitalizedStatus>>();
    // Returning the pending result keeps news that no screen has applied yet, since poll()
    // overwrites it with whatever comes back.
    if (!entries)
        co_return pendingResult();
    Result hospitalized;
    for (const RobotHospitalizedStatus &entry : *entries)
        hospitalized[entry.cdid] = entry.hospitalized.value_or(false);
    co_return hospitalized;
}

auto PollingPatrolManager::fetch() -> Task<std::optional<Result>>
{
    Result patrolling;
    // All robots are asked before the first wait, so the requests don't queue up behind one
    // another here.
    for (const auto &[cdid, request] : askEachRobot<quorAPIRequest_AppSyncVorlithQueryListCurrentMissions>()) {
        co_await request->WaitUntilDone();
        const auto answer = request->read<AppSync::Vorlith::QueryResponse>();
        // One unreadable answer gives up the whole round. Nothing is pending then, and
        // StartPollingAndApplyImmediately falls back on the result applied last.
        if (!answer)
            co_return std::nullopt;
        patrolling[cdid] = Util::AppSyncUtility::Vorlith::IsPatrolling(*answer);
    }
    co_return patrolling;
}

auto PollingDeviceShadowStateManager::fetch() -> Task<std::optional<Result>>
{
    Result modes;
    for (const auto &[cdid, request] : askEachRobot<quorAPIRequest_DeviceShadowState>()) {
        co_await request->WaitUntilDone();
        const auto shadow = request->read<quorAPIRequest_DeviceShadowState::ResponseBody>();
        // A robot whose shadow lacks any of these parts is left out, while the others still count.
        if (shadow && shadow->state && shadow->state->custom)
            modes[cdid] = shadow->state->custom->mode;
    }
    co_return modes;
}

void StatusPollers::ApplyAndStartPollingIfNeeds()
{
    PollingHospitalizedManager::Instance().ApplyAndStartPollingIfNeeds();
    PollingPatrolManager::Instance().ApplyAndStartPollingIfNeeds();
    PollingDeviceShadowStateManager::Instance().ApplyAndStartPollingIfNeeds();
}

Task<> StatusPollers::StartPollingAndApplyImmediately()
{
    // Each poll starts only after the one before has ended and been applied, so their waiting
    // times add up.
    co_await PollingHospitalizedManager::Instance().StartPollingAndApplyImmediately();
    co_await PollingPatrolManager::Instance().StartPollingAndApplyImmediately();
    co_await PollingDeviceShadowStateManager::Instance().StartPollingAndApplyImmediately();
}

bool StatusPollers::IsAnyStartNow()
{
    return PollingHospitalizedManager::Instance().IsStartNow() || PollingPatrolManager::Instance().IsStartNow()
           || PollingDeviceShadowStateManager::Instance().IsStartNow();
}

void StatusPollers::Clear()
{
    PollingHospitalizedManager::Instance().Clear();
    PollingPatrolManager::Instance().Clear();
    PollingDeviceShadowStateManager::Instance().Clear();
}
