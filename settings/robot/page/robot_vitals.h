#pragma once

#include "engine/scene/component.h"
#include "server/queue/errors_told_once.h"
#include "server/rest/robot_records.h"

// A robot's network and battery. It reports them only now and then, so nothing is believed that it wasn't asked for.
class RobotVitals : public Component {
    Q_OBJECT
    QML_ELEMENT
    // Until the robot has answered, or the time is up.
    VIEW_STATE(bool, isAcquiring, true)
    VIEW_STATE(bool, isWifiOn, false)
    VIEW_STATE(bool, isLteOn, false)
    // Off, the level is only the last one known, and 0 before any was.
    VIEW_STATE(bool, isBatteryOn, false)
    VIEW_STATE(int, batteryLevel, 0)

public:
    enum eBatteryLevel { Empty = 1, AlmostEmpty, AlmostFull, Full };

    static constexpr double CONST_CHECK_LATEST_SYSTEM_STATUS_TIME_OUT = 30;
    static constexpr double CONST_UPDATE_STATUS_INTERVAL = 60;

    static eBatteryLevel GetBatteryLevel(int percent);
    // Asks now, and again every minute.
    void watch(const QString &cdid, const ErrorsToldOnce &errors);

private:
    using Report = std::optional<get_robots_systemStatus_Data_response>;

    Task<> UpdateStatusCoroutine(ErrorsToldOnce errors);
    Task<Report> askForFirstReport();
    Task<bool> PollingCheckSystemStatusCoroutine(double oldUpdatedAt);
    Task<Report> ReqSystemStatusCoroutine();
    Task<> DispConnectingStatus();
    void show(const Report &report);

    QString m_cdid;
};
