/*
 * Plays touches into a loaded room and checks where the camera ends up, which pictures show and
 * what the robot's gestures record. The fixture puts a robot, a room and a screen around one
 * CameraManager. A test picks a mode, moves fingers, robot or walls, and reads the camera's
 * position or the Focus controller's fields. The expected numbers follow from the controllers'
 * default settings, so a changed default breaks them.
 */
#include "robot3d/camera/gesture_overlays.h"
#include "robot3d/testing/robot_fixture.h"

using namespace quor_06_play;

namespace {

class Cameras : public RobotTest {
protected:
    void SetUp() override
    {
        // Node positions in this markup are in centimetres, while collider sizes and the positions
        // that tests set are in metres: the Door at x: 38 faces the box at -0.38. The four walls
        // form a square with inner faces 0.33 from its middle. It hangs 5 metres up until a test
        // brings it down.
        loadRoom(R"(TapGesture {} ScreenTransformGesture { id: stroke }
                    OZLEGesture { id: gesture; cameraManager: rig.manager; ozleEffect: robot.effect })",
                 R"(Node { z: 50; y: 15; PlayableItem {} SphereCollider { radius: 0.04 } }
                    Node { z: 70; BoxCollider { size: Qt.vector3d(4, 4, 0.01); isTrigger: true } }
                    Node {
                        objectName: "Pen"; y: 500
                        Node { objectName: "Door"; x: 38; BoxCollider { size: Qt.vector3d(0.1, 1, 1) } }
                        BoxCollider { center: Qt.vector3d(-0.38, 0, 0); size: Qt.vector3d(0.1, 1, 1) }
                        BoxCollider { center: Qt.vector3d(0, 0, 0.38); size: Qt.vector3d(1, 1, 0.1) }
                        BoxCollider { center: Qt.vector3d(0, 0, -0.38); size: Qt.vector3d(1, 1, 0.1) }
                    })",
                 R"(ZoomIndicatorView { objectName: "Zoom"; x: 720; y: 300 }
                    TranslatingImageView { objectName: "Turn"; cameraManager: rig.manager }
                    StrokingImageView { ozleGesture: gesture; screenTransformGesture: stroke })");
        component<ZoomIndicator>("Zoom").OnSceneLoaded();
        component<TranslatingImage>("Turn").OnSceneLoaded();
        manager = &rig<CameraManager>();
        focus = &rig<FocusModeCameraGestureController>();
        background = &component<BackgroundGestureHandler>("Room");
    }

    QVector3D camera() { return transform("Camera_3D_default").position(); }
    float distanceTo(QVector3D point) { return camera().distanceToPoint(point); }
    QPoint onRobot() { return windowPoint({0, 0.15f, 0}); }

    void pinch(int from, int to)
    {
        touch({{200 - from, 650}, {200 + from, 650}});
        for (int frame = 1; frame <= 20; ++frame) {
            const int reach = from + (to - from) * frame / 20;
            touch({{200 - reach, 650}, {200 + reach, 650}});
        }
        touch({});
        // Smoothed movement goes on after the fingers lift. At 10 metres a second, 0.3 seconds
        // cover 3 metres, more than the whole Focus range from 0.5 to 2.
        advance(0.3);
    }

    CameraManager *manager = nullptr;
    FocusModeCameraGestureController *focus = nullptr;
    BackgroundGestureHandler *background = nullptr;
};

} // namespace

TEST_F(Cameras, OneFingerTurnsTheViewAndTwoZoom)
{
    manager->SetCurrentMode(CameraMode::Focus);
    // At pitch -20 and distance 1 the camera is sin 20 = 0.342 above its target and cos 20 = 0.94
    // away along the floor.
    EXPECT_TRUE(isNear(camera(), {0, 0.15f + 0.342f, -0.94f}, 0.001f));
    touch({{100, 600}});
    touch({{325, 650}});
    EXPECT_TRUE(item("TranslatingImage")->isVisible());
    shot("turning");
    touch({});
    // The finger went 225 pixels right and 50 down, and a pixel counts as two gesture units here:
    // yaw 180 + 0.2 * 450 = 270, pitch -20 - 0.1 * 100 = -30.
    EXPECT_EQ(focus->baseAngle, QVector2D(-30, 270));
    EXPECT_FALSE(item("TranslatingImage")->isVisible());

    pinch(40, 190);
    EXPECT_NEAR(distanceTo(focus->CameraTargetPos()), 0.5, 0.001);
    EXPECT_EQ(focus->baseAngle, QVector2D(-30, 270));
    EXPECT_EQ(item("Zoom")->opacity(), 1);
    shot("zoomed");
    pinch(190, 20);
    EXPECT_NEAR(distanceTo(focus->CameraTargetPos()), 2, 0.001);
    advance(3.2);
    EXPECT_EQ(item("Zoom")->opacity(), 0);
}

TEST_F(Cameras, ItFollowsTheRobotAndStopsAtWallsOnly)
{
    focus->baseAngle = {0, 180};
    manager->SetCurrentMode(CameraMode::Focus);
    EXPECT_FALSE(focus->isBlockedObstacle);

    transform("Mivo").setPosition({0, 0, -0.7f});
    advance(0.2);
    // The wall's face is at z = -1.5, 0.8 from the robot. Less nearDistanceFix that leaves 0.65,
    // hence -0.7 - 0.65 = -1.35. FreeSide only turns away below 0.55.
    EXPECT_TRUE(isNear(camera(), {0, 0.15f, -1.35f}, 0.002f));
    EXPECT_EQ(focus->blockedObstacleName, "Wall");
}

TEST_F(Cameras, ItLooksFromAFreeSideWhileAWallIsInTheWayOfTheOwnersOwn)
{
    focus->baseAngle = {0, 180};
    manager->SetCurrentMode(CameraMode::Focus);
    // Checked at each step, because the robot must not vanish even briefly. The camera starts to
    // turn when its room falls below 0.55, and the robot would be hidden below 0.4, so the turn
    // has about 0.15 metres of walking to succeed.
    for (float z = 0; z > -1.3f; z -= 0.008f) {
        transform("Mivo").setPosition({0, 0, z});
        step();
        EXPECT_TRUE(SceneObject::isShownSelf(object("Mivo"))) << z;
    }
    advance(1.5);
    EXPECT_NEAR(distanceTo(focus->CameraTargetPos()), 1, 0.001);
    EXPECT_EQ(focus->baseAngle, QVector2D(0, 180));

    transform("Mivo").setPosition({});
    // The owner's side must stay free for a whole second before the camera turns back, so 0.9 is
    // just too short.
    advance(0.9);
    EXPECT_FALSE(isNear(camera(), {0, 0.15f, -1}, 0.1f)) << "it may only be passing";
    advance(2);
    EXPECT_TRUE(isNear(camera(), {0, 0.15f, -1}, 0.01f));
}

TEST_F(Cameras, ItLooksPastACornerThatStandsBeforeHalfTheRobot)
{
    focus->baseAngle = {0, 180};
    // The nearest edge comes to x = 0.58 - 0.5 = 0.08. The middle ray passes it, but the one 0.1
    // to the side hits, so the owner's side counts as blocked.
    transform("Pen").setPosition({0.58f, 0, -0.7f});
    manager->SetCurrentMode(CameraMode::Focus);
    EXPECT_LT(camera().x(), -0.2f);
    EXPECT_NEAR(distanceTo(focus->CameraTargetPos()), 1, 0.001);
}

TEST_F(Cameras, ItLooksThroughAGapWhereNoSideIsWhollyFree)
{
    transform("Pen").setPosition({});
    // The shifted door leaves a gap from z = -0.33 to -0.12, too narrow for the three parallel
    // rays at a slant. The sides therefore tie at 0.4, and the small share of the middle ray picks
    // the gap.
    transform("Door").setLocalPosition({0.38f, 0, 0.38f});
    manager->SetCurrentMode(CameraMode::Focus);
    EXPECT_TRUE(SceneObject::isShownSelf(object("Mivo")));
}

TEST_F(Cameras, ARobotThatNoSideShowsCannotBeTouched)
{
    auto &gesture = robot<OZLEGesture>();
    gesture.SetGesturesReady();
    manager->SetCurrentMode(CameraMode::Focus);
    transform("Pen").setPosition({});
    advance(1);
    // Walls 0.33 away leave 0.18 after nearDistanceFix, raised to distanceMin 0.32. That is below
    // distanceTavlinMin 0.4, so the robot is hidden and isTouchable turns the tap down.
    EXPECT_LT(distanceTo(focus->CameraTargetPos()), 0.4);
    EXPECT_FALSE(SceneObject::isShownSelf(object("Mivo")));
    tapAt(onRobot());
    EXPECT_FALSE(gesture.IsTappedCache());
    drag(onRobot(), onRobot() + QPoint(100, 0));
    EXPECT_NE(focus->baseAngle.y(), 180);

    manager->SetCurrentMode(CameraMode::Fixed);
    EXPECT_TRUE(SceneObject::isShownSelf(object("Mivo")));
}

TEST_F(Cameras, TheFeedingViewStaysWithinItsHeightsAndDistances)
{
    manager->SetCurrentMode(CameraMode::Feed);
    const auto elevation = [this] { return 90 - Space::angle(Space::up, camera()); };
    drag({200, 50}, {300, 700}, 20);
    // The limits stay one largest step of 15 degrees, plus 1, clear of both ends: 16 and 90 - 16 =
    // 74.
    EXPECT_NEAR(elevation(), 74, 0.1);
    drag({100, 700}, {200, 50}, 20);
    EXPECT_NEAR(elevation(), 16, 0.1);
    EXPECT_NEAR(Space::yaw(transform("Camera_3D_default").rotation()), 40, 0.1);
    pinch(20, 190);
    // A camera past a limit is put 1% beyond it: 0.5 * 1.01 = 0.505, and 1.5 * 1.01 = 1.515 below.
    EXPECT_NEAR(distanceTo({}), 0.505, 0.001);
    pinch(190, 15);
    EXPECT_NEAR(distanceTo({}), 1.515, 0.001);
}

TEST_F(Cameras, TheFixedViewOnlyMakesWayForTheRobot)
{
    manager->SetCurrentMode(CameraMode::Fixed);
    transform("Camera_3D_default").setPosition({0.24f, 0.1f, 0});
    drag({100, 700}, {200, 600});
    EXPECT_TRUE(isNear(camera(), {0.24f, 0.32f, 0}));

    manager->SetCurrentMode(CameraMode::ItemShoot);
    EXPECT_TRUE(hasLogged("Controller not found: ItemShoot"));
    EXPECT_EQ(manager->CurrentMode(), CameraMode::Fixed);
}

TEST_F(Cameras, TwoFingersStayWhatTheyBeganAs)
{
    QStringList events;
    const QObject listener;
    const auto turnThenSpread = [&] {
        touch({{100, 600}, {300, 600}});
        // This move turns the pair by about 7 degrees and hardly spreads it. The next keeps the
        // direction and spreads the fingers from about 201 to 302 pixels. With a listener for
        // turns, that spread still counts as part of the turn.
        touch({{100, 612}, {300, 588}});
        touch({{50, 618}, {350, 582}});
        touch({});
        return std::exchange(events, {}).join(' ');
    };
    QObject::connect(background, &BackgroundGestureHandler::OnTranslate, &listener, [&] { events << "drag"; });
    QObject::connect(background, &BackgroundGestureHandler::OnScale, &listener, [&] { events << "scale"; });
    EXPECT_EQ(turnThenSpread(), "scale");
    QObject::connect(background, &BackgroundGestureHandler::OnRotate, &listener, [&] { events << "turn"; });
    EXPECT_EQ(turnThenSpread(), "turn turn");
}

TEST_F(Cameras, TouchesOnTheRobotCountOnceItIsReady)
{
    auto &gesture = robot<OZLEGesture>();
    tapAt(onRobot());
    EXPECT_FALSE(gesture.IsTappedCache() || world().find("ef_mark_01"));

    gesture.SetGesturesReady();
    tapAt(onRobot());
    EXPECT_TRUE(gesture.IsTappedCache() && world().find("ef_mark_01"));
    EXPECT_EQ(manager->CurrentMode(), CameraMode::Focus);
}

TEST_F(Cameras, AStrokeHoldsTheViewUntilASecondFingerComes)
{
    auto &gesture = robot<OZLEGesture>();
    gesture.SetGesturesReady();
    const QPoint start = onRobot();
    touch({start});
    touch({start + QPoint(20, 0)});
    EXPECT_TRUE(gesture.IsStroking && item("StrokingHand")->isVisible());
    EXPECT_EQ(centreOf(item("StrokingHand")), start + QPoint(20, -60));
    EXPECT_FALSE(background->IsTranslating());
    EXPECT_EQ(focus->baseAngle, QVector2D(-20, 180));
    shot("stroking");

    touch({start + QPoint(20, 0), {200, 600}});
    touch({start + QPoint(20, 0), {200, 650}});
    EXPECT_FALSE(gesture.IsStroking || gesture.IsTransformGestureEnabled);
    EXPECT_LT(focus->baseDistance, 1);
    touch({});
    EXPECT_TRUE(gesture.IsTransformGestureEnabled);
}
