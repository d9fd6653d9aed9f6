/*
 * Plays whole visits to the home screen against a cloud and a phone whose answers each test can
 * delay, hold back, refuse or replace. comeHome() brings the screen up, and the names collected in
 * popups then show what the owner was told and in which order. Tests that must act in the middle
 * of the start load the scene themselves and run until a certain request or popup is there. Time
 * comes from the test's own clock, so long waits can be measured and stepped through. Switches
 * stay set until they are cleared or released, so the order of those calls matters within a test.
 */
#include "engine/support/log.h"
#include "home/testing/home_screen_fixture.h"
#include "owner/links/deep_link_manager.h"
#include "owner/robots/robot_mind.h"
#include "owner/session/session_helpers.h"
#include "server/packages/asset_bundle_loader.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"

namespace {

using Emotion = RobotInfo::eEmotion;

class ComingHome : public HomeScreenTest {
public:
    // Feeding is where one test goes when it leaves home, and it reads no more there than the
    // scene's name.
    ComingHome() { emptyScreens(*this, {Screens::Feeding}); }

    static QColor roomColor() { return part<RobotLikeness>().backgroundColor; }
};

TEST_F(ComingHome, TellsWhatHappenedInOrderAndThenTheRobotBeginsItsDay)
{
    signInOwner();
    Prefs::SetEnum("UserRegion", UserRegion::US);
    app().needAppUpdateCheck = true;
    app().LastEmotion = Emotion::Sadness;
    cloud.data("appVersion/latestVersion/versionCode").set(101);
    // The stamp card's answer is held up longest, 4 against 2 for the version, and the backup
    // notice must still come after it. So the order is that of the flow and not that of the
    // answers.
    cloud.switches.delay("/applications/version", 2);
    cloud.switches.delay("POST /loginBonuses", 4);
    comeHome();

    EXPECT_EQ(popups.join(' '), "UpdatePopup StampCard BackupBioInfoPopup");
    EXPECT_FALSE(app().needAppUpdateCheck);
    EXPECT_TRUE(item("GiftMark")->isVisible());
    EXPECT_EQ(robot().Emotion(), Emotion::Joy);
    EXPECT_NE(app().GetCurrentRobotInfo().personality, RobotInfo::ePersonality::None);
    // Longer than the fade of 0.5 seconds, so the room must have reached the colour of Joy, which
    // replaces the Sadness set above.
    advance(0.6);
    EXPECT_EQ(roomColor(), RobotInfo::GetEmotionColor(Emotion::Joy));
    EXPECT_TRUE(runUntil([] { return world().find("red_collar"); }));
    advance(3, coarseFrame);
    look("day");

    popups.clear();
    // Without an answer about the brain the room can take its colour only from LastEmotion, which
    // the first visit left at Joy.
    cloud.switches.hold("GET /brain");
    load("1004_home");
    ASSERT_TRUE(runUntil([] { return !part<quor_1004_home_SceneManager>().isBusy(); }));
    EXPECT_EQ(roomColor(), RobotInfo::GetEmotionColor(Emotion::Joy)) << "the last mood, before today's is known";
    cloud.switches.release();
    settleIn();
    EXPECT_EQ(popups, QStringList()) << "nothing is told twice";
}

// With nobody signed in canAskRobot() is false, so the likeness skips the settings, the start
// message and the brain, and is set up with its default behaviour. The robot must be on screen all
// the same.
TEST_F(ComingHome, SignedOutTheRobotLivesWithoutARequestForAnOwner)
{
    comeHome();
    EXPECT_EQ(popups, QStringList());
    EXPECT_TRUE(isAtHome() && isOnScreen("mivo"));
    EXPECT_TRUE(cloud.requests("/robots").isEmpty() && cloud.requests("/presents").isEmpty());
}

// Goes through three cases: an empty list that the cloud can fill, a read that fails and leads
// through the boot logo, and a cloud that has recovered. After the restart the failure still
// stands, so home must open without robots and without the same message, or the app would restart
// for ever.
TEST_F(ComingHome, ReadsTheRobotListWhenItKnowsNoRobotAndRestartsOnceWhenThatFails)
{
    signInOwner();
    app().InitRobotInfoList();
    comeHome();
    EXPECT_TRUE(isOnScreen("Mochi"));
    EXPECT_EQ(popups.join(' '), "StampCard");

    // Marks the list as still to be read, so that the next visit asks for it again and meets the
    // failure.
    app().isRobotListUnread = true;
    cloud.switches.fail("userRobots", 500);
    load("1004_home");
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(eStringID::QUOR_STR_ERR_TITLE_CONNECT_ERR)); }));
    advance(0.4);
    look("restart");
    ASSERT_TRUE(confirm(eStringID::QUOR_STR_ERR_TITLE_CONNECT_ERR));
    EXPECT_TRUE(runUntilScene("1001_101_boot_logo"));
    ASSERT_TRUE(runUntilScene("1004_home"));
    settleIn();
    look("without_robots");
    EXPECT_TRUE(isAtHome());
    EXPECT_FALSE(isOnScreen(textOf(eStringID::QUOR_STR_ERR_TITLE_CONNECT_ERR)));

    cloud.switches.clear();
    comeHome();
    EXPECT_TRUE(isOnScreen("Mochi"));
}

// The presents go on answering 503 throughout. After the one restart, further visits must stay at
// home and keep quiet, until a trip to the background lets the error be told afresh.
TEST_F(ComingHome, OneServiceUnderMaintenanceRestartsTheAppOnce)
{
    signInOwner();
    cloud.switches.fail("GET /presents", 503);
    comeHome();
    ASSERT_TRUE(runUntilScene("1001_101_boot_logo"));
    // The first round looks at the visit that the boot leads to, the second at the one loaded at
    // the end of the first round.
    for (int visit = 0; visit < 2; ++visit) {
        popups.clear();
        ASSERT_TRUE(runUntilScene("1004_home"));
        settleIn();
        EXPECT_TRUE(isAtHome());
        EXPECT_FALSE(popups.contains("Error"));
        load("1004_home");
    }

    world().setInBackground(true);
    world().setInBackground(false);
    comeHome();
    EXPECT_TRUE(popups.contains("Error")) << "who comes back to the app later hears of it again";
    EXPECT_TRUE(runUntilScene("1001_101_boot_logo"));
}

// The book may open only after the robots have been read, so the way leads through home first and
// on to the book from there. The last check makes sure that the list was really filled on the way.
TEST_F(ComingHome, ALinkWaitsForTheRobotsThatCouldNotBeReadYet)
{
    emptyScreens(*this, {Screens::PictureBook});
    signInOwner();
    app().InitRobotInfoList();
    app().isRobotListUnread = true;
    DeepLinkManager::Instance().BookId = "moon";
    loadQml("import Mivo.Ui; AppScene {}");
    Util::Utility::GoToHomeOrGuidanceScene();
    EXPECT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(runUntilScene("1076_book"));
    EXPECT_TRUE(app().HasAnyRobot());
}

TEST_F(ComingHome, GetsThereWhicheverRequestFails)
{
    signInOwner();
    // A first visit uses up what is told once, such as the stamp card. What appears in the rounds
    // below then comes from the failure alone.
    comeHome();
    const std::pair<QString, QString> popupsByFailure[] = {
        {"POST /loginBonuses", "Error StampCardRetry"},
        {"GET /presents", "Error"},
        {"GET /systemSetting", ""},
        {"GET /brain", ""},
        {"POST /message", ""},
        {"GET /popupHistories", ""},
        {"robotFrinedUnreadIds", ""},
        {"/applications/version", ""},
        {"GET /mymivotv", ""},
    };
    for (const auto &[request, expected] : popupsByFailure) {
        SCOPED_TRACE(qPrintable(request));
        popups.clear();
        cloud.forgetRequests();
        // Fails a single time with 500, so a later request of the same kind gets its normal
        // answer.
        cloud.switches.fail(request, 500, 1);
        // A visit clears this flag, and without it there would be no version request to fail.
        app().needAppUpdateCheck = true;
        comeHome();
        ASSERT_TRUE(isAtHome());
        // Guards the table itself: a row whose request is never sent would otherwise pass without
        // testing anything.
        EXPECT_FALSE(cloud.requests(request).isEmpty());
        EXPECT_EQ(popups.join(' '), expected);
    }
}

TEST_F(ComingHome, TheShopsMaintenanceCanBeAnsweredWhileTheRobotsSettingsAreLate)
{
    signInOwner();
    cloud.switches.shopMaintenance = true;
    cloud.switches.delay("GET /systemSetting", 0.4);
    comeHome();
    // value(0) gives an empty string for an empty list, so a missing popup fails the check instead
    // of reading past the end.
    EXPECT_EQ(popups.value(0), "Error");
}

// Tries the two extremes in turn, refusals and then silence. Neither may keep the owner from
// reaching home. Refusals are told once, however many requests they hit.
TEST_F(ComingHome, GetsThereWhenEveryAnswerIsARefusalOrNeverComes)
{
    signInOwner();
    cloud.switches.fail("", 500);
    comeHome(0.5);
    EXPECT_TRUE(isAtHome());
    EXPECT_EQ(popups.join(' '), "Error StampCardRetry");

    cloud.switches.clear();
    cloud.switches.hold("");
    comeHome(1);
    EXPECT_TRUE(isAtHome());
}

// A list of packages is tried for 20 seconds, so arriving in under 10 shows that the start does
// not sit out those tries but goes on after the first failure.
TEST_F(ComingHome, WithoutANetworkItSaysSoOnceAndDoesNotWaitForTheDances)
{
    adoptKuro();
    signInOwner();
    fakePhone.state.network = Phone::Network::None;
    const double began = clock.now();
    comeHome();
    EXPECT_TRUE(isAtHome());
    EXPECT_LT(clock.now() - began, 10);
    // Lets the 20 seconds of tries behind the scenes run out, to see that their end brings no
    // second error.
    advance(25, 0.25);
    settleIn();
    EXPECT_EQ(popups.join(' '), "Error StampCardRetry");

    popups.clear();
    part<HomeMenus>().OnClick_ShowLoginBonus();
    advance(1, coarseFrame);
    settleIn();
    EXPECT_EQ(popups.join(' '), "Error StampCardRetry") << "what the owner asks for gets an answer of its own";
}

// Checks 502 and 500, which must both end in one error and one offer to try again. The second half
// opens the login bonus from the menu while the start is still under way, and that request must
// get its own answer.
TEST_F(ComingHome, AFailingCloudIsToldOnceOnBothRoadsAndHoldsNobodyUp)
{
    signInOwner();
    cloud.switches.fail("", 502);
    const double began = clock.now();
    comeHome();
    EXPECT_LT(clock.now() - began, 10);
    EXPECT_EQ(popups.join(' '), "Error StampCardRetry");

    cloud.switches.clear();
    cloud.switches.fail("", 500);
    comeHome();
    popups.clear();
    part<HomeMenus>().OnClick_ShowLoginBonus();
    advance(1, coarseFrame);
    settleIn();
    EXPECT_EQ(popups.join(' '), "Error StampCardRetry") << "while the start still waits for the clothes";
}

// The answers are due long after the owner should hear of the trouble. The search may run for up
// to 100, but the clock must show less than 31 seconds when the message appears.
TEST_F(ComingHome, AServerThatHangsIsToldOfAfterHalfAMinute)
{
    signInOwner();
    cloud.switches.delay("", 300);
    const double began = clock.now();
    load("1004_home");
    ASSERT_TRUE(runUntil([this] { return isOnScreen(textOf(eStringID::QUOR_STR_ERR_GENERAL_CLOUD_ERR)); }, 100));
    EXPECT_LT(clock.now() - began, 31);
    settleIn();
    EXPECT_EQ(popups.join(' '), "Error StampCardRetry");
}

TEST_F(ComingHome, ASecondTryAfterAnOutageBringsNoOldError)
{
    signInOwner();
    cloud.switches.delay("", 300);
    load("1004_home");
    ASSERT_TRUE(runUntil([this] { return isOnScreen(textOf(eStringID::QUOR_STR_ERR_GENERAL_CLOUD_ERR)); }, 100));
    // From here on the cloud answers normally, so an error after the retry could only be left over
    // from the outage.
    cloud.switches.clear();
    advance(0.4);
    tapText(textOf(eStringID::QUOR_STR_BTN_GENERAL_OK));
    ASSERT_TRUE(runUntil([this] { return item("StampCardRetry/YesButton")->isVisible(); }, 10));
    // Gives the popup time to finish moving before its button is tapped.
    advance(0.4);
    choose("StampCardRetry/YesButton");
    settleIn();
    EXPECT_FALSE(popups.contains("Error")) << popups.join(' ');
}

// Going to the scene that is already open must not use up or block the back key's question.
TEST_F(ComingHome, TheBackKeyStillAsksToQuitAfterGoingHomeAtHome)
{
    comeHome();
    Util::Utility::GoToScene(Screens::Home);
    step(3);
    pressBack();
    EXPECT_TRUE(part<QuitQuestion>().m_AppQuitCheckPopup->IsOpen());
}

// The messages were all read on the first visit, so the unread count must be 0 again after the
// second. The robot's own item must be there too, although the app came back from the background
// before it knew which robots there are.
TEST_F(ComingHome, NewsOutlastsAReturnFromTheBackgroundBeforeTheRobotListHasCome)
{
    cloud.load({"news"});
    signInOwner();
    comeHome();
    ASSERT_TRUE(runUntil([] { return *part<quor_1009_news_NewsManager>().isSetupComplete; }));
    part<quor_1009_news_NewsManager>().ReadAllMessages();
    app().InitRobotInfoList();
    // The robots come before the messages, 3 against 5, and the trip to the background happens
    // before either.
    cloud.switches.delay("userRobots", 3);
    cloud.switches.delay("GET /users/owner-1/messages", 5);
    load("1004_home");
    world().setInBackground(true);
    world().setInBackground(false);
    settleIn();
    ASSERT_TRUE(runUntil([] { return *part<quor_1009_news_NewsManager>().isSetupComplete; }));
    EXPECT_EQ(*part<quor_1009_news_NewsManager>().notReadCount, 0);
    EXPECT_TRUE(std::ranges::any_of(part<quor_1009_news_NewsManager>().items(), &NewsItem::isFromHontai));
}

TEST_F(ComingHome, AnOrdinaryVisitLogsNoError)
{
    // Set before the first visit, so it hears the signed-out visit, the signed-in one and the 70
    // seconds at home after them.
    Log::setSink([](Log::Level level, const QString &line) { EXPECT_NE(level, Log::Level::Error) << line; });
    comeHome();
    advance(5, coarseFrame);
    signInOwner();
    comeHome();
    advance(70, 0.1);
}

TEST_F(ComingHome, ItTurnsNotificationsOnAndAppliesWhatThePollersHaveLearntBeforeItGathersNews)
{
    cloud.load({"news"});
    signInOwner();
    app().SetUserNotificationEnable(false);
    cloud.data("robots/mivo-1/hospitalized").set(true);
    world().setInBackground(true);
    world().setInBackground(false);
    advance(1, coarseFrame);
    // The cloud already says that the robot is in hospital, but its stored info must not say so
    // yet. Otherwise the test could not show that coming home is what applies it.
    ASSERT_FALSE(app().GetCurrentRobotInfo().hospitalized);
    comeHome();
    EXPECT_TRUE(app().GetCurrentRobotInfo().hospitalized);
    EXPECT_TRUE(cloud.requests("GET /mivo-1/messages").isEmpty());
    EXPECT_EQ(app().userSetting.notificationEnable, true);
}

// The memory is valid JSON without an emotion. FetchAndApplyRobotsBrain() therefore stores it and
// sets the robot up with None, but skips ApplyEmotionToBg(), so Sadness stays as the last mood.
TEST_F(ComingHome, AMemoryWithoutEmotionsLeavesTheRoomInItsLastMood)
{
    signInOwner();
    app().LastEmotion = Emotion::Sadness;
    cloud.switches.answer("GET /brain", Object{{"brain", Object{{"memory", R"({"energy": "full"})"}}}});
    comeHome();
    EXPECT_TRUE(app().GetCurrentRobotInfo().brainMemory);
    EXPECT_EQ(robot().Emotion(), Emotion::None);
    EXPECT_EQ(app().LastEmotion, Emotion::Sadness);
}

TEST_F(ComingHome, AnUnreadableBrainCountsAsNone)
{
    signInOwner();
    // RobotMind::store() cannot parse this text and returns null, which leads to the same default
    // setup as no answer at all.
    cloud.switches.answer("GET /brain", Object{{"brain", Object{{"memory", "{broken"}}}});
    comeHome();
    EXPECT_EQ(robot().Emotion(), Emotion::None);
    EXPECT_FALSE(app().GetCurrentRobotInfo().brainMemory);
}

TEST_F(ComingHome, TheRoomFollowsANewMoodUnlessTheRobotIsInHospital)
{
    signInOwner();
    comeHome();
    RobotMind::store("mivo-1", R"({"emotion": {"fear_anger": -1}})");
    // A fear_anger of -1 makes Anger the strongest emotion. Outside hospital the room takes its
    // colour. In hospital ApplyEmotionToBg() puts None in its place, although the memory is
    // unchanged.
    for (const auto &[isInHospital, mood] : {std::pair{false, Emotion::Anger}, {true, Emotion::None}}) {
        robot().SetHospitalized(isInHospital, false);
        emit robot().OnPlayEmotion();
        // Half of the 0.5 seconds, so the colour is between the two. The 0.35 that follow make
        // 0.6, which is past the end.
        advance(0.25);
        EXPECT_NE(roomColor(), RobotInfo::GetEmotionColor(mood)) << "it fades";
        advance(0.35);
        EXPECT_EQ(roomColor(), RobotInfo::GetEmotionColor(mood));
    }
}

// Two quick trips to the background may cost one request for messages between them, and the
// banners must not stay paused.
TEST_F(ComingHome, BackFromTheBackgroundItRefreshesTheNewsOnceAndTheTvPlaysOn)
{
    signInOwner();
    comeHome();
    advance(2, coarseFrame);
    cloud.forgetRequests();
    for (int times = 0; times < 2; ++times) {
        world().setInBackground(true);
        world().setInBackground(false);
        step();
    }
    advance(2, coarseFrame);
    EXPECT_EQ(cloud.requests("GET /users/owner-1/messages").size(), 1);
    EXPECT_FALSE(part<BannerController>().isPaused);
}

TEST_F(ComingHome, LeavingStopsWhatIsStillOnItsWay)
{
    signInOwner();
    cloud.switches.hold("GET /brain");
    cloud.switches.hold("fashions");
    load("1004_home");
    ASSERT_TRUE(runUntil([&] { return part<LoginBonusPopupController>().IsOpen(); }));
    advance(0.4);
    part<LoginBonusPopupController>().Hide();
    // Makes sure that the read is out and unanswered when the screen is left, beside the clothes
    // that are held back too.
    ASSERT_TRUE(runUntil([&] { return !cloud.requests("GET /brain").isEmpty(); }));
    advance(0.2);
    choose("FeedButton");
    EXPECT_EQ(world().sceneName(), "1071_feed");
    // Outlasts the 20 seconds for which packages are tried. A download that went on after leaving
    // would show its error by then.
    advance(25, 0.25);
    EXPECT_FALSE(hasLogged("show error_popup"));
    EXPECT_TRUE(quorAssetBundles::AssetBundleLoader::Instance().IsAllDone());
}

TEST_F(ComingHome, TheRoomTurnsUnderAFingerButNotFromTheDock)
{
    comeHome();
    const Transform3D *camera = Transform3D::of(object("Camera_3D_default"));
    const QVector3D before = camera->position();
    // This drag starts on the dock, at a height of 715, and must leave the camera exactly where it
    // was. The next starts in the room, at 540, and must turn it.
    drag({100, 715}, {200, 560}, 6);
    EXPECT_EQ(camera->position(), before);
    drag({60, 540}, {300, 520}, 2);
    EXPECT_LT(camera->position().x(), -0.3);
    look("turned");
}

TEST_F(ComingHome, TheSeasonAndAChallengeAreCelebratedAndAnotherRobotHasItsOwn)
{
    cloud.load({"seasons"});
    cloud.robot().data("status/dateOfBirth").set("2023-05-20T03:00:00Z");
    adoptKuro();
    signInOwner();
    comeHome();
    ASSERT_TRUE(runUntil([] { return world().find("party_hat") && world().find("ChallengeButton"); }));
    look("birthday");
    choose("ChallengeButton");
    EXPECT_EQ(fakePhone.asked.browserPages.value(0), QUrl(cloud.origin() + "/site/smile-photos"));

    choose("quor_Hontai_ChangeButton");
    tapText("Kuro");
    settleIn();
    const auto isWorn = [](const QString &name) {
        // Looks among inactive objects as well, so a hat that is merely hidden still counts as
        // worn.
        return SceneTree::find(world().root(), name, SceneTree::Inactive::Included) != nullptr;
    };
    EXPECT_FALSE(isWorn("party_hat"));
    EXPECT_TRUE(world().find("Garland") && !world().find("BirthdayCake"));
    EXPECT_FALSE(world().find("ChallengeButton"));

    // Only the clock moves, with no new visit, so the screen has to notice the day by itself and
    // swap the garland for the cake.
    clock.setUtc({{2027, 1, 5}, {12, 0}});
    EXPECT_TRUE(runUntil([&] { return isWorn("party_hat") && world().find("BirthdayCake"); })) << "her own birthday";
    EXPECT_FALSE(world().find("Garland"));
}

TEST_F(ComingHome, ARobotThatIsChosenMeanwhileGetsNothingOfTheOthersBirthday)
{
    cloud.load({"seasons"});
    cloud.robot().data("status/dateOfBirth").set("2023-05-20T03:00:00Z");
    adoptKuro();
    signInOwner();
    // Keeps the birthday things on their way until Kuro has been chosen, so they arrive for a
    // robot that is no longer at home.
    cloud.switches.hold("seasonality/birthday");
    comeHome();
    ASSERT_TRUE(runUntil([&] { return !cloud.requests("seasonality/birthday").isEmpty(); }));
    choose("quor_Hontai_ChangeButton");
    tapText("Kuro");
    settleIn();
    cloud.switches.release();
    advance(3, coarseFrame);
    const auto count = [](const QString &name) {
        const auto things = SceneTree::subtree(world().root(), SceneTree::Inactive::Included);
        // Counts instead of finding, because a late answer could also hang up a second garland
        // beside Kuro's own.
        return std::ranges::count(things, name, &QObject::objectName);
    };
    EXPECT_EQ(count("party_hat"), 0);
    EXPECT_EQ(count("Garland"), 1);
}

} // namespace
