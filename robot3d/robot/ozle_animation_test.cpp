/*
 * Drives a whole robot in a small test room and checks what its animations cause: states entered,
 * clips that handle the toy, sounds and particle effects. Each test sends a trigger or calls an
 * event handler directly, moves time on with advance, step or runUntil, and then reads the outcome
 * from the scene, the log or the list of played sounds. The fixture loads the room, with a ball
 * the robot can play with, and gathers the names of entered states in order, so a test can compare
 * whole sequences.
 */
#include "core/util/enum_name.h"
#include "engine/sound/sound_output.h"
#include "robot3d/motions/motion.h"
#include "robot3d/robot/ozle_animation.h"
#include "robot3d/robot/ozle_animation_event_handler.h"
#include "robot3d/robot/ozle_attachment.h"
#include "robot3d/robot/ozle_audio.h"
#include "robot3d/robot/ozle_effect.h"
#include "robot3d/testing/robot_fixture.h"
#include "ui/sound/sound_manager.h"

using namespace quor_06_play;
using Mode = OZLEAnimationMode;

namespace {

class Animation : public RobotTest {
protected:
    void SetUp() override
    {
        loadRoom({}, R"(Node { objectName: "ItemRoot"
            Node { objectName: "Ball"; x: 16; y: 3; RigidBody {} SphereCollider { radius: 0.03 } PlayableItem {} } })");
        animation = &robot<OZLEAnimation>();
        // Eye states are left out because they would mix with the body's states; without this
        // filter a check on entered.last() could meet a blink.
        QObject::connect(&robot<Animator>(), &Animator::stateEntered, [this](const QString &state) {
            if (!state.startsWith("eye_"))
                entered << state;
        });
        step();
    }

    void TearDown() override { restartApp(); }

    OZLEAnimation *animation = nullptr;
    QStringList entered;
};

} // namespace

TEST_F(Animation, TheRobotKnowsTheTriggerOfEveryRowAndElevenRowsStartLocked)
{
    QList<Mode> modes;
    // Relies on enumName giving the bare number for a value that has no name, so the loop collects
    // modes from 0 up to the first gap in the enum.
    for (int number = 0; enumName(Mode(number)) != QString::number(number); ++number)
        modes << Mode(number);
    // 53 modes pass the filter before unlocking and 64 after it, so exactly 11 start out locked.
    EXPECT_EQ(animation->FilterAvailableAnimations(modes).size(), 64 - 11);
    for (Mode mode : modes) {
        animation->UnlockAnimation(mode);
        animation->SetTrigger(mode);
    }
    EXPECT_EQ(animation->FilterAvailableAnimations(modes).size(), 64);
    EXPECT_EQ(logLines().filter("Invalid AnimationMode: ").size(), 4);
    EXPECT_TRUE(hasLogged("Invalid AnimationMode: Tapped_Animation_StandBone"));

    // Locking works again after an unlock, and the filter keeps the order of the modes it is
    // given.
    animation->LockAnimation(Mode::Stroking_Kiss);
    EXPECT_EQ(animation->FilterAvailableAnimations({Mode::Digdig_Get, Mode::Stroking_Kiss, Mode::Stroking_Back}),
              QList({Mode::Digdig_Get, Mode::Stroking_Back}));
}

TEST_F(Animation, MarkingFollowsTheRobotsGender)
{
    animation->SetTrigger(Mode::Tapped_Animation_Marking);
    advance(10);
    selectRobot({.gender = "Female"});
    animation->SetTrigger(Mode::Tapped_Animation_Marking);
    advance(1);
    // The list isn't cleared between the two triggers, so one comparison covers both the states
    // and their order.
    EXPECT_EQ(entered.filter("Marking").join(' '), "Tapped_Animation_MarkingBoy Tapped_Animation_MarkingGirl");
}

TEST_F(Animation, AnEventsClipsPlayOneAfterAnother)
{
    animation->SetTrigger_SpecialAnimations();
    EXPECT_TRUE(hasLogged("No special nimations set"));

    const AnimationClipPtr clip = Motion::fromJson("nod", {{"length", 0.6}});
    // Twelve clips go in and ten overrides come out: longer lists are cut.
    EXPECT_EQ(animation->CreateSpecialAnimationOverrides(QList<AnimationClipPtr>(12, clip)).size(), 10);
    animation->ApplySpecialAnimationOverrides(
        animation->CreateSpecialAnimationOverrides(QList<AnimationClipPtr>(3, clip)));
    animation->SetTrigger(Mode::Special_Move);
    animation->SetTrigger_SpecialAnimations();
    // Three clips of 0.6 take 1.8 in all, so 5 leaves ample time to play them and return to idle.
    advance(5);
    EXPECT_EQ(entered.filter("Special").join(' '), "Special1 Special2 Special3");
    EXPECT_EQ(entered.last(), "IdleStanding");
}

TEST_F(Animation, ClipsGrabPushAndReleaseTheToy)
{
    auto &events = robot<OZLEAnimationEventHandler>();
    events.release_item();
    EXPECT_TRUE(hasLogged("No item to release"));

    auto &toy = component<Item::PlayableItem>("Ball");
    robot<OZLEAttachment>().Item = &toy;
    // The quarter turn shows that forces count in the robot's own directions: its forward {0, 0,
    // 1} becomes {1, 0, 0} in the world. SetVelocity puts that in place, ChangeVelocity adds {0,
    // 2, 0}, and the sum is {1, 2, 0}.
    transform("Mivo").setRotation(Space::euler(0, 90, 0));
    events.grab_item("Barb_Point001");
    advance(0.5);
    EXPECT_TRUE(isNear(transform("Ball").position(), transform("Barb_Point001").position()));

    events.add_force_to_item(QVariantMap{{"addForceType", "SetVelocity"}, {"forceVector", QVariantList{0, 0, 1}}});
    events.add_force_to_item(QVariantMap{{"addForceType", "ChangeVelocity"}, {"forceVector", QVariantList{0, 2, 0}}});
    EXPECT_TRUE(isNear(toy.PhysicsBody()->velocity(), {1, 2, 0}));
    // Pushing the toy also lets go of it, so it is back under its former parent before
    // release_item is called.
    EXPECT_EQ(SceneTree::parent(toy.object()), object("ItemRoot"));

    events.isItemKinematicDefault = true;
    events.release_item();
    EXPECT_TRUE(toy.PhysicsBody()->isKinematic());

    // A locked toy outlives its reserved destruction; the first step after unlocking carries it
    // out.
    toy.IsLocked = true;
    toy.ReserveDestroy();
    step();
    ASSERT_TRUE(world().find("Ball"));
    toy.IsLocked = false;
    step();
    EXPECT_FALSE(world().find("Ball"));
}

TEST_F(Animation, AKickSendsTheBallAhead)
{
    // At a height equal to its radius, 0.03, the ball touches the plane y = 0, a little ahead of
    // the robot.
    transform("Ball").setPosition({0, 0.03f, 0.155f});
    robot<OZLEAttachment>().Item = &component<Item::PlayableItem>("Ball");
    animation->SetTrigger(Mode::Item_Ball_Kick);
    advance(3);
    EXPECT_GT(transform("Ball").position().z(), 0.5);
}

TEST_F(Animation, ItsVoiceKeepsToTheVoiceVolume)
{
    // A reference to the live list, so sounds played later in the test show up in it.
    const auto &played = shared<SoundOutput>().played();
    soundManager::SetVoiceVolume(0.4f);
    animation->SetTrigger(Mode::Tapped_Animation_Bark);
    ASSERT_TRUE(runUntil([&] { return !played.isEmpty(); }, 5));
    EXPECT_EQ(played.last().name, "bark_usual");
    EXPECT_EQ(played.last().volume, 0.4f);

    robot<OZLEAudio>().SetAudioMute(true);
    robot<OZLEAnimationEventHandler>().play_se__a("yawn");
    EXPECT_EQ(played.last().volume, 0);
    robot<OZLEAnimationEventHandler>().play_se("moo");
    EXPECT_TRUE(hasLogged("AudioClip not found: moo"));
    robot<OZLEAnimationEventHandler>().SetPlaySESkipFlag(true);
    robot<OZLEAnimationEventHandler>().play_se("bark");
    // The bark and the muted yawn count; the unknown sound and the skipped bark add nothing.
    EXPECT_EQ(played.size(), 2);
}

TEST_F(Animation, EffectsPlayAtTheHeadAndClearThemselvesAway)
{
    lookFrom(20);
    for (const QString name : {"ef_mark_01", "ef_mark_02", "ef_heart_01", "ef_note_01"}) {
        const QPointer effect = robot<OZLEEffect>().PlayEffect(name, name != "ef_note_01");
        EXPECT_TRUE(isNear(effect->transform()->position(), transform("Bone_head").position()));
        advance(effect->duration() + 0.3);
        shot(name);
        if (name == "ef_note_01")
            ParticleSystemHelper::StopAndDestroyDelayed(effect);
        // The effect must last 2 beyond its duration, or beyond the stop for ef_note_01, which
        // isn't destroyed automatically. At 1.9 past the duration (0.3 + 1.6) it still exists, at
        // 2.4 it is gone; for ef_note_01 the times since the stop are 1.6 and 2.1.
        advance(1.6);
        EXPECT_TRUE(effect);
        advance(0.5);
        EXPECT_FALSE(effect);
    }
    EXPECT_FALSE(robot<OZLEEffect>().PlayEffect("ef_none", true));
    EXPECT_TRUE(hasLogged("Effect not found: ef_none"));

    // The registry outlives the scene that filled it.
    imports = "import Mivo.Robot3d";
    load3D("Node { objectName: 'Other'; OZLEEffect {} }");
    EXPECT_TRUE(component<OZLEEffect>("Other").PlayEffect("ef_mark_01", true));
}
