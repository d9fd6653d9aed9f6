/*
 * Drives the eyes and voices screens as the owner would and checks what is shown, what was
 * requested and what the robot ends up wearing. A test goes to a screen, changes the cloud or the
 * robot behind the app's back where it needs to, then taps. shown() puts the ids into one string,
 * so that one comparison covers the skin in use, the others and their order.
 */
#include "contents/skins/skin_page.h"
#include "contents/testing/contents_fixture.h"

namespace {

using enum eStringID;

class Skins : public ContentsTest {
public:
    quor_1046_content_behavior_SceneManager &screen()
    {
        return *world().findByType<quor_1046_content_behavior_SceneManager>();
    }
    quor_1047_content_Infomation &page() { return *screen().m_contentInfomation; }
    // "in use | the list"
    QString shown()
    {
        QStringList ids{screen().inUse->value("skinId").toString(), "|"};
        for (int row = 0; row < screen().skins.count(); ++row)
            ids << screen().skins.at(row)["skinId"].toString();
        return ids.join(' ');
    }
    void open(const QString &skinId)
    {
        screen().open(skinId);
        settle();
    }
    qsizetype writes() { return cloud.requests("PUT /systemSetting/desired").size(); }
};

TEST_F(Skins, TheOwnerGoesFromTheMenuToOtherEyesWhichTheRobotFirstInstalls)
{
    go(Screens::Contents);
    EXPECT_TRUE(isOnScreen("Hazel") && isOnScreen("Puppy"));
    // The menu's own requests are forgotten here, so that the empty lists below prove the Eyes
    // screen asked for nothing itself.
    cloud.forgetRequests();
    choose("Eyes");
    EXPECT_EQ(shown(), "default | heart star blue green flower odd ring violet");
    EXPECT_TRUE(cloud.requests("/contentList").isEmpty() && cloud.requests("/contents/search").isEmpty());

    choose("Starry night");
    // Changed on the robot after the app has read its settings: a write built from the old copy
    // would set the volume back.
    cloud.robot().data("setting/general/volume/percent").set(35);
    tapText("Change");
    // The tap's flow is still running, so begin() drops this second one; hence the single write
    // below.
    page().Change();
    settle();
    EXPECT_EQ(cloud.requests("POST /desiredContents").value(0).body, R"({"cmid": "eyes-star"})");
    EXPECT_EQ(writes(), 1);
    EXPECT_EQ(cloud.robot().data("setting/eyes/skinId").text(), "star");
    EXPECT_EQ(cloud.robot().data("setting/general/volume/percent").integer(), 35) << "changed elsewhere meanwhile";
    EXPECT_EQ(app().GetCurrentRobotInfo().eyeSkinId, "star");
    EXPECT_TRUE(isOnScreen("In use") && !isOnScreen("Change"));

    back();
    EXPECT_EQ(shown(), "star | heart default blue green flower odd ring violet");
    back();
    EXPECT_TRUE(world().sceneName() == "1022_hontai_contents" && isOnScreen("Starry night"));
}

TEST_F(Skins, AChangeThatFailsSaysWhyAndCanBeTriedAgain)
{
    // An install that fails stops before the setting, so deep and chime expect no write. default
    // is a standard skin and needs no install, so the same Stubborn robot gets one write there.
    // The last gentle fails when the setting is read, which also comes before a write.
    const struct {
        QString skinId;
        std::function<void()> mishap;
        eStringID told;
        int writes;
    } cases[] = {
        {"gentle", [&] { cloud.switches.robotTemper = Temper::Silent; }, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, 1},
        {"deep", [&] { cloud.switches.robotTemper = Temper::Stubborn; }, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, 0},
        {"chime", [&] { cloud.switches.fail("POST /desiredContents", 500); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR, 0},
        {"default", [&] { cloud.switches.robotTemper = Temper::Stubborn; }, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, 1},
        {"gentle", [&] { cloud.switches.fail("GET /systemSetting", 500); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR, 0},
    };
    go(Screens::Voices);
    for (const auto &given : cases) {
        SCOPED_TRACE(qPrintable(given.skinId));
        open(given.skinId);
        cloud.forgetRequests();
        given.mishap();
        choose("Change");
        EXPECT_TRUE(isTold(given.told));
        EXPECT_EQ(writes(), given.writes);

        // The page is still open after the failure, so the same button has to work once the mishap
        // is over.
        cloud.switches.clear();
        choose("Change");
        EXPECT_TRUE(shown().startsWith(given.skinId) && *page().isInUse);
        back();
    }
}

TEST_F(Skins, AChangeWithoutAnAnswerShowsWhatTheRobotWears)
{
    go(Screens::Eyes);
    open("blue");
    // The write's answer is held up, so the page has to learn from the robot's own setting that
    // the change went through.
    cloud.switches.delay("PUT /desired", 100, 1);
    choose("Change");
    EXPECT_TRUE(isOnScreen("In use") && !isOnScreen("Change"));
    back();
    EXPECT_TRUE(shown().startsWith("blue |"));
}

TEST_F(Skins, ARobotThatFirstReportsSomethingElseStillGetsItsNewEyes)
{
    go(Screens::Eyes);
    open("blue");
    cloud.robot().data("hesitates").set(true);
    choose("Change");
    EXPECT_TRUE(isOnScreen("In use") && !isOnScreen("Change"));
}

TEST_F(Skins, ASkinThatWasChosenElsewhereMeanwhileIsNotWrittenAgain)
{
    go(Screens::Eyes);
    open("blue");
    // The app's cache still names the old eyes, so zero writes mean that the change looked at the
    // current setting first.
    cloud.robot().data("setting/eyes/skinId").set("blue");
    choose("Change");
    EXPECT_EQ(writes(), 0);
    EXPECT_TRUE(shown().startsWith("blue |"));

    page().BaseChange();
    settle();
    EXPECT_TRUE(shown().startsWith("default |") && isOnScreen("Current eyes"));
}

TEST_F(Skins, AnUpdateInstallsTheSkinInUseAgainAndWritesNoSetting)
{
    go(Screens::Eyes);
    // Set by hand: showList() leaves the Type alone, and entryOf() hands it to the page with the
    // skin in use.
    screen().EquipmentEyesDetails.Type = eyesDetails::DEFAULT_UPDATE;
    open("default");
    choose(textOf(QUOR_STR_BTN_EYE_DETAIL_UPDATE));
    EXPECT_EQ(cloud.requests("POST /desiredContents").size(), 1);
    EXPECT_EQ(writes(), 0);
    EXPECT_TRUE(*page().isInUse && !*page().offersUpdate);
}

TEST_F(Skins, TheListStandsFromTheFilesWhileTheServerIsSlow)
{
    go(Screens::Eyes);
    const QString before = shown();
    restartApp();
    speakEnglish();
    signInOwner();
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    cloud.switches.hold("/contents/search");
    load("1046_hontai_content_eyetheme");
    // settle() would run into its limit here, since the held request keeps the count above zero.
    advance(0.5);
    EXPECT_EQ(shown(), before);
    EXPECT_FALSE(UIDisabledManager::Enable());

    // Replacing the scene removes the screen, whose removed() stops the held request.
    loadQml("Item {}");
    step(2);
    EXPECT_EQ(quorAPIController::Instance().RequestCount(), 0);
}

TEST_F(Skins, LimitedEyesAreListedAtEveryVisitAndShownWhileTheyAreInUse)
{
    cloud.data("premiumContents").set(standin::List{"eyes-star", "eyes-heart"});
    cloud.robot().data("setting/eyes/skinId").set("star");
    for (int visit = 0; visit < 2; ++visit) {
        go(Screens::Eyes);
        // star is worn and heart isn't, so limited skins are checked both above the list and in
        // it.
        EXPECT_EQ(shown(), "star | heart default blue green flower odd ring violet");
    }
}

TEST_F(Skins, WithoutTheBasicDataTheScreenSaysSoAndOffersAnotherTry)
{
    cloud.switches.fail("/contentList", 500);
    go(Screens::Eyes);
    EXPECT_TRUE(isTold(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_EQ(screen().skins.count(), 0);
    cloud.switches.clear();
    choose("Try again");
    EXPECT_GT(screen().skins.count(), 0);
    EXPECT_FALSE(isOnScreen("Try again"));
}

TEST_F(Skins, AFirstVisitWhoseDetailsCantBeReadOffersAnotherTryToo)
{
    // The basic data arrives but no details do. With no files from an earlier visit to fill the
    // gap, the list stays empty and setUp() sets hasFailed.
    cloud.switches.fail("/contents/search", 500);
    go(Screens::Eyes);
    EXPECT_FALSE(*screen().isListShown);
    cloud.switches.clear();
    choose("Try again");
    EXPECT_GT(screen().skins.count(), 0);
}

TEST_F(Skins, TheMenuAlsoOpensTheWardrobe)
{
    cloud.load({"shop"});
    go(Screens::Contents);
    tapText("Change wearables");
    ASSERT_TRUE(runUntil([&] { return isOnScreen("will be downloaded"); }, 5));
    step(2);
    tap("DownloadProgress_Canvas/YesButton");
    ASSERT_TRUE(runUntil([&] { return isOnScreen("Headgear"); }, 20));
    settle();
    back();
    EXPECT_TRUE(isOnScreen("Hazel"));
}

TEST_F(Skins, LookRightInBothLanguages)
{
    using enum quor00_TextManager::eLanguage;
    // look() ends each picture's name with the language, so the second round doesn't overwrite the
    // first.
    for (const auto language : {English, Japanese}) {
        quor00_TextManager::setSystemLanguage(language);
        go(Screens::Contents);
        look("contents_menu");
        for (const auto &[screenId, skinId] : {std::pair(Screens::Eyes, "star"), {Screens::Voices, "default"}}) {
            go(screenId);
            look(QString("skins_%1").arg(screenId));
            open(skinId);
            look(QString("skin_%1").arg(screenId));
        }
    }
}

} // namespace
