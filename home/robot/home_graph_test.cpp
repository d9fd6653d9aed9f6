/*
 * Checks the home robot's clips and the graph that plays them. The first two tests sample the
 * poses of the clips by themselves. The others set triggers on the animator, let time pass, and
 * look at the state it reaches, the names it reports and the movement of the head. How "Init" acts
 * is the main point: it waits for a reaction, but cuts a variable clip short and ends a rest.
 */
#include "robot3d/motions/motion.h"
#include "robot3d/motions/testing/puppy_fixture.h"

#include <QRegularExpression>

namespace {

class HomeGraph : public PuppyTest {
protected:
    void SetUp() override { loadPuppy("home_robot"); }

    QVector3D head() { return Transform3D::of(object("Bone_head"))->position(); }

    // In metres a second.
    float fastestHeadDuring(double seconds)
    {
        float fastest = 0;
        // Compares the head before and after each single frame and keeps the highest speed, so a
        // jump within one frame can't vanish in an average.
        for (double time = 0; time < seconds; time += frameTime) {
            const QVector3D before = head();
            step();
            fastest = std::max(fastest, head().distanceToPoint(before) / float(frameTime));
        }
        return fastest;
    }
};

// Gives 36 names: 4 characters in 2 sizes, 8 moods in 3 strengths and 4 modes. Each has to be the
// name of a clip, or the tests below fail on it.
QStringList variableClips()
{
    QStringList names;
    for (const QString character : {"Wild", "Cute", "Shy", "Easygoing"})
        names << "Appearance_" + character << "Appearance_Little" + character;
    for (const QString mood : {"Anticipation", "Surprise", "Fear", "Anger", "Joy", "Sadness", "Trust", "Disgust"})
        names << "Emotion_" + mood + '0' << "Emotion_" + mood + '1' << "Emotion_" + mood + '2';
    for (const QString mode : {"Patrol", "Brovan", "Osumashi", "Waiting"})
        names << "Mode_" + mode;
    return names;
}

} // namespace

TEST_F(HomeGraph, EveryEntranceMoodAndModeBeginsAndEndsStanding)
{
    for (const QString &name : variableClips()) {
        const auto motion = Motion::named(name);
        ASSERT_TRUE(motion && !motion->loop) << name;
        for (double time : {0.0, motion->length}) {
            // Values near 0 are the standing pose. Beginning and ending there lets any of these
            // clips follow any other.
            for (float value : motion->poseAt(time).values)
                ASSERT_NEAR(value, 0, 0.01) << name << " at " << time;
        }
    }
}

TEST_F(HomeGraph, NoClipLeadsOutOfAPhonesNarrowPicture)
{
    for (const QString &name : variableClips() + Motion::allNames().filter(QRegularExpression("^idle_"))) {
        const auto motion = Motion::named(name);
        // Looks at the whole course of the clip, as it may wander off in the middle and still end
        // in place.
        for (double time = 0; time < motion->length; time += 0.2)
            ASSERT_LT(std::abs(motion->poseAt(time)[PuppyPose::Travel]), 14) << name << " at " << time;
    }
}

TEST_F(HomeGraph, AReactionPlaysToItsEndThoughInitFollowsAtOnce)
{
    const QString reactions = "Idle_Stand Idle_Walk Idle_Sit Idle_Lie Idle_Hungry Idle_Search Idle_Stretch Idle_Charge "
                              "Idle_MarkingBoy Idle_MarkingGirl Idle_Imfriendly Idle_Beg Idle_Bark Idle_Jiggle "
                              "Idle_BentBack Idle_ScratchHead Idle_HelloILoveYou Idle_StandBone Idle_Shudder "
                              "Tapped_LickRight";
    for (const QString &reaction : reactions.split(' ')) {
        SCOPED_TRACE(qPrintable(reaction));
        // One animator serves all the reactions, so the reports of the previous one have to go
        // first.
        reported.clear();
        const double began = clock.now();
        animator->setTrigger(reaction);
        // Set before the reaction has even begun, so "Init" has to wait. The clip's full length
        // must pass before the state is reached, and "init" is the only name reported.
        animator->setTrigger("Init");
        ASSERT_TRUE(reaches(reaction));
        const double length = animator->state().length;
        ASSERT_TRUE(reaches("init"));
        EXPECT_GE(clock.now() - began, length);
        EXPECT_EQ(reported, QStringList("init"));
    }
}

TEST_F(HomeGraph, InitAtRestDoesNotCutTheNextClipShort)
{
    animator->replaceClip("Variable", Motion::named("Appearance_Cute"));
    // The robot is already at rest, so this trigger must be used up and not linger until the next
    // clip.
    animator->setTrigger("Init");
    animator->setTrigger("Variable");
    ASSERT_TRUE(reaches("Variable"));
    // The clip is still running after 7 seconds and over within the 2 after that. A leftover
    // "Init" would have ended it early.
    EXPECT_FALSE(reaches("init", 7));
    EXPECT_TRUE(reaches("init", 2));
}

TEST_F(HomeGraph, NothingJumpsWhenAClipIsChangedOrCutShortFarFromHome)
{
    advance(1);
    animator->replaceClip("Variable", Motion::named("Appearance_Wild"));
    // Exchanging a clip that isn't playing must leave the robot as good as still.
    EXPECT_LT(fastestHeadDuring(0.5), 0.1);

    animator->setTrigger("Variable");
    advance(1.9);
    // Makes sure that the robot really is away from its place, where the head is at 0.086, before
    // the clip is cut.
    ASSERT_LT(head().z(), -0.1);
    animator->setTrigger("Init");
    // The way back may be quick, but has to be spread over several frames: a leap of 0.2 metres
    // within one would be far above 2 metres a second.
    EXPECT_LT(fastestHeadDuring(0.6), 2);
    EXPECT_EQ(animator->state().name, "init");
    advance(1);
    EXPECT_LT(head().distanceToPoint({0, 0.227f, 0.086f}), 0.02);
}

TEST_F(HomeGraph, ARobotInHospitalOrKeptQuietRestsUntilInit)
{
    for (const char *rest : {"Idle_Hospitalized", "Idle_PrimMode"}) {
        animator->setTrigger(rest);
        ASSERT_TRUE(reaches(rest));
        EXPECT_EQ(reported.last(), rest);
        // Unlike a reaction, a rest does not end by itself, even after 20 seconds. "Init" then
        // ends it within one second instead of waiting for a clip to finish.
        EXPECT_FALSE(reaches("init", 20));
        animator->setTrigger("Init");
        EXPECT_TRUE(reaches("init", 1));
    }
}
