#pragma once

#include "engine/tasks/task.h"
#include "server/rest/robot_records.h"

// A robot's system status. A request that fails other than with 404 shows the error popup, and goes on once that
// has been closed.
namespace Util::Utility {

struct StatusRead {
    qint64 statusCode = 0;
    get_robots_systemStatus_Data_response status; // Empty unless the read succeeded.
    bool succeeded = false;
};

enum class ePollingResult { Success, Failed, TimeOut };

struct LatestStatus : StatusRead {
    ePollingResult result = ePollingResult::TimeOut;
};

struct RobotConnection {
    bool connected = false;
    get_robots_systemStatus_Data_response status;
};

Task<StatusRead> RequestGetSystemStatus(QString cdid);
// Asks the robot to report its status again.
Task<bool> RequestSystemStatusUpdate(QString cdid);
// Asks for a report and watches the status's time stamp for about five seconds.
Task<LatestStatus> GetLatestSystemStatus(QString cdid);
Task<RobotConnection> CheckRobotConnetingNetworkWithSystemStatus(QString cdid);

} // namespace Util::Utility
