/*
 * Checks the time rules that the opening of events rests on: the span of a birthday, the record of
 * birthdays already forced, the latest access time and the timer's order. The tests set the robot
 * and the clock through the fixture, and two of them also compare the exact text kept in the
 * preferences.
 */
#include "core/prefs/player_pref_manager.h"
#include "core/time/limited_time_event_utility.h"
#include "playroom/broker/event_broker.h"
#include "playroom/broker/event_timer.h"
#include "robot3d/testing/robot_fixture.h"

using namespace LimitedTimeEvent::LimitedTimeEventUtility;
using namespace quor_06_play;
using EventTime = RobotTest;

// The span may cross the new year without changing the age: born on 31 December 2022, the robot is
// 3 from 31 December 2025 to 2 January 2026, and has no birthday on the days around that. A robot
// without a valid birth date has none either.
TEST_F(EventTime, ABirthdayLastsThreeDaysAtOneAge)
{
    const std::tuple<QDate, QDate, std::optional<int>> cases[]{
        {{2022, 12, 31}, {2025, 12, 30}, {}}, {{2022, 12, 31}, {2025, 12, 31}, 3}, {{2022, 12, 31}, {2026, 1, 2}, 3},
        {{2022, 12, 31}, {2026, 1, 3}, {}},   {{2024, 2, 29}, {2025, 3, 2}, 1},    {{}, {2026, 1, 1}, {}},
    };
    for (const auto &[born, today, age] : cases) {
        selectRobot({.birthDay = QDateTime(born, QTime(12, 0)).toUTC().toString(Qt::ISODate)});
        clock.setUtc(QDateTime(today, QTime(12, 0)));
        EXPECT_EQ(IsMivoBirthday(), age) << today.toString();
    }
}

// The record must outlast a restart. It matches only when robot, screen and age all agree, so
// changing one of the three forces the birthday again.
TEST_F(EventTime, ABirthdayIsForcedOnceForEachRobotScreenAndAge)
{
    SaveMivoBirthdayForce("a", "1004", 3);
    restartApp();
    EXPECT_EQ(PlayerPref_Manager::GetString("ForceBirthdayScenesAge"),
              R"({"data":[{"cdid":"a","sceneId":"1004","age":3}]})");
    EXPECT_FALSE(IsMivoBirthdayForce("a", "1004", 3));
    EXPECT_TRUE(IsMivoBirthdayForce("b", "1004", 3) && IsMivoBirthdayForce("a", "1006", 3)
                && IsMivoBirthdayForce("a", "1004", 4));
}

// A clock three days back still yields the later time, and the stored text keeps it. IsOpen relies
// on this.
TEST_F(EventTime, TheLatestAccessNeverMovesBack)
{
    const QDateTime now = GetLocalDateTime();
    EXPECT_EQ(UpdateLatestAccessTime(now), now);
    EXPECT_EQ(UpdateLatestAccessTime(now.addDays(-3)), now);
    EXPECT_EQ(PlayerPref_Manager::GetString("LimitedTimeEventLastAccessTime"), "2026-05-20T03:00:00");
}

// The time already past and the second 2 raise nothing. The 1 was registered behind the 2, so it
// is over by the time its turn comes; 2 and 3 remain.
TEST_F(EventTime, TheTimerWaitsForItsTimesInTheOrderOfRegistering)
{
    loadQml("Item {}");
    const QDateTime start = GetLocalDateTime();
    QList<qint64> raised;
    QObject::connect(EventBroker::Find(), &EventBroker::OnTimerOnTime,
                     [&](const QDateTime &time) { raised << start.secsTo(time); });
    for (int seconds : {-5, 2, 2, 1, 3})
        EventTimer::Find()->RegisterOnTime(start.addSecs(seconds));
    advance(4);
    EXPECT_EQ(raised, QList<qint64>({2, 3}));
}
