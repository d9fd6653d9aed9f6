/*
 * Plays the home robot's life in a test scene and checks what can be seen and heard of it:
 * animator states, clip names, labels, music, log lines and usage reports. Most tests change the
 * weights, waits or flags first, then call Setup or StartBehavior, and let time pass with advance,
 * step or reaches. Plays can also be run directly on the player, without the behaviour loop, to
 * test how they wait, end and give way to taps. The last two tests need no scene and call static
 * functions of the controller.
 */
#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/sound/sound_output.h"
#include "engine3d/testing/scene_3d_fixture.h"
#include "home/robot/home_state_behaviours.h"
#include "home/robot/ozle_behavior_controller.h"
#include "home/robot/ozle_gesture_home.h"
#include "home/robot/room_components.h"
#include "home/robot/testing/home_robot_fixture.h"
#include "server/rest/brain_memory.h"

namespace {

using Behavior = OzleBehaviorController::Behavior;
using Player = OzleVariableAnimController;
using Key = HomeMivoStateKey;

// Ids in the form a robot reports them. The controller's idle table is keyed by type names, so the
// hungry one is found only by way of the behaviour tree.
constexpr auto hungry = "f57b2395-c0cd-4436-a4ed-aa70ca6bffb6";
constexpr auto charging = "483cddda-5fb1-4ce5-bddf-f2e0acb090f8";

class HomeRobot : public HomeRobotTest {
protected:
    Player &player() { return part<Player>(); }
    OzleBehaviorController &day() { return part<OzleBehaviorController>(); }
    Key stateKey() { return robot().StateMachine->CurrentStateKey; }
    // Before the first sound the index is -1, for which value() returns a default entry and not an
    // error.
    static QString lastSound() { return shared<SoundOutput>().played().value(soundsHeard() - 1).name; }
    static qsizetype soundsHeard() { return shared<SoundOutput>().played().size(); }
};

} // namespace

TEST_F(HomeRobot, AnHourOfItsLifeHasEverythingInIt)
{
    loadDances();
    app().LastEmotion = Emotion::Joy;
    app().SetPatrolling({{"mivo-1", true}});
    QStringList clips;
    // All exchangeable clips play in the one state "Variable", so their names must come from the
    // player; idles have states of their own.
    QObject::connect(robot().animator, &Animator::stateEntered, [&](const QString &entered) {
        if (entered == "Variable" || entered.startsWith("Idle_"))
            clips.append(entered == "Variable" ? player().PlayAnimClipName() : entered);
    });
    robot().Setup("default", Emotion::Joy);
    robot().StartBehavior();
    advance(3600, 0.5);

    EXPECT_EQ(clips.first(), "Appearance_Shy");
    // Between 95 and 125 clips an hour, or roughly one every 33 seconds with its pause.
    EXPECT_NEAR(clips.size(), 110, 15);
    // Moods should make up about half: of 110 clips 55, give or take 18, as the draw is random.
    EXPECT_NEAR(clips.filter("Emotion_Joy").size(), clips.size() / 2, 18);
    for (const char *kind : {"Appearance_", "Idle_", "dance_sway", "dance_bounce", "dance_twirl", "Mode_Patrol"})
        EXPECT_FALSE(clips.filter(kind).isEmpty()) << kind;
    EXPECT_FALSE(hasLogged("Animator: no"));
}

TEST_F(HomeRobot, NothingJumpsHoweverOftenItIsTapped)
{
    // Without pauses the clips follow each other directly, which gives the most blends to check.
    day().minWaitTimeSec = day().maxWaitTimeSec = 0;
    robot().Setup("default", Emotion::Joy);
    robot().StartBehavior();
    const Transform3D &chest = transform("Bone_chest");
    // The taps fall on every 400th frame, 13 in all, and so hit the clips at varying points.
    for (int frame = 1; frame < 90 * 60; ++frame) {
        const QVector3D before = chest.position();
        if (frame % 400 == 0)
            emit part<TapGesture>().tapped();
        step();
        // Measured from frame to frame, so a blend that snaps fails here even if the robot ends up
        // in the right place.
        ASSERT_LT(chest.position().distanceToPoint(before), 0.02) << state();
    }
}

TEST_F(HomeRobot, ATapEndsEveryKindOfPlayWithAReactionThatIsSeenToItsEnd)
{
    loadDances();
    robot().Setup(hungry, Emotion::Joy);
    // Functions and not tasks, so that each play is created only when its turn in the loop comes.
    const std::function<Task<>()> plays[] = {
        [&] { return player().PlayVariableAnim(Player::PP_Common, "♪ ", "", true, true); },
        [&] { return player().PlayEmotionAnim(Emotion::Fear, 7, "", "", true, true); },
        [&] { return player().PlayAppearanceAnim(RobotInfo::ePersonality::Wild, "", "", true, true); },
        [&] { return player().PlayAnim("Idle_Lie", 10, "Lying", true, true); },
        [&] { return player().PlayAnim("Idle_StandBone", 0, "Bone", true, true); },
        [&] { return player().Wait(25, "Pause", true, true); },
    };
    for (const auto &play : plays) {
        const TaskHandle playing = tasks().run(play());
        advance(1.9, coarseFrame);
        SCOPED_TRACE(qPrintable(player().PlayAnimClipDefString()));
        ASSERT_TRUE(playing.isRunning() && item("DanceName")->isVisible());

        tapRobot();
        // The tap must end the play, its label and its music together; a reaction over running
        // music would be wrong.
        EXPECT_FALSE(playing.isRunning() || item("DanceName")->isVisible() || player().audioSource->isPlaying());
        EXPECT_TRUE(player().IsSkipAnim());
        // Setup with the hungry id made this the habit with which the robot answers taps in this
        // test.
        ASSERT_TRUE(reaches("Idle_Hungry", 0.6));
        tapRobot(); // Too soon: it would start the reaction anew.
        // Together with the next line this puts the end of the reaction between 7.5 and 9 seconds
        // from here.
        EXPECT_FALSE(reaches("init", 7.5));
        EXPECT_TRUE(reaches("init", 1.5));
        step();
        EXPECT_FALSE(robot().IsAnimating() || world().find("HomeBone"));
        // The player keeps the details of its last play, so they are cleared between rounds, as
        // the behaviour loop does before each behaviour.
        player().ClearCache();
    }
}

TEST_F(HomeRobot, ADanceHasItsNameAndMusicAndIsReportedAsCutShort)
{
    ActionLogController::Instance().Init();
    loadDances();
    // A weight of 0 takes Emotion out of the draw, which leaves PP_Common as the only choice after
    // the entrance.
    day().behaviorWeightList = {{Behavior::Emotion, 0}, {Behavior::PP_Common, 1}};
    day().minWaitTimeSec = day().maxWaitTimeSec = 1;
    robot().Setup("default", Emotion::None);
    robot().StartBehavior();
    // The name alone isn't enough, since a play may still be waiting for the animator; the state
    // shows that the dance has begun.
    ASSERT_TRUE(runUntil([&] { return player().PlayAnimName() == "Puppy Polka" && state() == "Variable"; }));
    EXPECT_TRUE(isOnScreen("♪ Puppy Polka"));
    EXPECT_EQ(lastSound(), "music_bounce");
    advance(5, coarseFrame);
    shot("dance");

    tapRobot();
    // The fields are searched in one joined string, so their order isn't tested. The "true" is the
    // skip flag that the tap has set.
    const QString report = usageEvents().last(8).join(' ');
    for (const char *words : {"mivo-1", "PP_Common", "dance_bounce", "Puppy Polka", "true"})
        EXPECT_TRUE(report.contains(words)) << words << " in " << report;
}

TEST_F(HomeRobot, MusicWaitsForItsDanceAndADanceThatNeverBeganIsForgotten)
{
    loadDances();
    robot().Setup(hungry, Emotion::None);
    tapRobot();
    // Begun while the reaction still holds the animator, so the dance has to wait, and its music
    // with it.
    const TaskHandle dance = tasks().run(player().PlayVariableAnim(Player::PP_Special, "", "", true, true));
    advance(1, coarseFrame);
    tapRobot(); // Ends the wait for the reaction.
    advance(1, coarseFrame);
    EXPECT_FALSE(player().audioSource->isPlaying());
    tapRobot();
    EXPECT_FALSE(dance.isRunning());
    // Watched for 12 seconds, because a start request left behind in the animator would bring the
    // dance up late.
    EXPECT_FALSE(reaches("Variable", 12));
}

TEST_F(HomeRobot, AMotionHasTenSecondsToBeginAndAllItsLengthToEnd)
{
    await(player().PlayAnim("Idle_Stretch", 0, "", false, true)); // It is longer than that.
    EXPECT_EQ(state(), "init");
    EXPECT_FALSE(hasLogged("never began"));

    // A disabled animator enters no state, so neither play below can begin.
    robot().animator->setEnabled(false);
    const std::function<Task<>()> plays[] = {
        [&] { return player().PlayVariableAnim(Player::Mode_Patrol, "", "", true, true); },
        [&] { return player().PlayAnim("Idle_Bark", 0, "Bark", true, true); },
    };
    for (const auto &play : plays) {
        const TaskHandle playing = tasks().run(play());
        // Still waiting after 9.5 seconds and given up after 10.5, which brackets the limit of
        // ten.
        advance(9.5, coarseFrame);
        EXPECT_TRUE(playing.isRunning());
        advance(1, coarseFrame);
        EXPECT_FALSE(playing.isRunning() || item("DanceName")->isVisible());
        EXPECT_TRUE(hasLogged("never began : " + player().PlayAnimClipDefString()));
    }
}

TEST_F(HomeRobot, WhatCannotBePlayedIsPassedOverWithoutAPause)
{
    // Neither can be played here: no dances are loaded, and the robot is in none of the special
    // modes.
    day().behaviorWeightList = {{Behavior::Seasonality, 1}, {Behavior::Mode_Special, 1}};
    day().minWaitTimeSec = day().maxWaitTimeSec = 5;
    robot().StartBehavior();
    ASSERT_TRUE(reaches("Variable") && reaches("init"));
    // The pause after the entrance takes 5 of these 7 seconds. Both failures have to fit into the
    // remaining 2, which they couldn't if each were followed by a pause of its own.
    advance(7, coarseFrame);
    EXPECT_TRUE(hasLogged("load error : Seasonality") && hasLogged("モードアニメ再生はキャンセルされました"));

    // With no weight above 0 nothing can be drawn, and the loop gets the default entry, whose
    // behaviour perform doesn't know.
    day().behaviorWeightList = {{Behavior::Default, 0}};
    step(5);
    EXPECT_TRUE(hasLogged("想定外の振る舞いが選出されました。 : Nothing"));
    // The loop must have survived the unknown behaviour and take up the new weights without a
    // pause.
    day().behaviorWeightList = {{Behavior::Emotion, 1}};
    EXPECT_TRUE(reaches("Variable", 1.2));
}

TEST_F(HomeRobot, ARestartLeavesNothingOfTheDanceAndBeginsWithTheEntrance)
{
    loadDances();
    // The entrance isn't drawn by weight, so it still comes first and Seasonality follows it.
    day().behaviorWeightList = {{Behavior::Seasonality, 1}};
    robot().StartBehavior();
    ASSERT_TRUE(reaches("Variable") && reaches("init") && reaches("Variable", 35));
    // Called in the middle of the dance, so the old loop has to be stopped and its label and music
    // cleared.
    robot().StartBehavior();
    EXPECT_FALSE(item("DanceName")->isVisible() || player().audioSource->isPlaying());
    // The new loop waits 1.5 seconds before the entrance, hence the 3 allowed here.
    ASSERT_TRUE(reaches("init", 1) && reaches("Variable", 3));
    EXPECT_EQ(player().PlayAnimClipName(), "Appearance_Shy");
}

TEST_F(HomeRobot, TwoPlaysTakeTurnsAndTheRestGoesOnWhileTheClipIsChanged)
{
    advance(1);
    // Noted before the clips are exchanged: if that restarted the resting state, its time would
    // drop below this value.
    const double rested = robot().animator->state().normalizedTime;
    // Both plays are started together and share one animator state, so the second must wait until
    // the first is done.
    tasks().run(player().PlayEmotionAnim(Emotion::None, -1, "", "", false, true));
    const TaskHandle second = tasks().run(player().PlayVariableAnim(Player::Mode_Waiting, "", "", false, true));
    step(2);
    EXPECT_GT(robot().animator->state().normalizedTime, rested);
    // The first play was given no mood and the number -1, and falls back to Anticipation with
    // number 0.
    for (const char *clip : {"Emotion_Anticipation0", "Mode_Waiting"}) {
        ASSERT_TRUE(reaches("Variable"));
        EXPECT_EQ(robot().animator->currentClipName(), clip);
        ASSERT_TRUE(reaches("init"));
    }
    step();
    EXPECT_FALSE(second.isRunning());
}

TEST_F(HomeRobot, WhoAnswersATap)
{
    tapRobot();
    EXPECT_FALSE(robot().IsAnimating()) << "before Setup";
    // Entering Normal here already picks the tap reaction, although taps are refused while
    // charging.
    robot().Setup(charging, Emotion::None);
    tapRobot();
    EXPECT_FALSE(robot().IsAnimating()) << "while charging";

    // An unknown id still yields a behaviour that allows taps, so only the switched-off gesture
    // can hold the reaction back.
    robot().Setup("never heard of", Emotion::None);
    part<OZLEGesture_home>().SetEnabled(false);
    tapRobot();
    EXPECT_FALSE(robot().IsAnimating()) << "switched off";
    part<OZLEGesture_home>().SetEnabled(true);
    tapRobot();
    EXPECT_TRUE(robot().IsAnimating());
    // Stopped while the reaction is still blending in; the robot must not count as animating for a
    // state it never fully reached.
    robot().ForceStopAnimation();
    step(2);
    EXPECT_FALSE(robot().IsAnimating()) << "stopped before the reaction had faded in";
    tapRobot();
    // The pick dates from the charging Setup above, and the later Setup with another id didn't
    // replace it.
    EXPECT_TRUE(reaches("Idle_Charge", 1)) << "the first pick holds for the visit";
    ASSERT_TRUE(reaches("init"));

    robot().SetPrimMode(true, true);
    ASSERT_TRUE(reaches("Idle_PrimMode"));
    // The prim mode state has no tap hook, so nothing starts.
    tapRobot();
    EXPECT_FALSE(robot().IsAnimating());
    // Only the flag changes here; the Setup after it brings the robot into the hospital state.
    robot().SetHospitalized(true, false);
    robot().Setup("default", Emotion::Joy);
    ASSERT_TRUE(reaches("Idle_Hospitalized"));
    EXPECT_EQ(state(1), "eye_idle_sadness");
    tapRobot();
    EXPECT_TRUE(reaches("Tapped_LickRight", 1));
}

TEST_F(HomeRobot, TheFlagsSteerARequest)
{
    // Hospital goes before prim mode when Normal is asked for, as the first case shows. An
    // explicit request for the banner, or for a state whose flag is set, is granted; without any
    // flag, PrimMode ends up as Normal.
    const struct {
        bool isHospitalized, isPrimMode;
        Key request, entered;
    } cases[] = {
        {true, true, Key::Normal, Key::Hospitalized},        {true, false, Key::PrimMode, Key::PrimMode},
        {true, false, Key::TVBanner, Key::TVBanner},         {false, true, Key::Normal, Key::PrimMode},
        {false, true, Key::Hospitalized, Key::Hospitalized}, {false, false, Key::PrimMode, Key::Normal},
    };
    robot().Setup("default", Emotion::None);
    for (const auto &[isHospitalized, isPrimMode, request, entered] : cases) {
        // With false as second argument the change isn't applied yet, so each case makes exactly
        // the transit that is called below.
        robot().SetHospitalized(isHospitalized, false);
        robot().SetPrimMode(isPrimMode, false);
        robot().setStateForTransit(request);
        robot().StateMachineTrangit();
        EXPECT_EQ(enumName(stateKey()), enumName(entered));
    }

    // The last case left the robot in Normal, whose update ignores requests while a reaction runs.
    tapRobot();
    robot().setStateForTransit(Key::TVBanner);
    step(5);
    EXPECT_EQ(stateKey(), Key::Normal) << "until the reaction is over";
    advance(15, coarseFrame);
    // The banner state saves its key on entry, so the stored value proves that the request was
    // carried out afterwards.
    EXPECT_EQ(PlayerPref_Manager::GetEnum("HomeInitState", Key::Init), Key::TVBanner);
}

TEST_F(HomeRobot, ItWearsWhatItsOwnerChoseAndKeepsItWhenTheShopFails)
{
    cloud.load({"shop"});
    auto *fashions = FashionDataManager::create();
    ASSERT_TRUE(await(fashions->LoadMaster()));
    const auto hats = [&] { return object("headgear_Point001")->findChildren<QObject *>("flower_crown").size(); };

    // Deliberately not awaited: two requests overlap, and still only one crown may be on the head.
    tasks().run(robot().SetAccessoryForFriend(fashions));
    await(robot().SetAccessoryForFriend(fashions));
    robot().SetHospitalizedAccessoryEnabled(false);
    advance(1);
    EXPECT_EQ(hats(), 1);
    EXPECT_EQ(robot().LastAccGroup, quor_06_play::OZLEAttachment::AccGroup::Fashion);

    // When the list of purchases can't be fetched, the hat already worn has to stay.
    cloud.switches.fail("GET /userItemList/purchase", 500);
    tasks().run(robot().SetAccessoryForFriend(fashions));
    advance(1);
    EXPECT_EQ(hats(), 1);
}

TEST_F(HomeRobot, AStateCarriesItsNodeAndABackdropFollowsTheCamera)
{
    loadQml(R"(import QtQuick3D; import Mivo.Engine3d; import Mivo.Home
        SceneView {
            SceneCamera { id: camera; Transform3D.localEulerAngles.y: 90 }
            Node { objectName: "Backdrop"; BackgroundBillboard { targetCamera: camera; distance: 3 } }
            Node {
                objectName: "Walker"
                Animator {
                    graph: ({ states: { Go: { behaviours: { HomeOZLEDeltaMove: { delta: [0, 0, 1] } } }, Stay: {} } })
                    Clip { name: "Go"; length: 2 }
                    Clip { name: "Stay" }
                }
            }
        })");
    // The camera is turned by 90 degrees and looks along x, so a distance of 3 gives {3, 0, 0},
    // and the backdrop faces back towards it.
    EXPECT_TRUE(isNear(transform("Backdrop").position(), {3, 0, 0}));
    EXPECT_TRUE(isNear(transform("Backdrop").forward(), {-1, 0, 0}));

    auto &animator = component<Animator>("Walker");
    animator.addBehaviour<HomeOZLEDeltaMove>("HomeOZLEDeltaMove");
    animator.play("Go");
    advance(1);
    // One second of a clip of two is half the way, so 0.5 of the delta of 1.
    EXPECT_TRUE(isNear(transform("Walker").position(), {0, 0, 0.5}, 0.02f));
    // Go is left at half time, yet the exit puts the node at the full delta.
    animator.play("Stay");
    step();
    EXPECT_TRUE(isNear(transform("Walker").position(), {0, 0, 1}));
}

TEST_F(HomeRobot, TheDebugSceneForcesAnIdleAndAReaction)
{
    load("HomeAnimationDebugScene");
    tapText("Idle");
    advance(0.5);
    tapText("Hungry");
    EXPECT_TRUE(reaches("Idle_Hungry", 1));
    // Forcing an idle goes by way of the behaviour, so the robot now counts as hungry and not only
    // looks it.
    EXPECT_EQ(robot().Behavior().behaviorId, hungry);
    tapText("Tap");
    advance(0.5);
    tapText("Bark");
    EXPECT_TRUE(reaches("Idle_Bark", 1));
}

TEST(HomeIdles, FollowWhatTheRobotIsDoingAndItsGender)
{
    // The count is the idles of the type, one marking idle and nine common ones: 1 + 1 + 9 = 11
    // for hungry, 4 + 1 + 9 = 14 for charging, which has no idles of its own. "Female" with a
    // capital isn't matched and gets the boy's marking.
    const struct {
        QString behaviorId, gender, first, marking;
        int count;
    } cases[] = {
        {hungry, "female", "Idle_Hungry", "Idle_MarkingGirl", 11},
        {"hungry", "male", "Idle_Hungry", "Idle_MarkingBoy", 11},
        {"4a1e6149-14d6-54bd-91fc-09b896462f00", "", "Idle_Search", "Idle_MarkingBoy", 11},
        {"7d3da4ce-9031-590b-bb48-075512bd52c4", "Female", "Idle_Stretch", "Idle_MarkingBoy", 11},
        {charging, "female", "Idle_Stand", "Idle_MarkingGirl", 14},
    };
    for (const auto &[behaviorId, gender, first, marking, count] : cases) {
        const auto memory = std::make_shared<blain_memory>();
        memory->behavior.behavior_id = behaviorId;
        const auto idles =
            OzleBehaviorController::GetDefaultAnimTriggerNameList({.gender = gender, .brainMemory = memory});
        ASSERT_EQ(idles.size(), count) << behaviorId;
        EXPECT_EQ(idles.first().TriggerName, first);
        // The marking idle stands before the nine common ones, so it is tenth from the end: index
        // 1 of 11, or 4 of 14.
        EXPECT_EQ(idles[count - 10].TriggerName, marking);
    }
}

TEST(HomeModeClip, PatrolComesFirst)
{
    const auto clipOf = [](const char *mode, bool patrolling = false) {
        return OzleBehaviorController::GetModeAnim({.deviceShadowMode = mode, .patrolling = patrolling});
    };
    // The same mode is tried with and without patrolling, so only the flag can account for the
    // different clip.
    EXPECT_EQ(clipOf("ZURA", true), Player::Mode_Patrol);
    EXPECT_EQ(clipOf("ZURA"), Player::Mode_Osumashi);
    EXPECT_EQ(clipOf("BROVAN_HOME_SECURITY"), Player::Mode_Brovan);
    EXPECT_EQ(clipOf("DEVELOPMENT"), Player::Mode_Waiting);
    EXPECT_EQ(clipOf("NORMAL"), std::nullopt);
}
