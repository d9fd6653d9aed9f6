/*
 * Checks the choice of a zone, the parsing of offsets, the manager's set-up and the picker against
 * one small zones file. The same text is served by the test cloud for the manager and parsed into
 * `file` for the helpers that take the data directly. setUpFor() runs one whole set-up and leaves
 * its outcome to be examined.
 */
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "owner/robots/robot_timezone_manager.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/testing/language.h"

using namespace RobotTimezoneUtil;

namespace {

// The spaces around the model number are deliberate: matching must ignore them. The default of the
// US is its second zone, so that a fall back to the default differs from one to the first zone.
constexpr auto zones = R"({
    "modelNumbers": {" MV-1 ": "JP"},
    "timezoneMappings": {
        "JP": {"default": "Tokyo", "availableTimezones": [
            {"name": "Tokyo", "timezoneOffsetFromUTC": "UTC+09:00", "locales": {"en-US": "Japan", "ja-JP": "日本"}}]},
        "US": {"default": "Denver", "availableTimezones": [
            {"name": "Boston", "timezoneOffsetFromUTC": "UTC-5:00", "locales": {"en-US": "Eastern", "ja-JP": "東部"}},
            {"name": "Denver", "timezoneOffsetFromUTC": "UTC-7:00", "locales": {"en-US": "Mountain", "ja-JP": "山岳部"}}]}
    }})";

class RobotTimezones : public SignedInTest {
protected:
    RobotTimezones()
    {
        // Decides the list for models that the file doesn't name, such as MV-2.
        PlayerPref_Manager::SetEnum("UserRegion", UserRegion::US);
        cloud.putStaticFile(RobotTimezoneManager::TimezoneJsonProxy, zones);
    }

    RobotTimezoneManager &setUpFor(const QString &cdid)
    {
        RobotTimezoneManager &manager = RobotTimezoneManager::Instance();
        manager.RequestAndSetup(cdid);
        // Holds before any event has run, since the flag is set within the call.
        EXPECT_TRUE(manager.IsProcessing());
        EXPECT_TRUE(runUntil([&] { return !manager.IsProcessing(); }));
        return manager;
    }

    const static_timezone_Data file = *Json::read<static_timezone_Data>(zones);
};

TEST_F(RobotTimezones, FallBackToTheRegionTheDefaultAndTheFirstZone)
{
    const struct {
        // MV-1 leads to Japan's only zone. MV-2 isn't listed and gets the region's zones: Denver
        // by default when nothing is set, Boston when chosen, and the first one, Boston again, for
        // a Tokyo that the US list lacks.
        QString model, setting, shown;
    } cases[] = {{"MV-1  ", {}, "日本"}, {"MV-2", {}, "山岳部"}, {"MV-2", "Boston", "東部"}, {"MV-2", "Tokyo", "東部"}};
    for (const auto &[model, setting, shown] : cases) {
        get_robots_systemSetting_Data_response settings;
        settings.systemSetting.regionalSetting = {.timezone = setting};
        EXPECT_EQ(GetCurrLocale(GetAvailableTimezone(model, settings, file)), shown) << model << setting;
    }
    EXPECT_EQ(GetCurrLocale("Tokyo", "MV-1", {}), "");
}

TEST_F(RobotTimezones, OffsetsAreWholeHours)
{
    // Minutes are dropped, so 5:30 gives 5, and a leading zero does no harm. Without a number, or
    // with another prefix than UTC, there is no offset.
    const std::pair<const char *, std::optional<int>> cases[] = {{"UTC-5:00", -5}, {"UTC+09:00", 9}, {"UTC+5:30", 5},
                                                                 {"UTC+9", 9},     {"UTC", {}},      {"GMT+1", {}}};
    for (const auto &[text, hours] : cases)
        EXPECT_EQ(ParseTimezoneOffsetFromUTC(text), hours) << text;
}

TEST_F(RobotTimezones, TheManagerKeepsItsLastGoodSetUp)
{
    app().InitRobotInfoList();
    app().RegisterRobot({.cdid = Cloud::robotId, .modelNumber = "MV-1"});

    // Fails once only, so the second set-up gets the file.
    cloud.switches.fail("timezones.json", 500, 1);
    RobotTimezoneManager &manager = setUpFor(Cloud::robotId);
    EXPECT_FALSE(manager.IsLastSuccess());
    EXPECT_EQ(manager.LastErrorApiProc()->status(), 500);
    // Nothing has been stored yet, so the offset is unknown.
    EXPECT_EQ(manager.GetTimezoneOffsetFromUTC(Cloud::robotId), 0);

    EXPECT_TRUE(setUpFor(Cloud::robotId).IsLastSuccess());
    EXPECT_FALSE(manager.LastErrorApiProc());
    EXPECT_EQ(manager.GetTimezoneOffsetFromUTC(Cloud::robotId), 9);

    // Now the file arrives but the settings don't. The 9 from the set-up before must survive.
    cloud.switches.fail("systemSetting", 503);
    EXPECT_FALSE(setUpFor(Cloud::robotId).IsLastSuccess());
    EXPECT_EQ(manager.LastErrorApiProc()->status(), 503);
    EXPECT_EQ(manager.GetTimezoneOffsetFromUTC(Cloud::robotId), 9);
}

// Keeps as text what the list hands to a row, so that a test can compare it.
struct Row : Component, TimezoneRow {
    void Setup(const QString &timezone, const QString &locale, const QString &offset, OnClick) override
    {
        zone = timezone;
        shown = locale + ' ' + offset;
    }

    // Appends to what Setup() wrote, so a tick set before Setup() would be lost.
    void SetCheck(const QString &selected) override { shown += selected == zone ? " ✓" : ""; }

    QString zone, shown;
};

TEST_F(RobotTimezones, ThePickerHasARowForEachZoneAndTicksTheChosenOne)
{
    qmlRegisterType<Row>("Picker", 1, 0, "Row");
    defineQml("ZoneRow", "import Picker as Picker; Item { Picker.Row {} }");
    loadQml("Item { Text { objectName: 'Button' } Column { objectName: 'List' } }");
    speakEnglish();

    // The list is built as an argument, so its rows exist before the chosen one is ticked.
    SetTimezoneToUi("MV-2", file, "Denver", item("Button"),
                    CreateTimezoneList(file, "MV-2", "ZoneRow", item("List"), {}));
    QStringList shown;
    for (const Row *row : SceneTree::all<Row>(item("List")))
        shown += row->shown;
    EXPECT_EQ(shown.join(", "), "Eastern UTC-5:00, Mountain UTC-7:00 ✓");
    // The rows here draw no text of their own, so this can only be the button's.
    EXPECT_TRUE(isOnScreen("Mountain"));
}

} // namespace
