/*
 * Drives the graphs of the play room, feeding and friend robots by their triggers and checks which
 * states they come to. Each test loads one graph through the fixture, sets triggers and steps the
 * scene until a state is reached. Several then compare what the fixture gathered on the way: the
 * states entered, the completed entries reported and the events of the clips.
 */
#include "robot3d/motions/motion.h"
#include "robot3d/motions/testing/puppy_fixture.h"

namespace {

class RobotGraphs : public PuppyTest {};

QStringList words(const char *text)
{
    return QString(text).split(' ');
}

// These triggers share one state, Moving, which lasts until Idle_Standing is triggered.
const QStringList walks = words("Idle_Move Tapped_Rotate Attract_Move Item_Move TargetMove_Walk Special_Move "
                                "Digdig_Approach");
// Each of these has a state of its own name, which also lasts until Idle_Standing is triggered.
const QStringList held = words("Idle_Animation_Sit Idle_Animation_Lie TargetMove_Sit Stroking_HeadDown Stroking_Kiss "
                               "Stroking_Back Cat_Stroking_Whine Cat_Stroking_WashFace Cat_Stroking_Kiss "
                               "Cat_Stroking_ShakeHip");
// These come back to the standing idle by themselves, as the toy plays below do, so the test sets
// no second trigger for them.
const QStringList tricks = words("Attract_Test_1 Tapped_Animation_Bark Tapped_Animation_ImFriendly "
                                 "Tapped_Animation_Jiggle Tapped_Animation_MarkingBoy Tapped_Animation_MarkingGirl "
                                 "Tapped_Animation_BentBack Tapped_Animation_ScratchHead Tapped_Animation_Beg "
                                 "Tapped_Animation_HelloILoveYou Tapped_Animation_HighFive");
const QStringList toyPlays = words("Item_Ball_Kick Item_Ball_Kick_L Item_Ball_Kick_R Item_Ball_Serve "
                                   "Item_Ball_SideKick_R Item_Bone_Stand Item_Bone_Kick Item_Bone_Hold "
                                   "Item_Bone_Push_F Item_Bone_Push_L Item_Bone_Push_R Item_Dice_Hold_Drop "
                                   "Item_Dice_Hold_Throw Item_Dice_Kick Item_Dice_Roll_Left Item_Dice_PullRoll_Left "
                                   "Cat_Item_Ball_Whine Cat_Item_Ball_WashFace Cat_Item_Ball_Kiss "
                                   "Cat_Item_Ball_ShakeHip Cat_Item_Ball_Serve");

} // namespace

TEST_F(RobotGraphs, EveryBehaviourOfThePlayRoomEndsInTheStandingIdleAndSaysSoOnce)
{
    loadPuppy("play_room_robot");
    advance(1);
    EXPECT_EQ(reported, QStringList()) << "that would cut the greeting short";

    for (const QString &trigger : walks + held + tricks + toyPlays) {
        SCOPED_TRACE(qPrintable(trigger));
        events.clear();
        animator->setTrigger(trigger);
        ASSERT_TRUE(reaches(walks.contains(trigger) ? "Moving" : trigger));
        if (walks.contains(trigger) || held.contains(trigger)) {
            // Three seconds without the standing idle show that the state waits for its trigger
            // and doesn't just run out.
            ASSERT_FALSE(reaches("IdleStanding", 3));
            animator->setTrigger("Idle_Standing");
        }
        ASSERT_TRUE(reaches("IdleStanding"));
        // The list is emptied for the next trigger and must hold exactly one entry, so a second
        // report, or one from a state on the way, fails here.
        EXPECT_EQ(std::exchange(reported, {}), QStringList("IdleStanding"));
        // There must be as many releases as grabs, or a play could end with the toy still to be
        // let go.
        EXPECT_EQ(events.count("grab_item"), events.count("release_item"));
        // This is checked both ways: a toy play must do something to the toy, and no other
        // behaviour may.
        EXPECT_EQ(toyPlays.contains(trigger), events.contains("grab_item") || events.contains("add_force_to_item"));
    }
}

TEST_F(RobotGraphs, TenSpecialClipsPlayOneAfterAnother)
{
    loadPuppy("play_room_robot");
    animator->setTrigger("Special_Move");
    // All ten triggers are set before a frame is stepped, so the graph has to keep each one until
    // its turn comes. The placeholders all get the same clip, and only the names of the states
    // tell the order.
    for (int n = 1; n <= 10; ++n) {
        animator->replaceClip(QString("Abstract_Special%1").arg(n), Motion::named("hop"));
        animator->setTrigger(QString("Special%1").arg(n));
    }
    ASSERT_TRUE(reaches("IdleStanding", 10));
    EXPECT_EQ(takeEntered(), "Moving Special1 Special2 Special3 Special4 Special5 Special6 Special7 Special8 "
                             "Special9 Special10 IdleStanding");
}

TEST_F(RobotGraphs, ADiceIsCarriedToTheOtherAndStacked)
{
    loadPuppy("play_room_robot");
    animator->setTrigger("Item_Dice_Hold_Stack");
    ASSERT_TRUE(reaches("WaitForMoveToOtherDice"));
    // Both triggers are set without a step between them, so the graph may not count on a frame
    // passing after the first.
    animator->setTrigger("Item_Dice_Move_Other_Dice");
    animator->setTrigger("Item_Dice_Stack");
    ASSERT_TRUE(reaches("IdleStanding"));
    // One grab and one release for the whole way mean that the dice isn't let go while the robot
    // waits or walks.
    EXPECT_EQ(events, QStringList({"grab_item", "release_item"}));
}

TEST_F(RobotGraphs, ADigWhoseApproachWasCancelledStillComesToItsResult)
{
    loadPuppy("play_room_robot");
    // Both results are tried on the same puppy, so the second round also shows that the first left
    // nothing behind that disturbs it.
    for (const char *result : {"Digdig_Get", "Digdig_Cancel"}) {
        animator->setTrigger("Digdig_Approach");
        ASSERT_TRUE(reaches("Moving"));
        // Drops the reports of the approach, so that the check below sees only what came after the
        // cancel.
        reported.clear();
        animator->setTrigger("Idle_Standing");
        animator->setTrigger("Digdig_Search");
        ASSERT_TRUE(
            runUntil([&] { return animator->currentClipName() == "Converted_bark_spaceup_non_non_usual-loop"; }));
        // The search follows the cancel at once. A report of IdleStanding here would tell
        // listeners that the robot has come to rest while it is digging.
        EXPECT_EQ(reported, QStringList());
        animator->setTrigger(result);
        EXPECT_TRUE(reaches(result) && reaches("IdleStanding"));
    }
}

TEST_F(RobotGraphs, AStretchOfAClipCarriesThePuppyToItsToy)
{
    loadPuppy("play_room_robot");
    animator->setTrigger("Item_Ball_Kick");
    ASSERT_TRUE(reaches("Item_Ball_Kick"));
    // The height of 0.5 is there to be ignored: the puppy is only carried over the floor, and its
    // place is compared with a y of 0 at the end.
    animator->matchTarget({{0.1f, 0.5f, 0.2f}, Space::euler({0, 40, 0})}, 0.25, 0.5);

    ASSERT_TRUE(runUntil([&] { return animator->state().normalizedTime > 0.24; }));
    EXPECT_EQ(puppy->position(), QVector3D());
    // 0.375 is halfway from 0.25 to 0.5, so half of the 0.2 along z is expected, which is 0.1. The
    // tolerance leaves room for the part of a frame that goes beyond it.
    ASSERT_TRUE(runUntil([&] { return animator->state().normalizedTime > 0.375; }));
    EXPECT_NEAR(puppy->position().z(), 0.1, 0.01);
    ASSERT_TRUE(runUntil([&] { return animator->state().normalizedTime > 0.5; }));
    EXPECT_LT(puppy->position().distanceToPoint({0.1f, 0, 0.2f}), 1e-4);
    EXPECT_NEAR(puppy->eulerAngles().y(), 40, 0.1);
}

TEST_F(RobotGraphs, AMealIsFollowedByThanksAndADance)
{
    loadPuppy("feeding_robot");
    animator->setTrigger("Feed");
    animator->setTrigger("Eat_Feed");
    ASSERT_TRUE(reaches("ozle_eat_feed"));
    EXPECT_TRUE(animator->state().hasTag("FeedCancel"));
    // Normalized time counts on through the rounds of a loop, so past 2 the clip has played twice,
    // hence the two feed_eat events below.
    ASSERT_TRUE(runUntil([&] { return animator->state().normalizedTime > 2; }));
    EXPECT_EQ(events.count("feed_eat"), 2);

    // Throws away the states of the meal, so that the list compared below begins with FeedEnd.
    takeEntered();
    // All four triggers wait together, and the graph must use them in its own order, sitting down
    // again between the thanks and the dance.
    for (const char *trigger : {"End_Feed", "Give_Feed1", "Give_Feed2", "Ready_Dance"})
        animator->setTrigger(trigger);
    ASSERT_TRUE(reaches("DanceWait"));
    EXPECT_EQ(takeEntered(), "FeedEnd FeedSit GetFeed1 GetFeed2 FeedSit StandToDance DanceWait");
    animator->setTrigger("Start_Dance");
    ASSERT_TRUE(reaches("DanceEnd"));
    animator->setTrigger("End_Dance");
    EXPECT_TRUE(reaches("FeedSit"));

    animator->setTrigger("Ready_Dance");
    ASSERT_TRUE(reaches("DanceWait"));
    animator->setTrigger("End_Dance");
    EXPECT_TRUE(reaches("FeedSit")) << "a dance may be called off before it has begun";
}

TEST_F(RobotGraphs, TheEndOfACancelledMealDoesNotEndTheNext)
{
    loadPuppy("feeding_robot");
    animator->setTrigger("Drink_Feed");
    ASSERT_TRUE(reaches("ozle_drink_feed"));
    // Here play jumps into the cancel state without a trigger, so End_Feed may find no transition
    // that uses it. If it stayed set, it would end the next meal, which must still be going on
    // after the wait below.
    animator->play("ozle_feed_eat_cancel");
    animator->setTrigger("End_Feed");
    ASSERT_TRUE(reaches("FeedSit"));
    animator->setTrigger("Eat_Feed");
    advance(5, 0.1);
    EXPECT_EQ(animator->state().name, "ozle_eat_feed");
}

TEST_F(RobotGraphs, AFriendComesEatsDancesAndLeaves)
{
    loadPuppy("friend_robot");
    // Each pair is a trigger and the state it must lead to, starting from the state that the pair
    // before it reached. The last one goes from MoveToTarget straight to DrinkFeed, with no
    // MoveEnd between them.
    const std::pair<const char *, const char *> visit[] = {
        {"MoveStart", "MoveToTarget"}, {"MoveEnd", "ozleFeedSit"},     {"EatStart", "EatFood"},
        {"EatEnd", "ozleFeedSit"},     {"DanceReady", "DanceWait"},    {"DanceStart", "DanceEnd"},
        {"MoveStart", "MoveToTarget"}, {"DrinkStartSoon", "DrinkFeed"}};
    for (const auto &[trigger, state] : visit) {
        animator->setTrigger(trigger);
        ASSERT_TRUE(reaches(state)) << trigger;
    }
}
