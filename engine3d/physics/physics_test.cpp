/*
 * Checks the physics by loading small scenes, letting time pass and comparing where things end up.
 * Positions in the scene text are in hundredths of a metre with z pointing backwards, so z: -100
 * is 1 metre ahead; collider sizes, and everything the C++ side reads or sets, are in metres. Most
 * scenes share a floor and a ball of radius 0.03, and the expected numbers follow from such sizes.
 */
#include "engine3d/physics/hinge_joint.h"
#include "engine3d/physics/physics_space.h"
#include "engine3d/testing/scene_3d_fixture.h"

namespace {

// The middle lies at -0.05 and half the thickness is 0.05, so the top is at height 0.
const QString floorNode = R"(Node { objectName: "Floor"; y: -5; BoxCollider { size: Qt.vector3d(6, 0.1, 6) } })";

// The settings land inside the node, after the collider, so they can hold properties, a body or
// child nodes.
QString ball(const QString &settings)
{
    return R"(Node { objectName: "Ball"; SphereCollider { radius: 0.03 } )" + settings + " }";
}

class Physics : public Scene3DTest {
protected:
    RigidBody &body(const QString &name) { return component<RigidBody>(name); }
};

} // namespace

TEST_F(Physics, AThrownBallStaysInTheRoomAndComesToRest)
{
    load3D(floorNode + ball("y: 30; RigidBody { bounciness: 0.6; drag: 0.5; angularDrag: 2; maxAngularVelocity: 30 }")
           + R"(Node { z: -100; BoxCollider { size: Qt.vector3d(6, 4, 0.01) } })");
    body("Ball").setVelocity({});
    // Pushed above its centre, the ball also spins, far faster than allowed: the test expects the
    // cap of 30.
    body("Ball").push({0, 1, 3.5f}, body("Ball").worldCenterOfMass() + Space::up * 0.05f);
    EXPECT_TRUE(isNear(body("Ball").velocity(), {0, 1, 3.5f}));
    step(2);
    EXPECT_TRUE(isNear(body("Ball").angularVelocity(), {30, 0, 0}, 3));

    advance(15);
    // The wall is 0.01 thick and stands 1 metre ahead. At 3.5 metres a second the ball covers that
    // thickness in about 3 milliseconds, so coarse steps could carry it through.
    EXPECT_LT(transform("Ball").position().z(), 1);
    EXPECT_NEAR(transform("Ball").position().y(), 0.03, 0.001);
    EXPECT_TRUE(isNear(body("Ball").velocity(), {}));
}

TEST_F(Physics, SmallDiceStayStacked)
{
    const QString dice =
        R"(Node { objectName: "%1"; y: %2; RigidBody {} BoxCollider { size: Qt.vector3d(.05, .05, .05) } })";
    load3D(floorNode + dice.arg("Lower").arg(3) + dice.arg("Upper").arg(9));
    advance(20);
    // The lower die rests with its middle at 0.025, half its edge, and the upper one a whole edge
    // higher, at 0.075.
    EXPECT_TRUE(isNear(transform("Upper").position(), {0, 0.075f, 0}, 0.004f));

    world().destroy(object("Lower"));
    advance(1);
    // The upper die has lain still for long, so its fall also shows that losing its support wakes
    // it.
    EXPECT_NEAR(transform("Upper").position().y(), 0.025, 0.002);
}

TEST_F(Physics, AKinematicBodyIsMovedByCodeAndShovesOthers)
{
    load3D(floorNode + ball("y: 3; z: -20; RigidBody { drag: 3 }")
           + R"(Node { objectName: "Paw"; y: 6; RigidBody { isKinematic: true }
                    Node { BoxCollider { size: Qt.vector3d(.1, .1, .1) } } })");
    // A kinematic body ignores this velocity: the paw must end exactly where the loop puts it.
    body("Paw").setVelocity(Space::up);
    for (int frame = 1; frame <= 60; ++frame) {
        transform("Paw").setPosition({0, 0.06f, float(frame) * 0.005f});
        step();
    }
    EXPECT_TRUE(isNear(transform("Paw").position(), {0, 0.06f, 0.3f}));
    // The paw's middle stops at 0.3. Its half width of 0.05 and the ball's radius of 0.03 put the
    // ball at 0.38.
    EXPECT_NEAR(transform("Ball").position().z(), 0.38, 0.02);

    body("Paw").setKinematic(false);
    transform("Paw").setPosition({1, 0.5f, 0});
    advance(2);
    EXPECT_TRUE(isNear(transform("Paw").position(), {1, 0.05f, 0}, 0.01f));
}

TEST_F(Physics, AHingeMadeAtRunTimeSwingsWithinItsLimitsUntilItIsRemoved)
{
    load3D(R"(Node { objectName: "Mouth"; y: 30 })" + ball("y: 30; z: -10; RigidBody { drag: 2 }"));
    auto *mouth = world().add<RigidBody>(object("Mouth"));
    mouth->freeze();
    auto *hinge = world().add<HingeJoint>(object("Ball"));
    hinge->connectedBody = mouth;
    // The ball starts 0.1 ahead of the mouth, so an anchor 0.1 behind the ball puts the pin in the
    // mouth.
    hinge->anchor = {0, 0, -0.1f};
    hinge->setLimits(-40, 40);
    advance(2);
    // Gravity swings the ball down from level until the limit of 40 degrees holds it, about 0.064
    // below the mouth and 0.077 ahead.
    const QVector3D hanging = Space::euler(40, 0, 0) * QVector3D(0, 0, 0.1f);
    EXPECT_TRUE(isNear(transform("Ball").position(), transform("Mouth").position() + hanging, 0.005f));

    // By now the ball may be asleep, and it must still follow the body that it hangs from.
    transform("Mouth").setPosition({0.05f, 0.35f, 0});
    advance(1);
    EXPECT_TRUE(isNear(transform("Ball").position(), transform("Mouth").position() + hanging, 0.005f));

    world().destroy(mouth);
    advance(1);
    // Destroying the mouth's body releases the hinge, and with no floor in this scene the ball
    // falls on.
    EXPECT_LT(transform("Ball").position().y(), -1);
}

TEST_F(Physics, ATriggerReportsWhatPassesThroughIt)
{
    load3D(floorNode
           + ball("y: 60; RigidBody {} Node { objectName: 'Edge'; SphereCollider { radius: 0.04; isTrigger: true } }")
           + R"(Node { objectName: "Hoop"; y: 30; BoxCollider { size: Qt.vector3d(9, 0.2, 9); isTrigger: true } })");
    QStringList events;
    const auto note = [&](const QString &name, auto signal, const QString &verb) {
        QObject::connect(&component<Collider>(name), signal, [&events, name, verb](Collider *other) {
            const QString event = name + verb + other->object()->objectName();
            // Repeats are dropped, as a visit is reported as staying at each step, and so is what
            // the hoop says of the edge.
            if (!events.contains(event) && !(name == "Hoop" && event.endsWith("Edge")))
                events.append(event);
        });
    };
    note("Hoop", &Collider::triggerEntered, "+");
    note("Hoop", &Collider::triggerStayed, "=");
    note("Hoop", &Collider::triggerLeft, "-");
    note("Floor", &Collider::triggerEntered, "+");
    advance(1);
    // The edge's radius of 0.04 exceeds the ball's 0.03, so it reaches the floor. The floor hears
    // of it although it is no trigger itself, while the ball and its own edge share a body and
    // report nothing.
    EXPECT_EQ(events.join(' '), "Hoop+Ball Hoop=Ball Hoop-Ball Floor+Edge");
}

TEST_F(Physics, ARayGivesAllHitsNearestFirst)
{
    load3D(R"(Node { objectName: "Wall"; z: -200; scale: Qt.vector3d(4, 4, 0.2); BoxCollider {} }
              Node { objectName: "Zone"; z: -100; SphereCollider { radius: 0.1; isTrigger: true } }
              Node { objectName: "Around"; CapsuleCollider {} })"
           + ball("z: -50; SceneObject.shown: false"));
    const auto hits = [&](float distance, PhysicsSpace::Triggers triggers) {
        QStringList names;
        for (const RaycastHit &hit :
             PhysicsSpace::around(object("Wall"))->raycastAll({{}, Space::forward}, distance, triggers))
            names.append(hit.object()->objectName() + QString::number(hit.distance, 'f', 2));
        return names.join(' ');
    };
    // Each distance is to the near side: 0.5 - 0.03, 1 - 0.1 and 2 - 0.1. The hidden ball is hit
    // all the same, but the capsule in which the ray starts is not.
    EXPECT_EQ(hits(5, PhysicsSpace::HitTriggers), "Ball0.47 Zone0.90 Wall1.90");
    EXPECT_EQ(hits(1.5f, PhysicsSpace::IgnoreTriggers), "Ball0.47");
    component<Collider>("Ball").setEnabled(false);
    EXPECT_EQ(hits(5, PhysicsSpace::IgnoreTriggers), "Wall1.90");
}

TEST_F(Physics, ASpaceOfItsOwnHasItsOwnGravityAndMeetsNothingOutside)
{
    load3D(floorNode + "Node { objectName: 'Box'; PhysicsSpace {} "
           + ball("y: 10; RigidBody { movesAlong: Qt.vector3d(1, 1, 0) }") + "}");
    component<PhysicsSpace>("Box").gravity = {2, -2, 2};
    body("Ball").setVelocity({});
    advance(1);
    // From rest, an acceleration of 2 covers 1 metre in a second, so x reaches 1 and y goes from
    // 0.1 to -0.9, through the floor of the other space. `movesAlong` holds z at 0.
    EXPECT_TRUE(isNear(transform("Ball").position(), {1, -0.9f, 0}, 0.1f));
}
