/*
 * Plays the hunt through the real room against a simulated server, checking the screen, the
 * robot's clips, the stored ticks and the requests sent. The helpers wait for a clip or a text,
 * turn the camera to a spot and tap it. The tests cover a find, an empty hole followed by a late
 * find, the keyboard, and the help after a failed start.
 */
#include "playroom/scene/testing/play_room_fixture.h"
#include "server/shop/feed_menu_type.h"

namespace {

class TreasureHunt : public PlayRoomTest {
public:
    using DigState = GameTreasureHuntController::DigState;

    static GameTreasureHuntController &hunt() { return *room().gameTreasureHuntController; }
    static QList<GameTreasureHuntTarget *> spots() { return SceneTree::all<GameTreasureHuntTarget>(world().root()); }
    [[nodiscard]] bool waitForClip(const QString &name)
    {
        return waitFor([&] { return robot().Animation->GetCurrentAnimationName(0) == name; });
    }
    // The extra half second lets a popup settle before the test taps in it.
    [[nodiscard]] bool waitForText(eStringID text)
    {
        const bool came = waitFor([&] { return isOnScreen(textOf(text)); });
        advance(0.5, tick);
        return came;
    }

    // Looks at the spot from close above first, so that its position falls inside the window and
    // can be tapped.
    void tapSpot(int index)
    {
        const QVector3D spot = spots()[index]->transform()->position();
        lookAt(spot, spot + QVector3D(0.1f, 0.8f, 0));
        tapAt(inWindow(spot));
    }
    qsizetype timesAskedOfRobot(const QString &behaviour)
    {
        return std::ranges::count_if(cloud.requests("POST /message"),
                                     [&](const auto &request) { return request.body.contains(behaviour.toUtf8()); });
    }
};

TEST_F(TreasureHunt, AFindGoesToTheGiftBoxAndTheRealRobotPlaysAlong)
{
    // Brings back the introduction that a first visit shows.
    Prefs::SetBool("TreasureHuntFirstTime", false);
    enter();
    shot("treasure_introduction");
    ASSERT_TRUE(confirm(QUOR_STR_GUD_OZLEPLAY_ANNOUNCE_03));
    advance(0.5, tick);
    ASSERT_EQ(spots().size(), 4);

    const auto *rarest = spots().last();
    // Out, in and out again of the 0.5 radius of the rarest grade, so both the start and the stop
    // of the sparkle are checked.
    for (const float distance : {0.8f, 0.3f, 0.8f}) {
        const QVector3D spot = rarest->transform()->position();
        // Stands the robot on the side of the spot that faces the room's origin.
        robot().transform()->setPosition(spot - spot.normalized() * distance);
        step(3);
        EXPECT_EQ(rarest->effect->isPlaying(), distance < 0.5f);
    }
    robot().transform()->setPosition({});
    advance(1, tick);
    lookAt(spots()[0]->transform()->position(), {0, 0.5f, -0.3f});
    shot("treasure_sparkles");

    tapSpot(0);
    ASSERT_TRUE(waitForText(QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_01));
    tap("DoNotShowAgain");
    shot("treasure_question");
    tapText("Cancel");
    advance(0.6, tick);
    // The box was ticked, but Cancel must neither store the tick nor start a dig.
    EXPECT_FALSE(Prefs::GetBool("TreasureHuntIsDoNotShowInTheFuture") || robot().Digdig->IsDigging);

    tapSpot(0);
    // The tick from the cancelled question is still set, so this OK stores it, as checked below.
    ASSERT_TRUE(confirm(QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_01));
    ASSERT_TRUE(waitForClip("dig_found"));
    EXPECT_LT(robot().transform()->position().distanceToPoint(spots()[0]->transform()->position()), 0.15);
    ASSERT_TRUE(waitForText(QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_02));
    EXPECT_TRUE(isOnScreen("5 coins!") && Prefs::GetBool("TreasureHuntIsDoNotShowInTheFuture"));
    shot("treasure_found");
    tapText("Close");
    advance(0.5, tick);
    EXPECT_FALSE(spots()[0]->effect->isPlaying());
    EXPECT_EQ(timesAskedOfRobot("bt.treasurehunt"), 1);
    // The dig is over on screen, but the real robot's 50 seconds are not, so its find has not been
    // sent yet.
    EXPECT_EQ(timesAskedOfRobot("bt.findtreasure"), 0);

    leave();
    // Leaving sends the pending find at once.
    EXPECT_EQ(timesAskedOfRobot("bt.findtreasure"), 1);
    open();
    advance(1, tick);
    // The server now allows no dig, so the second visit places no spots at all.
    EXPECT_TRUE(spots().isEmpty());
    EXPECT_EQ(hunt().digState, DigState::End);
}

TEST_F(TreasureHunt, AnEmptyHoleLeavesTheHuntOpenAndALateFindIsStillAnnounced)
{
    // Switches the question off, so that a tap leads straight to digging.
    Prefs::SetBool("TreasureHuntIsDoNotShowInTheFuture", true);
    cloud.switches.digFindsNothing = true;
    enter();
    tapSpot(0);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_OZLEPLAY_DIG));
    // The error popup doesn't wait for the robot, which is still in its last clip after the popup
    // is closed.
    ASSERT_TRUE(waitForClip("dig_nothing"));
    EXPECT_EQ(hunt().digState, DigState::Error);

    // Tapped during that one's last clip.
    cloud.switches.digFindsNothing = false;
    // Holds the answer back, so the robot has to go on searching until it arrives.
    cloud.switches.delay("POST /digdig", 8);
    // Called directly, because a tap on the screen would meet the robot instead.
    spots()[0]->OnTapped(); // The robot stands over it.
    advance(0.5, tick);
    // Must return at once, since the first dig is still running. The two requests counted below
    // are the empty dig and the late one.
    hunt().run(hunt().dig(spots()[1]->transform()->position(), 1));
    ASSERT_TRUE(waitForText(QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_02));
    EXPECT_EQ(cloud.requests("POST /digdig").size(), 2) << "one at a time";
    tapText("Go to gift box");
    EXPECT_TRUE(runUntilScene(SceneRoute::of(Screens::Feeding)->scene));
    EXPECT_EQ(app().reservedInitOpenFeedModeMenuType, int(MenuType::Present));
}

TEST_F(TreasureHunt, TheKeyboardLeadsToASparklingSpot)
{
    enter();
    QQuickItem *button = item("Dig");
    ASSERT_TRUE(button->isVisible());
    lookAt(spots()[0]->transform()->position(), {0, 0.5f, -0.3f});
    step();
    // The button for the keyboard has to lie over the spot itself, within 3 pixels.
    EXPECT_LT((centreOf(button) - inWindow(spots()[0]->transform()->position())).manhattanLength(), 3);
    // Allows up to 12 stops, so the test doesn't depend on the exact order of focus.
    for (int stops = 0; stops < 12 && !button->hasActiveFocus(); ++stops)
        press(Qt::Key_Tab);
    shot("treasure_by_key");
    press(Qt::Key_Return);
    EXPECT_TRUE(waitForText(QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_01));
}

TEST_F(TreasureHunt, TheHelpTellsHowItStandsAndTheBackKeyClosesIt)
{
    // A failed request for the hunt puts it in the Error state, which the help page must then
    // tell.
    cloud.switches.fail("GET /digdig", 500);
    enter();
    // Closes the popup about the failed request, which would otherwise cover the room.
    tapText("OK");
    advance(0.6, tick);
    for (const auto speak : {speakJapanese, speakEnglish}) {
        speak();
        const QString language = speak == speakEnglish ? "en" : "ja";
        tap("HelpButton");
        advance(0.5, tick);
        tap("HelpBackButton");
        shot("play_help_" + language);
        tap("HelpNextButton");
        EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_VAL_OZLEPLAY_DIGDIG_GUIDE_ERR)) && isOnScreen("09:00"));
        shot("play_help_hunt_" + language);
        pressBack();
        advance(1, tick);
        // The time stands on the hunt's help page, so its absence shows that the back key closed
        // the help.
        EXPECT_FALSE(isOnScreen("09:00"));
    }
    // With the help closed, the same key leaves the room.
    pressBack();
    EXPECT_TRUE(runUntilScene("1004_home"));
}

} // namespace
