// The operations of GlobalParams that ask the server.

#include "core/state/global_params.h"
#include "engine/support/log.h"
#include "owner/robots/dance_progress.h"
#include "owner/robots/status_requests.h"
#include "server/graphql/public_friend_queries.h"
#include "server/queue/api_controller.h"

Task<> GlobalParams::AddRobotInfo(QString cdid, QString name, QString gender, QString birthDay,
                                  std::optional<bool> userSetupCompleted, QString modelNumber, QString bodyColor,
                                  QString firmwareVersion)
{
    const bool added = RegisterRobot({.cdid = cdid,
                                      .name = name,
                                      .userSetupCompleted = userSetupCompleted.value_or(false),
                                      .gender = gender,
                                      .birthDay = birthDay,
                                      .modelNumber = modelNumber,
                                      .bodyColor = bodyColor,
                                      .firmwareVersion = firmwareVersion});
    if (added && !DanceProgress::LoadFriendDanceProgressLatestUpdatedAt(cdid))
        co_await RequestQueryRobotAbilityContentProgress(cdid);
}

// Notes what the robot can dance already, or the friends screen would announce all of it as new.
Task<> GlobalParams::RequestQueryRobotAbilityContentProgress(QString cdid)
{
    using namespace DanceProgress;
    using namespace Util::APIUtility::AppSyncWrapper;
    using Util::DateUtility::DateTimeToRobotFriendUnreadIds;

    const ApiProc proc =
        co_await sendWithLoadingIcon(new_quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(cdid, sinceEver));

    Progress events;
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    if (answer && answer->isAccepted() && answer->data->robotAbilityContentProgress)
        events = answer->data->robotAbilityContentProgress->body.value_or(Progress());
    const QString now = DateTimeToRobotFriendUnreadIds(world().clock().utc());
    SaveFriendDanceProgressUpdatedAt(cdid, SearchLatestUpdatedAt(events).value_or(now), events);
}

Task<std::optional<bool>> GlobalParams::GetInitialStateCdid()
{
    using enum Util::Utility::ePollingResult;
    initial_state_cdid = "";
    bool areAllAsked = true;
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    for (const RobotInfo &robot : RobotInfoList()) {
        if (!robot.CanStartSetup())
            continue;
        if (initial_state_cdid.isEmpty())
            initial_state_cdid = robot.cdid;
        const auto result = co_await Util::Utility::CheckRobotConnetingNetworkWithSystemStatus(robot.cdid, errors);
        if (result == Success) {
            initial_state_cdid = robot.cdid;
            Log::debug("設定中のinitial_state_cdidは" + initial_state_cdid + "で電源はON");
            co_return true;
        }
        areAllAsked = areAllAsked && result == TimeOut;
    }
    if (!areAllAsked)
        co_return std::nullopt;
    Log::debug("設定中のinitial_state_cdidは" + initial_state_cdid + "で電源はOFF");
    co_return false;
}
