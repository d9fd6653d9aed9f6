#pragma once

#include "server/polling/put_and_polling.h"
#include "server/rest/robot_records.h"

// Changes some leaves of a robot's system setting: reads it afresh, writes it back with the change, and reads once a
// second until the robot has reported.
//
//     SettingChange change({.cdid = cdid,
//                           .change = [on](auto &setting) { branch(setting.cooperation).enabled = on; },
//                           .isApplied = [on](auto &setting) { return branch(setting.cooperation).enabled == on; }});
//     if (!co_await change.applyWithLoadingIcon())
//         co_await change.tellOwner();
class SettingChange {
public:
    using Reported = get_robots_systemSetting_Data_response;
    using Desired = put_robots_systemSetting_desired_Data;
    using ERROR_PHASE = Util::APIUtility::PutAndPolling::ERROR_PHASE;
    static constexpr double SETTING_APPLY_CHECK_TIMEOUT = 30;

    enum class Road {
        Queue,     // Shows nothing and counts real time. Of the failed polls, only a network error ends the wait.
        Processor, // Shows the processor's popups and counts the app's time. No failed poll ends the wait.
    };

    struct Plan {
        QString cdid;
        Road road = Road::Queue;
        std::function<void(Desired &)> change;
        // The wait goes on until a report shows this: the robot may have other things to report first. Without it, the
        // first newer report ends the wait, unless it only brings what was left to the robot earlier, and the screen
        // shows what that holds.
        std::function<bool(Desired &reported)> isApplied;
        // On the queue's road, not even a network error ends the wait.
        bool outlastsOutage = false;
    };

    explicit SettingChange(Plan plan) : m_plan(std::move(plan)) {}

    // Called again after a failure, it goes on from there: with a new read and write, or with the next poll, whose
    // time doesn't begin anew.
    Task<bool> apply();
    Task<bool> applyWithLoadingIcon();
    // Its two halves.
    Task<bool> write();
    Task<bool> confirm();
    // The first half, for a caller that has just read the setting itself.
    Task<bool> writeOver(Reported before);

    // Instead of apply(), for a change that nobody waits for. Until the robot has reported, the next writes carry it
    // too.
    Task<bool> leaveToRobot();
    // A robot's setting with what was left to it since that report.
    static Desired expected(const Reported &report);

    // The usual popup for the failure, unless the processor has shown one. Ends when it has closed.
    Task<> tellOwner() const;
    // The step that failed; POLLING when the robot didn't confirm.
    ERROR_PHASE phase() const { return m_phase; }
    // The queue's request that failed.
    const ApiProc &error() const { return m_error; }
    // The robot's latest.
    const Reported &reported() const { return m_reported; }

private:
    Task<std::optional<Reported>> read(Road road);
    Task<bool> send(Desired desired);
    bool confirms(const Reported &report);
    bool end(ERROR_PHASE phase);
    double now() const;

    Plan m_plan;
    Reported m_reported;
    std::optional<double> m_writtenAt;
    bool m_isAnswerLost = false; // Of the write, which may have worked all the same.
    ERROR_PHASE m_phase = ERROR_PHASE::SUCCESS;
    ApiProc m_error;
    bool m_ownerKnows = false;
};

// A branch of a setting, made if it is missing.
template <class Branch> Branch &branch(std::optional<Branch> &place)
{
    return place ? *place : place.emplace();
}
