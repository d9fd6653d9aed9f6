/*
 * Drives the robot's movement frame by frame through a small furnished room and checks where it
 * ends up, what the animator is told and when footsteps sound. walkFor() plays the part of the
 * caller that moves the robot once a frame, after the world has stepped. Walking times are chosen
 * from the move speeds and the 120 degrees a second of turning, so changing those constants upsets
 * the expectations here.
 */
#include "engine/sound/sound_output.h"
#include "engine/support/chance.h"
#include "robot3d/robot/ozle_animation.h"
#include "robot3d/robot/ozle_foot_step.h"
#include "robot3d/testing/robot_fixture.h"

using namespace quor_06_play;

namespace {

class Movement : public RobotTest {
protected:
    void SetUp() override
    {
        // Node positions in the scene text are in centimetres, while transforms are in metres: x:
        // -70 is read back as -0.7. The box stands at 1 m, on the straight way to the far
        // destination used below.
        loadRoom("movement.locatorManager: locators", R"(
            LocatorManager { id: locators }
            Node { x: 100; y: 20; BoxCollider { size: Qt.vector3d(0.4, 0.4, 0.8) } }
            Node { objectName: "Toy"; z: -100 }
            Node { x: -50; Locator { type: Locator.WalkPoint | Locator.StartPoint } }
            Node { x: -70; Locator { type: Locator.StartPoint } }
            Node { x: -90; Locator { type: Locator.PhotoStandStartPoint } })");
        movement = &robot<OZLEMovement>();
        movement->SetMoveMode_Walk();
    }

    void walkFor(double seconds)
    {
        for (int frame = 0; frame < qRound(seconds / frameTime); ++frame) {
            step();
            movement->DeltaMoveToDestination();
            // A failed ASSERT leaves only this helper; the test that called it goes on.
            ASSERT_EQ(position().y(), 0);
        }
    }

    QVector3D position() { return transform("Mivo").position(); }
    double parameter(const QString &name) { return robot<Animator>().getFloat(name); }

    OZLEMovement *movement = nullptr;
};

} // namespace

TEST_F(Movement, ItTurnsBeforeItSetsOffAndItsFeetKeepTime)
{
    robot<OZLEAnimation>().SetTrigger(OZLEAnimationMode::Idle_Move);
    movement->SetDestination({0.01f, 0, -1.2f});
    // The target is about 179.5 degrees away. In 0.7 s the robot turns 84, which leaves more than
    // 90, so it must not have set off yet.
    walkFor(0.7);
    EXPECT_TRUE(isNear(position(), {}));
    EXPECT_NEAR(parameter("AngularSpeed"), qDegreesToRadians(120.0), 0.01);
    walkFor(2);
    EXPECT_NEAR(parameter("Speed"), 0.3, 0.01);
    EXPECT_EQ(robot<OZLEAnimation>().GetCurrentAnimationName(0), "walk");
    walkFor(4);
    EXPECT_TRUE(isNear(position(), {0.01f, 0, -1.2f}, 0.03f));
}

TEST_F(Movement, EveryStyleArrivesBehindFurnitureAndCloseBeside)
{
    for (const MovementParam &style : {OZLEMovement::turn, OZLEMovement::walk, OZLEMovement::skip, OZLEMovement::run}) {
        for (const QVector3D destination : {QVector3D(1.6f, 0, 0.1f), QVector3D(0.1f, 0, 0)}) {
            transform("Mivo").setPose({});
            movement->CurrentMove = style;
            movement->SetDestination(destination);
            // Two seconds for turning and 2.5 times the straight way's time for the detour:
            // running 1.6 m takes 2 s, so it gets about 7.
            walkFor(2 + 2.5 * destination.length() / style.speed);
            EXPECT_TRUE(isNear(position(), destination, 0.03f)) << style.speed;
        }
    }
}

TEST_F(Movement, APointInsideATurningCircleIsTurnedToOnTheSpot)
{
    // Turning, the radius is about 0.07 m and the point lies outside the circle. Running, it is
    // 0.38 m and the point lies inside. It starts only 84 degrees off, so it is the circle and not
    // the angle that keeps the robot on the spot.
    const QVector3D beside(0.2f, 0, 0.02f);
    movement->SetMoveMode_Turn();
    EXPECT_TRUE(movement->CanReachTo(beside));
    movement->SetMoveMode_Run();
    EXPECT_FALSE(movement->CanReachTo(beside));
    movement->SetDestination(beside);
    walkFor(0.4);
    EXPECT_TRUE(isNear(position(), {}));
}

TEST_F(Movement, ItFollowsADestinationThatMoves)
{
    movement->SetDestinationTransform(object("Toy"));
    walkFor(1);
    // The destination is not set again; the regular renewal of the path has to notice the move.
    transform("Toy").setPosition({-1, 0, 0.3f});
    walkFor(6);
    EXPECT_TRUE(movement->IsArrivedDestination(OZLEMovement::GetFixSqrDestinationDistanceThreshold(0.01f)));
}

TEST_F(Movement, AngularSpeedGoesTheShortWayRoundAndSurvivesPosesOfOneFrame)
{
    transform("Mivo").setRotation(Space::euler(0, 350, 0));
    for (int pose = 0; pose < 3; ++pose)
        movement->ApplyAnimationParams();
    EXPECT_EQ(parameter("AngularSpeed"), 0);

    step(1, 0.1);
    transform("Mivo").setRotation(Space::euler(0, 10, 0));
    movement->ApplyAnimationParams();
    // The first call only records the turned pose and the second measures it: 20 degrees in 0.1 s
    // make 200 a second.
    movement->ApplyAnimationParams();
    EXPECT_NEAR(parameter("AngularSpeed"), qDegreesToRadians(200.0), 0.01);
    movement->ResetSpeed();
    movement->ApplyAnimationParams();
    EXPECT_EQ(parameter("AngularSpeed"), 0);
}

TEST_F(Movement, ItStartsAtAPointOfItsMode)
{
    // Each start takes two draws, the point and then the heading. Of two start points 0.9 picks
    // the second, and 0.25 of 360 degrees is 90, facing right.
    Chance::script({0.9, 0.25, 0, 0});
    movement->SetStartPositionAndRotation(OZLEStartMode::Normal);
    EXPECT_TRUE(isNear(position(), {-0.7f, 0, 0}));
    EXPECT_TRUE(isNear(transform("Mivo").forward(), Space::right));
    movement->SetStartPositionAndRotation(OZLEStartMode::PhotoStand);
    EXPECT_TRUE(isNear(position(), {-0.9f, 0, 0}));
}

TEST_F(Movement, StepsSoundOnceASoundIsSetAndWhileItGoes)
{
    const auto &played = shared<SoundOutput>().played();
    movement->SetMoveMode_Run();
    movement->SetDestination({0, 0, 1.8f});
    walkFor(0.6);
    EXPECT_EQ(played.size(), 0);

    robot<OZLEFootStep>().SetSE(SoundClip::fromResource("voice/dig_usual"));
    walkFor(1.3);
    EXPECT_EQ(played.size(), 3);
    // Time passes without new poses, beyond the half second after which the robot counts as
    // stopped. It has covered about 1.5 of the 1.8 m, so it moves again below, but in a mode that
    // makes no footsteps.
    advance(0.55);
    EXPECT_EQ(movement->GetSpeedForFootStep(), 0);
    movement->SetMoveMode_Turn();
    walkFor(1);
    EXPECT_EQ(movement->GetSpeedForFootStep(), 0);
}
