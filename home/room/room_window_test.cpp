/*
 * Checks that the picture in home's window changes with the hour and carries the weather only if
 * the play room stored it today. For three cases of stored weather it loads the view anew, sets
 * the clock to three times and compares the pictures seen.
 */
#include "core/prefs/player_pref_manager.h"
#include "core/time/date_utility.h"
#include "engine/testing/scene_fixture.h"
#include "home/room/room_window.h"

namespace {

using RoomWindow = SceneTest;

TEST_F(RoomWindow, FollowsTheHourAndHasTheWeatherThatThePlayRoomDrewToday)
{
    // The case without weather has to come first: the later ones write the preference, and the
    // loop doesn't clear it.
    const std::tuple<const char *, int, QStringList> weathers[] = {
        {"no weather yet", -1, {"home_window_d", "home_window_s", "home_window_n"}},
        {"yesterday's rain", 24, {"home_window_d", "home_window_s", "home_window_n"}},
        {"rain", 0, {"home_window_d_rain", "home_window_s_rain", "home_window_n_rain"}},
    };
    for (const auto &[what, hoursAgo, pictures] : weathers) {
        SCOPED_TRACE(what);
        clock.setUtc(QDateTime({2027, 5, 1}, {15, 58}));
        if (hoursAgo >= 0)
            PlayerPref_Manager::SetString("PlayBgInfo",
                                          QString(R"({"lastWeatherDecideTime": %1, "latestWeatherScheduleId": "",
                                                       "weatherEachData": {"id": "Rainy", "sceneNameSuffix": "_rain"}})")
                                              .arg(Util::DateUtility::ToUnixTime(clock.local()) - 3600 * hoursAgo));
        loadQml("import QtQuick; import Mivo.Home; Item { RoomWindowView {} }");
        QStringList seen;
        for (const QTime time : {QTime(15, 58), QTime(16, 0), QTime(19, 31)}) {
            clock.setUtc(QDateTime({2027, 5, 1}, time));
            // Outlasts the view's wait of 60 seconds, so that it picks a picture for the new time.
            advance(61, 1);
            seen.append(world().findByType<RoomWindowView>()->picture);
        }
        EXPECT_EQ(seen, pictures);
    }
}

} // namespace
