/*
 * Runs the puppy through walking, being put elsewhere, its motions and feeding, and measures where
 * its paws, nose and mouth end up. Most tests step a loaded puppy in its world, while the floor
 * test drives a bare PuppyRig with poses sampled from each motion. Rig positions are in
 * centimetres and the world's in metres, so the limits differ in unit from test to test.
 */
#include "robot3d/body/puppy_rig.h"
#include "robot3d/motions/motion.h"
#include "robot3d/motions/testing/puppy_fixture.h"

namespace {

using S = PuppySkeleton;

class PuppyBodyTest : public PuppyTest {
protected:
    // In centimetres. The skeleton starts at the rig's travel, so that is applied before the
    // puppy's own transform, which works in metres.
    QVector3D pawInTheWorld(Leg leg) const
    {
        const PuppyRig &rig = animator->body->rig();
        const QVector3D ankle = rig.travel().rotation * rig.skeleton()[S::leg(leg, S::Paw)].position;
        return puppy->transformPoint((rig.travel().position + ankle) / 100) * 100;
    }
};

const float floorHeight = S::standingAnkle(FrontLeft).y();

} // namespace

TEST_F(PuppyBodyTest, PawsOnTheFloorStayWhereTheyAreAtEveryPace)
{
    loadPuppy("play_room_robot");
    animator->setTrigger("Idle_Move");
    for (const auto &[speed, turnRate] : {std::pair{0.f, 120.f}, {0.15f, -120}, {0.3f, 0}, {0.5f, 60}, {0.8f, 0}}) {
        animator->setFloat("Speed", speed);
        std::array<QVector3D, 4> before;
        float slipped = 0;
        int contacts = 0;
        // The first 60 frames let the gait settle into the new pace and aren't measured.
        for (int frame = -60; frame < 120; ++frame) {
            // The puppy is moved from outside, as a game would move it, so the paws have to find
            // their steps from that alone.
            puppy->setPose({puppy->position() + puppy->forward() * speed * frameTime,
                            puppy->rotation() * Space::euler({0, float(turnRate * frameTime), 0})});
            step();
            for (Leg leg : allLegs) {
                const QVector3D now = pawInTheWorld(leg);
                const QVector3D was = std::exchange(before[leg], now);
                // A paw counts as standing only if it was down in both frames. Otherwise the end
                // of a swing would be taken for slipping.
                if (frame >= 0 && std::max(now.y(), was.y()) < floorHeight + 0.02f) {
                    slipped += now.distanceToPoint(was);
                    ++contacts;
                }
            }
        }
        // Four paws over 120 frames give 480 chances, so these bounds demand that the paws both
        // stand and swing.
        EXPECT_GT(contacts, 100) << speed;
        EXPECT_LT(contacts, 300) << speed;
        // In centimetres for each frame of contact, on average.
        EXPECT_LT(slipped / contacts, 0.03) << speed;
    }

    advance(1.5);
    for (Leg leg : allLegs) {
        const QVector3D paw = animator->body->rig().skeleton()[S::leg(leg, S::Paw)].position;
        EXPECT_LT(paw.distanceToPoint(S::standingAnkle(leg)), 0.1) << "it stands square again";
    }
}

// A jump of over two metres and a turn of 130 degrees must not reach the gait as a stride, or paws
// would leave the floor in the frames that follow.
TEST_F(PuppyBodyTest, APuppyThatIsPutSomewhereDoesNotRunThere)
{
    loadPuppy("play_room_robot");
    puppy->setPose({{1, 0, 2}, Space::euler({0, 130, 0})});
    for (int frame = 0; frame < 30; ++frame) {
        step();
        for (Leg leg : allLegs)
            ASSERT_NEAR(pawInTheWorld(leg).y(), floorHeight, 0.01);
    }
}

TEST_F(PuppyBodyTest, NoMotionSinksIntoTheFloor)
{
    constexpr float frame = 0.1f;
    for (const QString &name : Motion::allNames()) {
        const auto motion = Motion::named(name);
        PuppyRig rig;
        float lowestPaw = floorHeight;
        // Starts well above the limit checked below, so that only a sampled pose can decide the
        // result.
        float lowestNose = 10;
        for (float time = 0; time < motion->length; time += frame) {
            // The empty stride means that nothing else carries the puppy, and only the motion
            // moves it.
            rig.follow(motion->poseAt(time), {}, frame);
            for (Leg leg : allLegs)
                lowestPaw = std::min(lowestPaw, rig.skeleton()[S::leg(leg, S::Paw)].position.y());
            // A point at the front of the head in the standing pose, carried along by the head
            // bone.
            lowestNose = std::min(lowestNose, rig.skeleton().carried(S::Head, {0, 19, 17}).y());
        }
        EXPECT_GT(lowestPaw, floorHeight - 0.3f) << name;
        EXPECT_GT(lowestNose, 0.3f) << name;
    }
}

TEST_F(PuppyBodyTest, ItsNamedPartsAreThereAndItsPointsFollowThePose)
{
    loadPuppy("feeding_robot");
    for (const char *name : {"ozle_head", "ozle_body", "ozle_tail", "ozle_eye_L", "ozle_eye_R", "Bone_head",
                             "Back_Point001", "Back_Point002", "Barb_Point001", "nose_Point001", "Tail_Point001",
                             "headgear_Point001", "neck_Point001", "neck_Point002"})
        EXPECT_TRUE(world().find(name)) << name;

    // World positions are in metres: the mouth starts more than 16 cm up and must come below 5 cm
    // to eat, about 17 cm ahead.
    const Transform3D *mouth = Transform3D::of(object("Barb_Point001"));
    EXPECT_GT(mouth->position().y(), 0.16);
    animator->setTrigger("Eat_Feed");
    // The positions below mean something only in this motion, so the test stops here if it isn't
    // reached.
    ASSERT_TRUE(reaches("ozle_eat_feed"));
    EXPECT_LT(mouth->position().y(), 0.05);
    EXPECT_NEAR(mouth->position().z(), 0.17, 0.02);
}
