/*
 * Loads the list of time zones and one robot's settings, and works out the robot's offset from
 * UTC. RequestAndSetup() resets the outcome and starts setUp(), which leaves through endSetUp() on
 * each path. Screens watch IsProcessing() and then ask for the outcome.
 */
#include "owner/robots/robot_timezone_manager.h"

#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/static/static_files.h"

Task<RobotTimezoneManager::TimezoneFile> RobotTimezoneManager::RequestCoroutine()
{
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(TimezoneJsonProxy);
    co_return TimezoneFile{file.read<static_timezone_Data>(), file.proc};
}

void RobotTimezoneManager::RequestAndSetup(const QString &cdid)
{
    // Set before the coroutine runs, so a caller sees the set-up as under way as soon as this
    // returns.
    m_isProcessing = true;
    m_isLastSuccess = false;
    m_lastErrorApiProc = nullptr;
    run(setUp(cdid));
}

float RobotTimezoneManager::GetTimezoneOffsetFromUTC(const QString &cdid) const
{
    using namespace RobotTimezoneUtil;
    // An unknown robot gives an empty model number, and a robot without stored settings gets
    // default ones.
    const QString modelNumber = app().FindRobotInfo(cdid).value_or(RobotInfo()).modelNumber;
    const AvailableTimezone zone = GetAvailableTimezone(modelNumber, m_systemSettingDict.value(cdid), m_response);
    return float(ParseTimezoneOffsetFromUTC(zone.timezoneOffsetFromUTC).value_or(0));
}

Task<> RobotTimezoneManager::setUp(QString cdid)
{
    // Sent before the file is awaited, so the two reads overlap.
    const ApiProc settingsRead = quorAPIController::Instance().Request(quorAPIRequest_GetRobotsSystemSetting(cdid));
    const TimezoneFile file = co_await RequestCoroutine();
    if (!file.data)
        co_return endSetUp(false, file.proc);

    co_await settingsRead->WaitUntilDone();
    const auto settings = settingsRead->read<get_robots_systemSetting_Data_response>();
    if (!settings)
        co_return endSetUp(false, settingsRead);

    // Stored only now that both reads have succeeded, so the list and the settings change
    // together.
    m_response = *file.data;
    m_systemSettingDict[cdid] = *settings;
    endSetUp(true, nullptr);
}

void RobotTimezoneManager::endSetUp(bool success, const ApiProc &failed)
{
    m_isProcessing = false;
    m_isLastSuccess = success;
    m_lastErrorApiProc = failed;
}
