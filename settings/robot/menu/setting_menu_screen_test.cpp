#include "settings/robot/menu/setting_menu_screen.h"

#include "engine/scene/scroll.h"
#include "settings/robot/testing/robot_screen_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screen_requests.h"

namespace {

class SettingMenu : public RobotScreenTest {
public:
    auto &menu() { return component<quor_26_hontai_setting_menu_SM>("quor_26_hontai_setting_menu_SM"); }
    // Joins the values in a fixed order; an unread text leaves an empty place between the bars.
    QString values()
    {
        const auto &m = menu();
        return QStringList{m.volumeText,         QString::number(m.volumeIconLevel),
                           m.languageText,       m.updateText,
                           m.autoWakeupText,     m.graspText,
                           m.cooperationText,    m.quietText,
                           m.timezoneOffsetText, m.wifiText}
            .join('|');
    }
};

} // namespace

TEST_F(SettingMenu, ShowsWhatEachSettingIsNowAndReadsAgainEveryMinute)
{
    mochi("isLinkageEnabled").set(true);
    open(Screens::RobotSettings);
    advance(4);
    EXPECT_EQ(values(), "4|3|English|Manually|On|Off|On|Off|UTC+9|Downstairs");
    shots("setting_menu");
    Scroll::setVerticalPosition(item("PageBody"), 0);
    shots("setting_menu_end");

    // The volume itself is not touched: the newer firmware has another scale, so level 4 becomes 2
    // and the icon goes from 3 to 2.
    setFirmware("4.30");
    mochi("setting/general/cognitiveLanguage").set("ja-JP");
    mochi("status/activeNetwork").set("LTE");
    // Long enough for one pause of 60 seconds and the reads after it.
    advance(65, 0.1);
    EXPECT_EQ(values(), "2|2|Japanese|Manually|On|Off|On|Off|UTC+9|Off");
}

TEST_F(SettingMenu, ShowsATimeZoneThatIsStillOnItsWayToTheRobot)
{
    mochi("status/modelNumber").set("MV-1000U");
    // The app keeps its own copy of the robot's model, so it has to be read again after the
    // change.
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    open(Screens::TimeZone);
    // Longer than the test takes from here on, so the menu has to show the chosen zone before the
    // robot has it.
    cloud.switches.robotDelay = 60;
    tap("TimezoneButton");
    advance(0.6);
    tapText("Central Time");
    advance(0.6);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    goBack();
    open(Screens::RobotSettings);
    advance(4);
    EXPECT_EQ(*menu().timezoneText, "Central Time");
}

TEST_F(SettingMenu, AServiceThatKeepsFailingIsToldOfOnce)
{
    cloud.switches.fail("robotLinkageSetting", 500);
    open(Screens::RobotSettings);
    ASSERT_TRUE(confirmError());
    // Covers two pauses, which makes three rounds with the one at the start, while the error may
    // not return.
    advance(130, 0.1);
    EXPECT_FALSE(shows(QUOR_STR_BTN_GENERAL_OK));
    EXPECT_GE(cloud.requests("robotLinkageSetting").size(), 3);
}

TEST_F(SettingMenu, AnOlderRobotIsAskedForItsFirmwareUnderTheLoadingRing)
{
    setFirmware("2.00");
    open(Screens::RobotSettings);
    // Lets the first round finish before the status is delayed, so the ring belongs to the tap.
    advance(8, 0.1);
    cloud.switches.delay("GET /systemStatus", 2);
    tapText(textOf(QUOR_STR_BTN_HARD_CONF_STARTUP_CONF));
    advance(1);
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
}

TEST_F(SettingMenu, AQuietRobotIsAskedNothingAndCanBeLetOut)
{
    emptyScreens(*this, {Screens::QuietMode});
    setMode("ZURA");
    // Drops what the setup asked for, so that only the menu's own requests would count.
    cloud.forgetRequests();
    open(Screens::RobotSettings);
    // Only the icon level has a default that is not empty.
    EXPECT_EQ(values(), "|-1||||||||");
    EXPECT_TRUE(cloud.requests("/robots/").isEmpty());
    choose(QUOR_STR_BTN_HARD_CONF_OZLE_LANG);
    choose(QUOR_STR_BTN_HARD_CONF_QUIET_MIVO);
    EXPECT_TRUE(arrivesAt(Screens::QuietMode));
}

TEST_F(SettingMenu, WakeUpAsksItsQuestionOnlyUntilItHasBeenAnswered)
{
    emptyScreens(*this, {Screens::AutoWakeUp, Screens::AutoWakeUpOnce});
    // The first round finds no stored answer and gets the question; the second finds the one
    // written at the end of the first.
    for (const int screen : {Screens::AutoWakeUpOnce, Screens::AutoWakeUp}) {
        open(Screens::RobotSettings);
        choose(QUOR_STR_BTN_HARD_CONF_STARTUP_CONF);
        EXPECT_TRUE(arrivesAt(screen));
        // The second round does not write this; it still holds the value from the first.
        EXPECT_EQ(shared<ScreenRequests>().autoWakeupOnceBackSceneId, Screens::RobotSettings);
        Prefs::SetBool("HontaiAutoWakeupmivo-1", true);
    }
}

TEST_F(SettingMenu, TheWayBackLeadsToWhereTheOwnerWasAndTheWayInToTheTop)
{
    const auto place = [this] { return item("PageBody")->property("contentY").toReal(); };
    open(Screens::RobotSettings);
    // Position 0 is the bottom of the list here, while contentY 0 is its top.
    Scroll::setVerticalPosition(item("PageBody"), 0);
    const qreal end = place();
    ASSERT_GT(end, 100);
    choose(QUOR_STR_BTN_HARD_CONF_ABOUT_OZLE);
    ASSERT_TRUE(arrivesAt(Screens::EquipmentInfo));
    advance(1);
    // A screen entered for the first time starts at the top and does not take over the menu's
    // position.
    EXPECT_EQ(place(), 0);
    goBack();
    ASSERT_TRUE(arrivesAt(Screens::RobotSettings));
    advance(1);
    EXPECT_NEAR(place(), end, 1);

    // Passing through home forgets the position, whether home is requested again or the side menu
    // is opened over it.
    for (const int overHome : {Screens::Home, Screens::SideMenu}) {
        Scroll::setVerticalPosition(item("PageBody"), 0);
        Util::Utility::GoToScene(Screens::Home);
        ASSERT_TRUE(arrivesAt(Screens::Home));
        advance(1);
        Util::Utility::GoToScene(overHome);
        advance(1);
        Util::Utility::GoToScene(Screens::RobotSettings);
        ASSERT_TRUE(arrivesAt(Screens::RobotSettings));
        advance(1);
        EXPECT_EQ(place(), 0) << overHome;
    }
}
