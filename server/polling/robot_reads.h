#pragma once

#include "server/graphql/friend_records.h"
#include "server/polling/put_and_polling.h"
#include "server/rest/robot_records.h"

// What several screens ask about a robot.
namespace Util::APIUtility {

// Asks the robot to report its status and waits for that. The reads give a get_robots_systemStatus_Data_response.
Task<PutAndPolling::Outcome> PollingSystemStatus(const QString &cdid, double timeoutSec);
// The connection check: SUCCESS when the robot has reported within 30 seconds. A failed request shows its popup, and so
// does a silent robot if asked to; the task ends when that has closed.
Task<PutAndPolling::ERROR_PHASE> DeviceShadow(QString cdid, bool isMivoOfflineErrorDialogAutoDisp);

// Through the legacy processor, which shows its own popups. Nothing after a failure.
Task<std::optional<get_robots_systemSetting_Data_response>> GetSystemSetting(QString cdid);
// The tag of the language that the robot understands; the region's when the robot can't say.
Task<QString> StartCheckingRobotLanguage(QString cdid);
// So that a screen changes one item and writes the others back as they were read.
put_robots_systemSetting_desired_Data
ConvertToPutData_SystemSetting(const get_robots_systemSetting_Data_response &getData);
QByteArray GetPutSystemSettingJsonText(const put_robots_systemSetting_desired_Data &putData);

// Each entry has a system status, if only an empty one. Nothing after a failure, for which no popup is shown.
Task<std::optional<QList<AppSync::Friend::UserRobot>>> GetUserRobotsWithSystemStatusSafety(QString cuid);

} // namespace Util::APIUtility
