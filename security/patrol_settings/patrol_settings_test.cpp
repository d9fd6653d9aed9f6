/*
 * Checks the patrol settings from opening to turning on, against a simulated cloud whose data and
 * answers the tests change. The first test takes the conversion of hours by itself; the others
 * drive the pages by the names of their items, then look at what is shown, stored or sent.
 * patrol() edits the robot's patrol data, and cloud.switches makes chosen requests fail or answer
 * differently.
 */
#include "security/patrol_settings/patrol_hours.h"
#include "security/service/patrol_service.h"
#include "security/testing/security_fixture.h"

namespace {

TEST(PatrolHours, GoToTheMissionAndBackByTheRobotsClock)
{
    // Window n starts at 7 + n o'clock for the robot. With offset 9, window 6 is 13:00 there and
    // 4:00 UTC, and window 0 is 7:00 there, so 22:00 UTC of the day before. With offset -5, window
    // 12 is 19:00 there and 0:00 UTC of the next day.
    for (const auto &[offset, window, text] :
         {std::tuple{9, 6, "0 4 * * *"}, {9, 0, "0 22 * * *"}, {-5, 12, "0 0 * * *"}, {0, 0, "0 7 * * *"}}) {
        EXPECT_EQ(Patrol::MakeOccurrenceUTC(PatrolHours::startUtcOf(window, offset)), text);
        EXPECT_EQ(PatrolHours::windowOf(text, offset), window);
    }
    // A start off the full hour, text without numbers and an hour too large for a 32-bit int must
    // give no window, not a wrong one.
    for (const char *text : {"15 4 * * *", "", "x y", "0 99999999999"})
        EXPECT_FALSE(PatrolHours::windowOf(text, 9)) << text;
}

class PatrolSettings : public SecurityTest {
protected:
    void openSettings()
    {
        open("1063_hontai_security");
        use("ToSettings");
    }
};

TEST_F(PatrolSettings, TurnThePatrolOnWithWhatWasChosen)
{
    patrol("missions").remove();
    openSettings();
    shot("patrol_settings");
    use("TimeRow");
    shot("patrol_hours");
    choose(QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0800);
    use("SoundRow");
    // The first back brings up the question about the changes, the second only closes it: the
    // chosen time must still be there when the patrol is turned on.
    back();
    EXPECT_TRUE(shows(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE));
    back();

    use("TurnOn");
    ASSERT_TRUE(accept("Mochi's patrol is turned on"));
    const QJsonValue mission = lastVariables("addNewMission")["mission"];
    // 8:00 for a robot nine hours ahead is 23:00 UTC of the day before. In the same way 9:00
    // further down becomes hour 0.
    EXPECT_EQ(mission["occurrenceUTC"], "0 23 * * *");
    EXPECT_EQ(mission["option"]["sound"], "");
    EXPECT_EQ(mission["tasks"][0]["objectiveID"], "");
    EXPECT_EQ(mission["tasks"].toArray().size(), 5);
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ON));

    use("ToSettings");
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0800));
    EXPECT_FALSE(shows(QUOR_STR_BTN_SECURITY_CONF_PATROL_ON));
    shot("patrol_settings_while_on");
    back();
    EXPECT_TRUE(item("PatrolHomePage")->isVisible());

    use("ToSettings");
    use("TimeRow");
    choose(QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0900);
    choose(QUOR_STR_BTN_USER_DETAIL_SETUP);
    EXPECT_EQ(lastVariables("updateMission")["mission"]["occurrenceUTC"], "0 0 * * *");
}

TEST_F(PatrolSettings, OpenAtTheirTop)
{
    Prefs::SetEnum("UserRegion", UserRegion::US); // Where they are longest.
    openSettings();
    const auto scrolled = [this] { return item("SettingsPage/PageBody")->property("contentY").toDouble(); };
    drag({200, 500}, {200, 200});
    // Proves that the page did scroll, or the 0 at the end would say nothing.
    ASSERT_GT(scrolled(), 0);
    back();
    use("ToSettings");
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(PatrolSettings, SayWhetherThereIsADestinationAlsoOnTheWayBackFromTheMap)
{
    open("1063_hontai_security");
    use("ToSettings");
    const auto told = [this] { return item("PlaceRow")->property("value").toString(); };
    EXPECT_EQ(told(), textOf(QUOR_STR_STU_GENERAL_SET));
    // Changed in the cloud while the settings are open, so the row has to learn of it on the way
    // back, through ShowFromChild.
    patrol("map/semantics").set(QJsonArray());
    use("PlaceRow");
    back();
    EXPECT_EQ(told(), textOf(QUOR_STR_STU_GENERAL_NOT_SET));
}

TEST_F(PatrolSettings, TakeWhatAServerLeavesOutForNone)
{
    cloud.switches.leavesOutEmpties = true;
    patrol("missions").remove();
    // An answer that leaves the people out must count as a list of nobody, not as a failed read:
    // the owner is told to set all items.
    const standin::Data people = patrol("people");
    const QJsonValue family = people.value();
    people.remove();
    openSettings();
    use("TurnOn");
    ASSERT_TRUE(accept("set all items"));

    people.set(family);
    openSettings();
    const QJsonObject added{{"addNewMission", QJsonValue()}};
    cloud.switches.answer("addNewMission", QJsonObject{{"data", added}}, 1);
    use("TurnOn");
    EXPECT_TRUE(accept("Mochi's patrol is turned on"));
}

TEST_F(PatrolSettings, SayWhatIsMissingOrRefused)
{
    const auto nothing = [] {};
    const auto errors = [this](const char *operation, int times) {
        cloud.switches.answer(operation, QJsonObject{{"errors", QJsonArray()}}, times);
    };
    // Five cases break something before the page opens, the last only between opening and turning
    // on. Two failed reads of the people still let turnOn's own read succeed, while a third makes
    // that one fail as well.
    const struct {
        std::function<void()> beforeOpening, beforeTurningOn;
        QString words;
    } cases[] = {
        {[&] { patrol("people").remove(); }, nothing, "set all items"},
        {[&] { patrol("map/semantics").remove(); }, nothing, "set all items"},
        {[&] { errors("listPeople", 2); }, nothing, "is turned on"},
        {[&] { errors("listPeople", 3); }, nothing, textOf(QUOR_STR_ERR_GENERAL_SYSTEM_ERR)},
        {[&] { patrol("missions/0/state").set("DONE"); }, nothing, textOf(QUOR_STR_ERR_SECURITY_CONF_UNKNOWN_ERR)},
        {nothing, [&] { patrol("missions/0/state").set("START"); }, textOf(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION)},
    };
    // The cases change and remove patrol data, so each starts from this copy.
    const QJsonValue fresh = cloud.robot().data("patrol").value();
    for (const auto &[beforeOpening, beforeTurningOn, words] : cases) {
        cloud.robot().data("patrol").set(fresh);
        beforeOpening();
        openSettings();
        beforeTurningOn();
        use("TurnOn");
        EXPECT_TRUE(accept(words)) << words;
    }
}

TEST_F(PatrolSettings, KeepHoursAndMusicThatCantBeRead)
{
    patrol("missions/0").merge({{"occurrenceUTC", "0 0 * * *"}, {"option", QJsonObject{{"sound", ""}}}});
    open("1063_hontai_security");
    for (const char *read : {"listUnfinishedMissions", "GET /systemSetting"}) {
        SCOPED_TRACE(read);
        // Show refuses while this flag is set, so the opening after the loop works only if a good
        // read has cleared it.
        world().findByType<quor_1063_hontai_security_SM>()->IsRobotTimezoneInfoGetError = true;
        cloud.switches.answer(read, QJsonObject{{"errors", QJsonArray()}});
        use("ToSettings");
        EXPECT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_CONNECT_ERR));
        EXPECT_TRUE(item("PatrolHomePage")->isVisible());
        cloud.switches.clear();
    }
    use("ToSettings");
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0900));

    // The first attempt fails and the second must still send the same hour, so a failure may not
    // reset the schedule.
    cloud.switches.fail("POST", 500);
    use("TurnOn");
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    cloud.switches.clear();
    use("TurnOn");
    ASSERT_TRUE(accept("Mochi's patrol is turned on"));
    const QJsonValue mission = lastVariables("updateMission")["mission"];
    EXPECT_EQ(mission["occurrenceUTC"], "0 0 * * *");
    EXPECT_EQ(mission["option"]["sound"], "");
}

TEST_F(PatrolSettings, TellOfAnOutageOnce)
{
    patrol("missions/0/active").set(false);
    openSettings();
    for (const char *button : {"Turn on the patrol", "Edit"}) { // The second then leads back to the settings.
        cloud.switches.fail("POST", 500);
        tapText(button);
        settle();
        ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) << button;
        EXPECT_FALSE(shows(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) << button;
        cloud.switches.clear();
        use("PlaceRow");
    }
}

TEST_F(PatrolSettings, WhoeverIsIntroducedWhileThePatrolIsOnIsLookedForAtOnce)
{
    patrol("missions/0/occurrenceUTC").set("0 0 * * *");
    openSettings();
    // Going there and back without a change must send nothing. Once somebody was added, the return
    // alone updates the mission and leaves its hour as it was.
    use("PeopleRow");
    back();
    EXPECT_EQ(sent("updateMission"), 0);
    use("PeopleRow");
    patrol("people").append(standin::Object{{"id", "person-9"}, {"name", "Aki"}, {"registrationType", "MANUAL"}});
    back();
    EXPECT_TRUE(patrol("missions/0/tasks").find("objectiveID", "person-9"));
    EXPECT_TRUE(patrol("missions/0/active").flag());
    EXPECT_EQ(patrol("missions/0/occurrenceUTC").text(), "0 0 * * *");
}

TEST_F(PatrolSettings, DontOpenDuringAPatrol)
{
    open("1063_hontai_security");
    patrol("missions/0/state").set("ONGOING");
    use("ToSettings");
    EXPECT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION));
    EXPECT_TRUE(item("PatrolHomePage")->isVisible());
}

TEST_F(PatrolSettings, TheNotificationLeavesOtherRobotsAsTheyWere)
{
    // Has no intervalDays, to see that another robot's entry goes back to the cloud exactly as it
    // came.
    const QJsonObject other{{"cdid", "mivo-2"}};
    const auto entries = cloud.data("owner/patrolSetting/unseenPersonNotificationIntervals");
    entries.append(other);
    openSettings();
    cloud.switches.answer("GET /settings/patrol", QJsonObject(), 1);
    use("NotificationRow");
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    use("NotificationRow");
    use("NotificationSwitch");
    choose(QUOR_STR_STU_CONFIG_NOTICE_PATROL_1WEEK);
    shot("patrol_notification");
    back();
    EXPECT_TRUE(shows(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE));
    back();
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    back();
    // This robot had no entry, so its own is appended behind the other one, with 7 for one week.
    EXPECT_EQ(entries.list(), (QJsonArray{other, QJsonObject{{"cdid", "mivo-1"}, {"intervalDays", 7}}}));
    EXPECT_EQ(item("NotificationRow")->property("value"), "1 week");
    EXPECT_FALSE(item("NotificationSheet")->isVisible());
}

} // namespace
