/*
 * Checks how moods are shown by the robot and how they are fetched from it. The first tests drive
 * the robot and look at its eye clips and particle effects; the others run the sync against the
 * test cloud and compare its requests with the clock. Their waits are chosen to end just before or
 * after a limit of 20, 30 or 60 seconds.
 */
#include "home/robot/moods/emotion_sync_manager.h"
#include "home/robot/ozle_variable_anim_controller.h"
#include "home/robot/testing/home_robot_fixture.h"
#include "robot3d/moods/emotion_effects.h"
#include "server/rest/brain_memory.h"

namespace {

class Moods : public HomeRobotTest {
protected:
    QList<ParticleEffect *> effects() { return SceneTree::all<ParticleEffect>(object("EmotionEffectRoot")); }
    auto effectsPlaying() { return std::ranges::count_if(effects(), &ParticleEffect::isPlaying); }

    void startSync() { world().add<EmotionSyncManager>(world().newObject("Sync"))->setEnabled(true); }
    void wait(double seconds) { advance(seconds, coarseFrame); }
    qsizetype timesAsked() { return cloud.requests("POST /message").size(); }
    static Emotion storedMood()
    {
        const auto memory = app().GetCurrentRobotInfo().brainMemory;
        // A robot without a memory, or with one that lacks a mood, counts as None.
        return memory && memory->emotion ? RobotInfo::GetStrongestEmotion(*memory->emotion) : Emotion::None;
    }
};

} // namespace

TEST_F(Moods, EachShowsInTheEyesAndAboveTheHeadDuringItsClip)
{
    robot().Setup("default", Emotion::None);
    // Must follow Setup, because entering Normal switches the effect on. With it off, an effect
    // seen below belongs to the clip and not to the quiet interval.
    robot().EmotionEffect->IsEnabled = false;
    EXPECT_EQ(state(1), "eye_auto_blink");
    for (int number = 1; number <= 8; ++number) {
        const QString name = enumName(Emotion(number));
        robot().SetEmotion(Emotion(number));
        EXPECT_EQ(state(1), "eye_idle_" + name.toLower());
        tasks().run(part<OzleVariableAnimController>().PlayEmotionAnim(Emotion(number), 0, "", "", false, true));
        advance(2.2, 0.05);
        EXPECT_EQ(effectsPlaying(), 1) << name;
        shot("mood_" + name);
        ASSERT_TRUE(reaches("init"));
        step();
        EXPECT_EQ(effectsPlaying(), 0) << name;
    }
    // Eight moods have been shown, and their effects must not have piled up under the root.
    EXPECT_EQ(effects().size(), 1);
}

TEST_F(Moods, TheEffectComesAfterTwentyQuietSecondsAndNotInHospital)
{
    int told = 0;
    QObject::connect(&robot(), &ozleController_home::OnPlayEmotion, [&] {
        ++told;
        // The robot begins without a mood, so this gives the effect something to show.
        robot().SetEmotion(Emotion::Anger);
    });
    robot().Setup("default", Emotion::None);
    wait(15);
    tapRobot();
    wait(1);
    ASSERT_TRUE(reaches("init"));
    // Without a reset by the tap, the 15 seconds from before would count and the effect would
    // already have come.
    wait(19.5);
    EXPECT_EQ(told, 0);
    wait(1);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(effectsPlaying(), 1);

    robot().SetHospitalized(true, true);
    wait(1);
    // Entering the hospital state calls PlayEmotionEffect once with the effect disabled, so it is
    // announced but not seen.
    EXPECT_EQ(told, 2);
    EXPECT_EQ(effectsPlaying(), 0);
    // Longer than the interval of 20 seconds, which only the normal state counts.
    wait(25);
    EXPECT_EQ(told, 2);
}

TEST_F(Moods, ASyncBringsTheNewMoodAfterAMinute)
{
    cloud.robot().data("mind/emotion/fear_anger").set(0.95);
    startSync();
    // The first request goes out only when more than 60 seconds have passed.
    wait(59);
    EXPECT_TRUE(cloud.requests("/brain").isEmpty());
    wait(5);
    EXPECT_EQ(storedMood(), Emotion::Fear);
    EXPECT_TRUE(hasLogged("Emotion updated.\nmivo-1"));
    EXPECT_FALSE(hasLogged("fear_anger"));
}

TEST_F(Moods, ASilentRobotIsAskedAgainAMinuteAfterTheTimeOut)
{
    cloud.switches.robotTemper = Temper::Silent;
    startSync();
    // Asked at 60 and timed out at 90, the robot is due again at 150, so 148 still sees one
    // request.
    wait(148);
    EXPECT_EQ(timesAsked(), 1);
    EXPECT_EQ(storedMood(), Emotion::None);
    cloud.switches.clear();
    wait(9);
    EXPECT_EQ(storedMood(), Emotion::Joy);
}

TEST_F(Moods, AFailedOrUnreadableSyncStoresNothingAndIsNotTheLast)
{
    startSync();
    cloud.switches.fail("GET /brain", 500, 1);
    cloud.switches.fail("POST /message", 500, 1);
    wait(125);
    EXPECT_EQ(timesAsked(), 1);
    // Here the transfer isn't made to fail, but the mood that arrives can't be read.
    cloud.robot().data("mind/emotion").set("garbled");
    wait(62);
    EXPECT_EQ(timesAsked(), 2);
    EXPECT_EQ(storedMood(), Emotion::None);
}

TEST_F(Moods, OneSyncWithoutAnOwnerEndsThemForTheVisit)
{
    startSync();
    app().setCuid("");
    // The sync at 60 seconds returns early and leaves its flag set, so update stops counting and
    // the owner's return below changes nothing.
    wait(61);
    app().setCuid(Cloud::ownerId);
    wait(65);
    EXPECT_TRUE(cloud.requests("/brain").isEmpty());
}
