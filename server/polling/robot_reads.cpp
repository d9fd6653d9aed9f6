#include "server/polling/robot_reads.h"

#include "server/device/device_messages.h"
#include "server/graphql/friend_requests.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"

namespace Util::APIUtility {

using namespace PutAndPolling;

Task<Outcome> PollingSystemStatus(const QString &cdid, double timeoutSec)
{
    return Request(timeoutSec, writing(quorAPIRequest_DevicesMessageInfoOutdated(cdid)),
                   reading<get_robots_systemStatus_Data_response>(quorAPIRequest_GetRobotsSystemStatus(cdid)));
}

put_robots_systemSetting_desired_Data
ConvertToPutData_SystemSetting(const get_robots_systemSetting_Data_response &getData)
{
    return put_robots_systemSetting_desired_Data::FromGetData(getData.systemSetting);
}

QByteArray GetPutSystemSettingJsonText(const put_robots_systemSetting_desired_Data &putData)
{
    return ShrinkJson::ToJson(putData);
}

Task<std::optional<QList<AppSync::Friend::UserRobot>>> GetUserRobotsWithSystemStatusSafety(QString cuid)
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncFriendQueryUserRobots(cuid));
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    const auto field = answer && answer->isAccepted() ? answer->data->userRobots : std::nullopt;
    if (!field || !field->response || field->response->result != "SUCCESS")
        co_return std::nullopt;

    auto robots = field->body.value_or(QList<AppSync::Friend::UserRobot>());
    for (auto &robot : robots) {
        if (!robot.systemStatus)
            robot.systemStatus.emplace();
    }
    co_return robots;
}

} // namespace Util::APIUtility
