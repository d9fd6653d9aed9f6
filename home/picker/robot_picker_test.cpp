/*
 * Plays a change of robot on the home screen, from the opened picker to the picked robot standing
 * there. The owner starts with Mochi (mivo-1) as the current robot and Kuro (mivo-2) as the other.
 * Most tests first come home, then spoil something through the cloud's switches, pick Kuro and let
 * the screen settle. What counts afterwards is the app's state, what is on screen and which
 * requests the cloud has seen.
 */
#include "home/testing/home_screen_fixture.h"
#include "server/rest/brain_memory.h"

namespace {

using Emotion = RobotInfo::eEmotion;
using Row = quor_1032_hontai_scroll_Item;

class Picker : public HomeScreenTest {
public:
    Picker()
    {
        adoptKuro();
        signInOwner();
    }

    void open() { choose("quor_Hontai_ChangeButton"); }
    // Joins the rows in scene order as name and personality. Trimming drops the space left behind
    // a name whose personality is not known yet, as with Kuro in "Mochi Curious, Kuro".
    QString rows()
    {
        QStringList lines;
        for (const Row *row : SceneTree::all<Row>(world().root()))
            lines.append((*row->m_Name_Text + ' ' + *row->m_Personality_Text).trimmed());
        return lines.join(", ");
    }
};

TEST_F(Picker, ListsTheOthersYoungestFirstAndLearnsTheirPersonalities)
{
    comeHome();
    open();
    advance(4, coarseFrame);
    EXPECT_EQ(rows(), "Mochi Curious, Kuro Shy") << "Kuro had to be asked for its memory first";
    pressBack();
    advance(0.4);

    app().RegisterRobot(
        {.cdid = "old", .name = "Taro", .userSetupCompleted = true, .birthDay = "2019-01-01T00:00:00Z"});
    // Neither this robot nor Hime has userSetupCompleted set. Hime, with a birthday and in
    // hospital, is listed all the same, while mivo, with neither, is not.
    app().RegisterRobot({.cdid = "boxed", .name = "mivo"});
    app().RegisterRobot({.cdid = "ill", .name = "Hime", .birthDay = "2026-01-01T00:00:00Z", .hospitalized = true});
    open();
    // Read before time moves on, so the rows still have names only. Hime, born in 2026, comes
    // before Kuro, and Taro, born in 2019, comes last.
    EXPECT_EQ(rows(), "Mochi, Hime, Kuro, Taro");
    look("picker");
}

TEST_F(Picker, GivesUpQuietlyOnARobotThatNeverReportsAndStopsWhenClosed)
{
    comeHome();
    cloud.switches.robotTemper = Temper::Silent;
    cloud.forgetRequests();
    open();
    advance(8, coarseFrame);
    EXPECT_EQ(rows(), "Mochi Curious, Kuro");
    // Kuro is sent three messages within the eight seconds, and then its row simply stays without
    // a personality.
    EXPECT_EQ(cloud.requests("POST /devices/mivo-2/message").size(), 3);

    pressBack();
    advance(0.4);
    cloud.forgetRequests();
    cloud.switches.fail("GET /brain", 500);
    open();
    pressBack();
    advance(3, coarseFrame);
    // Closing at once must end the loop over the rows: the request for the first robot has gone
    // out, and none follows for the second.
    EXPECT_EQ(cloud.requests("GET /brain").size(), 1);
    EXPECT_FALSE(hasLogged("show error_popup"));
}

TEST_F(Picker, HomeChangesToThePickedRobotInPlace)
{
    Prefs::SetEnum("UserRegion", UserRegion::US);
    comeHome();
    // The collar belongs to Mochi's clothes. Waiting for it here gives its absence after the
    // change a meaning.
    ASSERT_TRUE(runUntil([] { return world().find("red_collar"); }));
    const QObject *scene = world().sceneRoot();
    const auto coat = [&] { return quor_06_play::OZLEAppearance::materialOf(object("Mivo"), "ozle_body").color(); };
    const QColor mochisCoat = coat();
    // Renamed in the cloud after Kuro's name was already known here, so "Kurosuke" on screen
    // proves that the change reads the name again.
    cloud.data("robots/mivo-2/setting/general/name").set("Kurosuke");
    popups.clear();

    open();
    tapText("Kuro");
    settleIn();
    advance(3, coarseFrame);
    look("kuro");
    // The same root object means that the scene was not loaded anew.
    EXPECT_EQ(world().sceneRoot(), scene);
    EXPECT_EQ(Prefs::GetString("RobotCdidSelected"), "mivo-2");
    EXPECT_TRUE(isOnScreen("Kurosuke"));
    EXPECT_NE(coat(), mochisCoat);
    EXPECT_FALSE(world().find("red_collar"));
    EXPECT_EQ(app().LastEmotion, Emotion::Sadness);
    EXPECT_EQ(popups.join(' '), "BackupBioInfoPopup");
    EXPECT_EQ(cloud.requests("POST /robots/mivo-2/popupHistories").size(), 1);
}

TEST_F(Picker, ALateBrainAnswerStaysWithItsOwnRobot)
{
    comeHome();
    // Without a stored memory the home screen has to ask for Mochi's brain, and that answer is
    // held back until Kuro has taken over.
    app().SetRobotBrainMemory("mivo-1", nullptr);
    cloud.forgetRequests();
    cloud.switches.hold("GET /robots/mivo-1/brain", 1);
    load("1004_home");
    ASSERT_TRUE(runUntil([&] { return !cloud.requests("GET /brain").isEmpty(); }));
    advance(0.2);
    part<RobotPicker>().ShowHontaiChangePopup();
    part<RobotPicker>().onClick_HontaiChangeItem(0);
    settleIn();
    // Emptied once more after the change, so the memory found at the end can only have come later
    // than this.
    app().SetRobotBrainMemory("mivo-1", nullptr);

    cloud.switches.release();
    advance(1);
    EXPECT_EQ(robot().Emotion(), Emotion::Sadness);
    EXPECT_EQ(app().LastEmotion, Emotion::Sadness);
    // Kuro's sadness shows as a negative value here. Mochi's late answer must not overwrite it.
    EXPECT_LT(app().FindRobotInfo("mivo-2")->brainMemory->emotion->joy_sadness, 0);
    EXPECT_TRUE(app().FindRobotInfo("mivo-1")->brainMemory);
}

TEST_F(Picker, ARobotThatIsPickedDuringTheStartWaitsForItsEnd)
{
    // Keeps the start of the home screen busy for three seconds, so the pick falls into the middle
    // of it.
    cloud.switches.delay("GET /presents", 3);
    load("1004_home");
    part<RobotPicker>().ShowHontaiChangePopup();
    part<RobotPicker>().onClick_HontaiChangeItem(0);
    settleIn();
    EXPECT_EQ(app().cdid(), "mivo-2");
    EXPECT_FALSE(part<HomeMenus>().menuEntries->isEmpty());
    EXPECT_TRUE(runUntil([] { return app().LastEmotion == Emotion::Sadness; }, 2));
}

TEST_F(Picker, TheChangeGoesThroughWithoutANetwork)
{
    cloud.switches.fail("fashions", 500);
    comeHome();
    advance(22, 0.25);
    fakePhone.state.network = Phone::Network::None;
    open();
    const double began = clock.now();
    tapText("Kuro");
    settleIn();
    // Every request fails now, yet the change has to finish within ten seconds and close the
    // picker.
    EXPECT_LT(clock.now() - began, 10);
    EXPECT_EQ(app().cdid(), "mivo-2");
    EXPECT_FALSE(item("quor_1032_Hontai_Change_Canvas")->isVisible());
}

TEST_F(Picker, TheChangedRobotDoesNotWearTheOthersClothesWhenTheShopIsDown)
{
    comeHome();
    ASSERT_TRUE(runUntil([] { return world().find("red_collar"); }));
    cloud.switches.fail("userItemList", 500);
    open();
    tapText("Kuro");
    settleIn();
    EXPECT_FALSE(world().find("red_collar"));
}

TEST_F(Picker, TheChangeDoesNotWaitLongForTheOtherClothes)
{
    comeHome();
    ASSERT_TRUE(runUntil([] { return world().find("red_collar"); }));
    // Never released in this test, so the change has to stop waiting for the list by itself, and
    // Mochi's collar must be gone even then.
    cloud.switches.hold("userItemList");
    open();
    const double began = clock.now();
    tapText("Kuro");
    settleIn();
    EXPECT_LT(clock.now() - began, 12);
    EXPECT_FALSE(world().find("red_collar"));
}

TEST_F(Picker, ANewsItemAboutAnotherRobotThatLeadsBackHomeFindsThatRobotThere)
{
    comeHome();
    choose("NewsButton");
    // The news item names mivo-2 while Mochi is the current robot, so following it home has to
    // change robots as well.
    part<quor_1009_news_NewsManager>().DispNewsDetail({.type = "learning",
                                                       .url = QString(),
                                                       .isFromHontai = true,
                                                       .cdid = "mivo-2",
                                                       .transitionRaw = static_newsfeed_Data::Transition{"home"}});
    advance(0.5);
    tap("ActionButton");
    advance(4, coarseFrame);
    settleIn();
    EXPECT_TRUE(isOnScreen("Kuro"));
    EXPECT_EQ(app().LastEmotion, Emotion::Sadness);
}

} // namespace
