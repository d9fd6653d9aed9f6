/*
 * Checks how motions are read from JSON and sampled: what a package's file may hold, how tracks
 * pass through their keys, how one motion is built from another, and what still plays when a file
 * has faults. The last two tests go over the named pose files themselves and over the gallery
 * scene that shows them.
 */
#include "engine/testing/scene_fixture.h"
#include "robot3d/motions/motion.h"
#include "robot3d/motions/puppy_animator.h"

#include <QJsonDocument>

namespace {

using P = PuppyPose;

class MotionTest : public SceneTest {
protected:
    static std::shared_ptr<const Motion> motionOf(const char *json)
    {
        return Motion::fromJson("test", QJsonDocument::fromJson(json).object());
    }
};

float largestDifference(const PuppyPose &a, const PuppyPose &b)
{
    float largest = 0;
    for (int channel = 0; channel < P::ChannelCount; ++channel)
        largest = std::max(largest, std::abs(a[channel] - b[channel]));
    return largest;
}

} // namespace

TEST_F(MotionTest, OneFromAPackageCountsAsDamagedWhenItCouldHarmTheRobot)
{
    // The flag tells whether fromPackage must give a motion. 1e39 doesn't fit a float, whose
    // largest value is about 3.4e38, and deleteLater is a slot of every QObject, so an event that
    // reached it by name would delete its receiver.
    const std::pair<const char *, bool> files[] = {
        {R"({"length": 2, "tracks": {"head": {"1": 20}}, "events": [[1, "play_se", "bark"]]})", true},
        {R"({"length": 1e-9, "loop": true})", false},
        {R"({"length": 2, "tracks": {"head": {"1": [0, 1e39]}}})", false},
        {R"({"length": 2, "tracks": {"head": {"1e39": 20}}})", false},
        {R"({"length": 2, "tracks": {"head": {"0.00000000000000000001": 20}}})", false},
        {R"({"length": 2, "events": [[1, "OnTapped"]]})", false},
        {R"({"length": 2, "events": [[1, "deleteLater"]]})", false},
    };
    for (const auto &[json, isSound] : files)
        EXPECT_EQ(bool(Motion::fromPackage("test", QJsonDocument::fromJson(json).object())), isSound) << json;
}

TEST_F(MotionTest, TracksHoldTheirKeysAndNeverOvershoot)
{
    // The head has no key at 0 or 4 and is expected to be at 0 there. "1-3" holds its value over
    // that stretch, and a bare number, as for the ears, already counts at time 0.
    const auto motion = motionOf(R"({ "length": 4, "tracks": { "head": { "0.1": 9, "1-3": [10, 20] }, "ears": 5 } })");
    EXPECT_EQ(motion->poseAt(0)[P::Head], 0);
    EXPECT_EQ(motion->poseAt(2).vector(P::Head), QVector3D(10, 20, 0));
    EXPECT_EQ(motion->poseAt(4)[P::Head], 0);
    EXPECT_EQ(motion->poseAt(0)[P::ear(Right)], 5);
    // The head climbs steeply to 9 and then has only 1 to go, where a smooth curve could swing
    // above 10. The 0.001 is left for rounding.
    for (double time = 0; time < 4; time += 0.05)
        EXPECT_LE(motion->poseAt(time)[P::Head], 10.001);
}

TEST_F(MotionTest, ASisterIsMirroredAndSlowedWithItsEvents)
{
    const auto original = Motion::named("high_five");
    const auto sister = motionOf(R"({ "with": [{ "motion": "high_five", "mirror": true, "speed": 0.5 }] })");

    EXPECT_DOUBLE_EQ(sister->length, 2 * original->length);
    EXPECT_NEAR(sister->events.at(0).time, 2 * original->events.at(0).time, 1e-4);
    // At half speed, second 4 of the sister is second 2 of the original. Mirroring swaps the paws,
    // so the left one moves while the right one stays at 0, and it turns the sign of the head's
    // channel below.
    EXPECT_GT(sister->poseAt(4)[P::paw(FrontLeft) + 1], 5);
    EXPECT_EQ(sister->poseAt(4)[P::paw(FrontRight) + 1], 0);
    EXPECT_FLOAT_EQ(sister->poseAt(4)[P::Head + 2], -original->poseAt(2)[P::Head + 2]);
}

TEST_F(MotionTest, TheFaultsOfAFileAreLoggedAndTheRestPlays)
{
    const auto motion = motionOf(R"({ "length": 1, "with": ["nothing"], "tracks": { "wings": 1, "neck": 7 } })");
    EXPECT_TRUE(hasLogged("can't play \"nothing\""));
    EXPECT_TRUE(hasLogged("has no track \"wings\""));
    EXPECT_EQ(motion->poseAt(0.5)[P::Neck], 7);
}

TEST_F(MotionTest, EveryFileIsSoundAndEveryLoopCloses)
{
    const QStringList names = Motion::allNames();
    ASSERT_TRUE(names.contains("stand"));
    for (const QString &name : names) {
        const auto motion = Motion::named(name);
        // The end is sampled just before the length, because at the length itself a loop may
        // already be back at its start and the comparison would prove nothing.
        if (motion->loop)
            EXPECT_LT(largestDifference(motion->poseAt(0), motion->poseAt(motion->length - 1e-4)), 0.5) << name;
        for (const AnimationEvent &event : motion->events)
            EXPECT_LE(event.time, motion->length) << name;
    }
    EXPECT_EQ(logLines().filter("Motion"), QStringList());
}

TEST_F(MotionTest, TheGalleryPlaysWhatIsTapped)
{
    load("MotionGalleryScene");
    advance(1);
    tapText("sit");
    advance(1);
    EXPECT_EQ(component<Animator>("puppy").currentClipName(), "sit");
    shot("motion_gallery");
}
