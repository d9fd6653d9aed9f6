#pragma once

#include "engine/scene/world.h"
#include "owner/robots/robot_timezone_util.h"
#include "server/queue/api_proc.h"

// Fetches the list of time zones with a robot's settings and keeps both, so that screens can show the robot's own time.
class RobotTimezoneManager : public Service<RobotTimezoneManager> {
public:
    struct TimezoneFile {
        std::optional<static_timezone_Data> data;
        ApiProc proc; // None when the cached copy was fresh.
    };

    static constexpr auto TimezoneJsonProxy = "static/texts/availableTimezone/json/items/v2/timezones.json";

    static bool HasInstance() { return existing(); }
    static Task<TimezoneFile> RequestCoroutine();

    // A set-up that fails leaves what the last good one brought.
    void RequestAndSetup(const QString &cdid);
    bool IsProcessing() const { return m_isProcessing; }
    bool IsLastSuccess() const { return m_isLastSuccess; }
    ApiProc LastErrorApiProc() const { return m_lastErrorApiProc; }

    // In whole hours; 0 when unknown.
    float GetTimezoneOffsetFromUTC(const QString &cdid) const;

private:
    Task<> setUp(QString cdid);
    void endSetUp(bool success, const ApiProc &failed);

    static_timezone_Data m_response;
    QHash<QString, get_robots_systemSetting_Data_response> m_systemSettingDict;
    bool m_isProcessing = false;
    bool m_isLastSuccess = false;
    ApiProc m_lastErrorApiProc;
};
