/*
 * Plays whole visits to the play room and checks what the owner would see, from the greeting to
 * the way home, also when downloads fail or the robot gets stuck. The fixture opens and leaves the
 * room and turns places in it into taps. Switches of the cloud, the clock and scripted chance are
 * set before the room opens if they are to shape how it is built. The limits of the waits are
 * seconds on the test's clock.
 */
#include "core/prefs/flash_manager.h"
#include "engine/sound/sound_output.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/behaviour/called_states.h"
#include "playroom/events/room_resources.h"
#include "playroom/scene/debug_animations.h"
#include "playroom/scene/testing/play_room_fixture.h"
#include "playroom/scene/tv_movie.h"
#include "playroom/treasurehunt/treasure_hunt_points.h"
#include "ui/sound/sound_manager.h"

namespace {

class PlayRoom : public PlayRoomTest {
public:
    // Needs a room in which SetupPhotoStand has run, as it has after open(); before that there is
    // no stand to find.
    static PhotoStand::LoadingStatus stand() { return world().findByType<PhotoStand>()->Status(); }
};

using enum PhotoStand::LoadingStatus;

TEST_F(PlayRoom, TheRobotGreetsAndThenAnswersStrokesTapsAndCalls)
{
    // Keeps buildRoom waiting for its seasons. The 1.5 seconds below are well within the five that
    // it waits at most, so the curtain is still closed and the robot isn't there yet.
    cloud.switches.hold("GET master_bg.json");
    Util::Utility::GoToScene(Screens::PlayRoom);
    ASSERT_TRUE(runUntilScene("1006_play_common"));
    advance(1.5, tick);
    EXPECT_EQ(item("Curtain")->opacity(), 1);
    EXPECT_FALSE(world().find("OZLE_play") || AnimationDebugPanel::ozleDebug());
    shot("play_curtain");
    cloud.switches.release();

    ASSERT_TRUE(waitFor(State::Attract));
    EXPECT_TRUE(AnimationDebugPanel::ozleDebug() && EyeAnimationDebugPanel::ozleEye());
    advance(0.5, tick);
    // This tap comes too early, while the robot is still on its way to greet. It must not be kept
    // for later.
    tapAt(onRobot());
    EXPECT_FALSE(robot().Gesture->IsTappedCache());
    ASSERT_TRUE(waitFor([] { return robot().Animation->GetCurrentAnimationName(0) == "greet"; }));
    EXPECT_LT(robot().transform()->position().length(), 0.04);
    advance(1, tick);
    shot("play_greeting");
    ASSERT_TRUE(waitFor([] { return robot().Gesture->IsGesturesReady(); }));
    // setUpCamera began with Fixed and changes over when the robot's first action has finished.
    EXPECT_EQ(room().cameraManager->CurrentMode(), CameraMode::Focus);

    // A stroke begins to count somewhere between these two lengths: 1.9 seconds leave the count at
    // 0, and 2.1 bring it to 1.
    for (const auto &[seconds, strokes] : {std::pair{1.9, 0}, {2.1, 1}}) {
        stroke(seconds);
        ASSERT_TRUE(waitThrough(State::Stroking));
        EXPECT_EQ(counts().stroke.count, strokes);
    }
    tapAt(onRobot());
    ASSERT_TRUE(waitThrough(State::Tapped));
    EXPECT_EQ(counts().tap.count, 1);

    const QVector3D spot(-0.9f, 0, -1.3f);
    lookAt(spot, spot + QVector3D(0, 1, -0.3f));
    tapAt(inWindow(spot));
    // One tap on the floor doesn't send the robot off, but the next one does. A third, while it is
    // on its way, turns its skipping into running.
    EXPECT_FALSE(waitFor(State::TargetMove, 1.5));
    tapAt(inWindow(spot));
    ASSERT_TRUE(waitFor(State::TargetMove, 3));
    EXPECT_EQ(robot().Movement->CurrentMove, OZLEMovement::skip);
    tapAt(inWindow(spot));
    EXPECT_EQ(robot().Movement->CurrentMove, OZLEMovement::run);
    ASSERT_TRUE(waitThrough(State::TargetMove));
    EXPECT_LT(robot().transform()->position().distanceToPoint(spot), 0.05);
}

TEST_F(PlayRoom, OpensWithoutASeasonThatDoesNotCome)
{
    cloud.switches.hold("seasonality");
    Util::Utility::GoToScene(Screens::PlayRoom);
    ASSERT_TRUE(runUntilScene("1006_play_common"));
    // The two waits before the curtain take five seconds each at most, so 12 are enough. It can't
    // wait for the end of the start sequence, as open() does, because that goes on waiting for the
    // season.
    EXPECT_TRUE(waitFor([] { return bool(room().isRoomReady); }, 12));
}

TEST_F(PlayRoom, TellsOnceOfAShopInTrouble)
{
    cloud.switches.fail("/shop/", 500);
    // With this answer three seconds late, there is still something to come after the first dialog
    // has been closed. The five seconds after the tap on OK outlast it, so a second dialog would
    // be seen.
    cloud.switches.delay("GET /userItemList", 3);
    Util::Utility::GoToScene(Screens::PlayRoom);
    const QString error = textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    ASSERT_TRUE(waitFor([&] { return isOnScreen(error); }));
    advance(0.5, tick);
    tapText("OK");
    advance(5, 0.25);
    EXPECT_FALSE(isOnScreen(error));
}

TEST_F(PlayRoom, NothingLeavesTheRobotDeafToItsOwner)
{
    enter();
    // The wish is set before the cancel, so that it is already there when the robot drops what it
    // is doing.
    const auto special = [](const SpecialAnimationParams &params) {
        robot().SetParams(params);
        robot().Animation->ShouldPlaySpecialAnimation = true;
        robot().Cancel.SetCancel(OZLECancel::All);
    };
    QStringList started;
    QObject::connect(EventBroker::Find(), &EventBroker::OnOzleSpecialAnimationStart,
                     [&](const QString &tag) { started.append(tag); });

    // Neither of these can go as planned: one has nothing to play, the other a target that can't
    // be reached. Each must still begin, report its tag once and end.
    special({.TagForStart = "without clips"});
    EXPECT_TRUE(waitThrough(State::SpecialAnimation));
    special({.DestinationTarget = object("Sofa"), .TagForStart = "out of reach"});
    EXPECT_TRUE(waitThrough(State::SpecialAnimation));
    EXPECT_EQ(started, (QStringList{"without clips", "out of reach"}));

    // Locks all modes from the first stroke to the last tap, which relies on their order in the
    // enum. Strokes and taps then find no animation of their own and must end all the same.
    for (int mode = int(OZLEAnimationMode::Stroking_HeadDown);
         mode <= int(OZLEAnimationMode::Tapped_Animation_HighFive); ++mode)
        robot().Animation->LockAnimation(OZLEAnimationMode(mode));
    // The walk towards the sofa may have left it anywhere, and the strokes and taps need it in the
    // open.
    robot().transform()->setPosition({});
    step(30);
    stroke(0.5);
    EXPECT_TRUE(waitFor([] { return robot().stateName() != State::Stroking; }, 1));
    // The first tap may make the robot turn to its owner; the second finds it turned already.
    for (int facingAlready = 0; facingAlready < 2; ++facingAlready) {
        tapAt(onRobot());
        EXPECT_TRUE(waitThrough(State::Tapped));
    }
}

TEST_F(PlayRoom, ARobotThatIsStuckGoesOnAsIfItHadArrived)
{
    const auto getsOutOf = [this](State walk) {
        // waitFor asks this before each tick, so the robot is put back to its spot every time and
        // never gets anywhere.
        const auto hasLeft = [walk, spot = robot().transform()->position()] {
            robot().transform()->setPosition(spot);
            return robot().stateName() != walk;
        };
        // It must keep trying for 4.5 seconds and then give up within another 8. Leaving sooner is
        // a failure too.
        return !waitFor(hasLeft, 4.5) && waitFor(hasLeft, 8);
    };
    open();
    EXPECT_TRUE(getsOutOf(State::Attract));

    ASSERT_TRUE(waitFor(State::Idle_Walk, 120));
    EXPECT_TRUE(getsOutOf(State::Idle_Walk));

    robot().TargetMoveManager->IsTargetMoving = true;
    ASSERT_TRUE(waitFor(State::TargetMove));
    EXPECT_TRUE(getsOutOf(State::TargetMove));
}

TEST_F(PlayRoom, TheRobotCanStandOnEveryPointThatItIsSentTo)
{
    open();
    auto *locators = world().findByType<LocatorManager>();
    const auto digPoints = world().findByType<TreasureHuntPoints>()->digginglocation().points;
    // With an empty list the loops below would pass without having checked a single point.
    ASSERT_EQ(digPoints.size(), 10);
    for (const QVector3D point : locators->WalkPoints() + locators->PhotoStandStartPoints() + digPoints)
        EXPECT_TRUE(NavSurface::find()->mesh().nearestPoint(point, 0.02f)) << point.x() << ", " << point.z();
    for (const QVector3D point : digPoints) {
        // Each place to dig also needs a walk point less than 0.5 away.
        const auto isNear = [=](QVector3D walked) { return walked.distanceToPoint(point) < 0.5f; };
        EXPECT_TRUE(std::ranges::any_of(locators->WalkPoints(), isNear)) << point.x() << ", " << point.z();
    }
}

TEST_F(PlayRoom, ThePhotoStandOpensTheNewestPhotoAndTheWayBackEndsBesideIt)
{
    open();
    ASSERT_EQ(stand(), LoadCompleted);
    tapThing("PhotoStand", 0.1f);
    ASSERT_TRUE(runUntilScene(SceneRoute::of(Screens::PhotoViewer)->scene));
    const QString cpid = FlashManager::Instance().Get<QString>(FlashManager::Key::PhotoListCpid);
    // The viewer is handed the photo whose thumbnail the stand has loaded, and it was loaded just
    // once.
    EXPECT_EQ(cloud.requests("GET /photos/" + cpid + "/thumbnail").size(), 1);

    // Only what the second visit asks for may count below.
    cloud.forgetRequests();
    advance(1, tick);
    // These two are what startSequence reads: the first puts robot and camera by the stand, the
    // second has it show the photo of the last visit.
    FlashManager::Instance().Set(FlashManager::Key::PlayStartMode, PlayStartMode::PhotoStand);
    FlashManager::Instance().Set(FlashManager::Key::PlayPhotoStandUseCache, true);
    open();
    EXPECT_EQ(stand(), LoadCompleted);
    EXPECT_TRUE(cloud.requests("GET /photos").isEmpty());
    // On the way back the robot is ready as soon as the room is, without a wait for a greeting.
    EXPECT_TRUE(robot().Gesture->IsGesturesReady());
    EXPECT_LT(robot().transform()->position().distanceToPoint(positionOf(object("PhotoStand"))), 0.9);
    advance(0.6, tick);
    shot("play_photo_stand");
}

TEST_F(PlayRoom, TheWayBackLeadsHomeAlsoFromTheRobotsPage)
{
    emptyScreens(*this, {Screens::RobotPage});
    Util::Utility::GoToScene(Screens::RobotPage);
    ASSERT_TRUE(runUntilScene("1010_hontaiscreen"));
    open();
    // The visit came from the robot's page, yet leave() expects the home screen.
    leave();
}

TEST_F(PlayRoom, WithoutAPhotoThereIsNoStandToTap)
{
    // The answer arrives, but it is no picture, so the stand must report a failure. The tap that
    // follows must not get in the way of leaving.
    cloud.switches.answer("GET /thumbnail", standin::Response(QByteArray("no picture"), "text/plain"));
    open();
    EXPECT_EQ(stand(), LoadFailed);
    tapThing("PhotoStand", 0.1f);
    leave();

    cloud.robot().data("setting/camera/shootEnabled").set(false);
    open();
    EXPECT_EQ(stand(), NotDisplay);
}

TEST_F(PlayRoom, FollowsHourWeatherAndSeason)
{
    // Hour and chance choose the scene: 10:00 gives _d, 17:00 gives _s and 20:01 gives _n, while
    // 0.9 in June adds the rain.
    const std::tuple<QDateTime, double, QString> visits[] = {
        {{{2026, 4, 1}, {10, 0}}, 0.0, "1006_play_room01_d"},
        {{{2026, 6, 20}, {11, 0}}, 0.9, "1006_play_room01_d_rain"},
        {{{2026, 10, 10}, {17, 0}}, 0.0, "1006_play_room01_s"},
        {{{2026, 12, 27}, {20, 1}}, 0.0, "1006_play_room01_n"},
    };
    await(BackgroundSceneSelector::UpdateMaster());
    for (const auto &[time, luck, scene] : visits) {
        clock.setUtc(time);
        Chance::script({luck});
        // Called right after the script, so that its one number goes to the choice of the scene.
        // The visit must then show that same scene.
        BackgroundSceneSelector::GetBgSceneInfo();
        open();
        EXPECT_EQ(room().CurrentBgScene.SceneName(), scene);
        EXPECT_TRUE(Renderer::of(object("bg/room01/room01/garden"))->material().hasTexture("_MainTex"));
        EXPECT_EQ(world().find("Firework") != nullptr, time.time().hour() == 20);
        advance(2, tick);
        shot(scene);
        leave();
    }
}

TEST_F(PlayRoom, StandsWithItsOwnColoursWhenNothingCanBeDownloaded)
{
    clock.setUtc({{2026, 10, 10}, {12, 0}});
    cloud.switches.fail("GET master_bg.json", 500);
    cloud.switches.fail("GET bg_material_variants", 500);
    open();
    // With neither list nor variants, the tree has to keep the colour that it was made with.
    EXPECT_EQ(Renderer::of(object("bg/room01/room01/tree"))->material().color(), QColor("#f0a850"));
}

TEST_F(PlayRoom, ItsThingsAnswerTapsAndTheClock)
{
    // Ten seconds before three o'clock. The two rounds with the fan take about three of them, so
    // tea time is still to come when it is first looked for.
    clock.setUtc({clock.local().date(), QTime(14, 59, 50)});
    open();
    const auto fanSpeed = [this] { return object("Fan")->property("speed").toDouble(); };
    for (const bool turns : {true, false}) {
        tapThing("Fan", 0.3f);
        advance(1.5, tick);
        EXPECT_EQ(fanSpeed() > 0, turns);
    }

    RoomResources::thing("prefab/1006_play/3D/arrangement/winter/XmasTree").instantiate(object("event_root_01"));
    step(2);
    EXPECT_FALSE(Util::Utility::GetSoundManager()->IsPlayingBgm());
    EXPECT_FALSE(world().find("TeaTime"));
    EXPECT_TRUE(waitFor([] { return world().find("TeaTime") != nullptr; }, 10));
    // Here the tree is left alone, and the music returns by itself.
    EXPECT_TRUE(waitFor([] { return Util::Utility::GetSoundManager()->IsPlayingBgm(); }, 7));

    QObject *tree =
        RoomResources::thing("prefab/1006_play/3D/arrangement/winter/XmasTree").instantiate(object("event_root_01"));
    step(2);
    EXPECT_FALSE(Util::Utility::GetSoundManager()->IsPlayingBgm());
    world().destroy(tree);
    step(3);
    EXPECT_TRUE(Util::Utility::GetSoundManager()->IsPlayingBgm()) << "The room isn't silent when the tree goes early";

    const Material3D tv = SceneTree::first<Renderer>(object("furniture_telvar_01"))->material();
    EXPECT_TRUE(tv.hasTexture("_MainTex"));
    // Four pictures, a quarter turn apart, each taken from behind the middle of the room and
    // looking across it.
    for (const int yaw : {0, 90, 180, 270}) {
        const QVector3D ahead = Space::euler(0, float(yaw), 0) * Space::forward;
        lookAt(ahead * 2 + Space::up * 0.3f, ahead * -1.7f + Space::up * 1.1f);
        shot(QString("play_room_%1").arg(yaw));
    }
}

TEST_F(PlayRoom, AnEveningOfAugust2018HasItsEffectsAndFireworksAndTheTvCouldPlay)
{
    clock.setUtc({{2018, 8, 11}, {20, 14, 55}});
    // The download has to fail, or it could replace the effects that are set by hand below.
    cloud.switches.fail("GET master_bg.json", 500);
    // The first effect doesn't exist, and it must not keep the fireflies after it from appearing.
    BackgroundSceneSelector::MasterData().effectRawData = {{{"summer", {{"play/missing", "fireflies"}}}},
                                                           {{"summer", "08-01 00:00:00", "09-01 00:00:00"}}};
    open();
    EXPECT_TRUE(world().find("fireflies"));
    EXPECT_FALSE(world().find("Firework"));
    // The clock was set to 20:14:55, so a quarter past is at most five seconds away and six are
    // enough.
    EXPECT_TRUE(waitFor([] { return world().find("Firework") != nullptr; }, 6));

    room().SetupTVMovie();
    EXPECT_TRUE(waitFor([] { return world().findByType<TVMovie>()->state == TVMovie::State::Playing; }, 2));
    leave();
}

} // namespace
