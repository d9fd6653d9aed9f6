/*
 * Checks which time slot, season and weather the master data picks at a given moment, how a scene
 * name follows from the picks, and that an incomplete master is refused. The fixture sets the test
 * clock and holds a fresh built-in master, which a test may overwrite. Tables drive the tests. The
 * weather rows share one master, so their order matters.
 */
#include "engine/support/chance.h"
#include "engine/support/resources.h"
#include "engine/testing/scene_fixture.h"
#include "playroom/backgrounds/bg_scene_info.h"

using namespace quor_06_play;

namespace {

class Backgrounds : public SceneTest {
public:
    void setTime(const QString &time) { clock.setUtc(QDateTime::fromString("2027-" + time, "yyyy-MM-dd HH:mm:ss")); }

    BackgroundMasterData master = BackgroundMasterData::builtIn();
};

TEST_F(Backgrounds, TheFirstScheduleThatHoldsWins)
{
    // Some rows sit right at an edge: 16:00:00 is still Daytime, and one second later it is
    // Sunset.
    const std::array<const char *, 3> moments[] = {
        {"01-01 00:00:00", "Night", "Winter"},    {"03-24 00:00:00", "Night", "Winter"},
        {"03-24 06:00:00", "Daytime", "Spring"},  {"04-08 16:00:00", "Daytime", "Summer"},
        {"10-01 16:00:01", "Sunset", "Fall"},     {"11-01 19:30:00", "Sunset", "Winter"},
        {"12-24 00:00:00", "Night", "Winter"},    {"12-24 03:00:00", "Night", "SnowWinter"},
        {"12-31 23:59:59", "Night", "SnowWinter"}};
    for (const auto &[time, slot, season] : moments) {
        setTime(time);
        EXPECT_EQ(master.GetNowTimeSlotEachMasterData().value().id, slot) << time;
        EXPECT_EQ(master.GetNowBgMaterialReplaceEachMasterData().value().id, season) << time;
    }
}

TEST_F(Backgrounds, TheWeatherIsKeptForTheDayWhileItsScheduleHolds)
{
    master.weatherRawData = {{{"Sunny", ""}, {"Rainy", "_rain"}},
                             {{"morning", {{"", "06-01 00:00:00", "06-02 12:00:00"}}, {{"Sunny", 1}, {"Rainy", 1}}},
                              {"noon", {{"", "06-02 12:00:00", "06-02 14:00:00"}}, {{"Rainy", 1}, {"Hail", 1}}},
                              {"empty", {{"", "06-03 00:00:00", "06-04 00:00:00"}}, {}}}};
    // With equal weights a luck of 0.9 draws the second weather and 0.1 the first. At 23:00 a new
    // draw would give Sunny, but the morning's Rainy is kept. At 13:00 the draw is Hail, which the
    // weather list lacks, and that empty result is kept at 13:30 too.
    const std::tuple<const char *, double, const char *> visits[] = {
        {"06-01 08:00:00", 0.9, "Rainy"}, {"06-01 23:00:00", 0.1, "Rainy"}, {"06-02 00:10:00", 0.1, "Sunny"},
        {"06-02 13:00:00", 0.9, "none"},  {"06-02 13:30:00", 0.1, "none"},  {"06-02 15:00:00", 0.1, "Sunny"},
        {"06-03 10:00:00", 0.9, "Sunny"}};
    for (const auto &[time, luck, weather] : visits) {
        setTime(time);
        Chance::script({luck});
        EXPECT_EQ(master.GetNowWeatherEachMasterData().value_or(WeatherMaster{"none"}).id, weather) << time;
    }
}

TEST_F(Backgrounds, OnlyARoomThatTheAppHasIsOpened)
{
    // The weather is dropped first (_hail), then the hour (_dawn). A part with a slash counts as
    // unknown.
    const std::array<const char *, 3> names[] = {{"_n", "_rain", "_n_rain"},
                                                 {"_n", "_hail", "_n"},
                                                 {"_dawn", "_rain", "_d"},
                                                 {"/../1004_home", "", "_d"},
                                                 {"_s", "/1004_home", "_s"}};
    for (const auto &[hour, weather, ending] : names) {
        const BgSceneInfo info{TimeSlotMaster{"", hour}, WeatherMaster{"", weather}};
        EXPECT_EQ(info.SceneName(), QString("1006_play_room01") + ending);
    }
}

TEST_F(Backgrounds, AFileThatLacksAListIsRefused)
{
    const QString whole = Resources::read("default_master_bg", "json");
    // Renaming a key makes its list missing. The replacement works on a copy, so the next round
    // starts from the whole text.
    for (const char *list : {"timeSlotSchedules", "effectAssetBundleInfos", "weatherRawData", "effectScheduleRawDatas"})
        EXPECT_FALSE(BackgroundMasterData::read(QString(whole).replace(list, "other"))) << list;
}

} // namespace
