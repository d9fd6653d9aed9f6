#pragma once

#include "engine/tasks/task.h"
#include "server/queue/errors_told_once.h"
#include "server/rest/robot_records.h"

// A robot's system status. A request that fails other than with 404 shows the error popup, and goes on once that
// has been closed. One cause is told of once, however many requests it spoils.
namespace Util::Utility {

struct StatusRead {
    qint64 statusCode = 0;
    get_robots_systemStatus_Data_response status; // Empty unless the read succeeded.
    bool succeeded = false;
    bool isTimeout = false;
};

// Failed: not every question got through, and the owner has been told why. TimeOut: the robot didn't report.
enum class ePollingResult { Success, Failed, TimeOut };

struct LatestStatus : StatusRead {
    ePollingResult result = ePollingResult::TimeOut;
};

Task<StatusRead> RequestGetSystemStatus(QString cdid);
// Asks the robot to report its status again.
Task<bool> RequestSystemStatusUpdate(QString cdid);
// Asks for a report and watches the status's time stamp for about five seconds, unless the server hangs. Who asks again
// and again hands on the same `errors`, which a report makes forget.
Task<LatestStatus> GetLatestSystemStatus(QString cdid, ErrorsToldOnce errors = ErrorsToldOnce::begin());
Task<ePollingResult> CheckRobotConnetingNetworkWithSystemStatus(QString cdid,
                                                                ErrorsToldOnce errors = ErrorsToldOnce::begin());

} // namespace Util::Utility
