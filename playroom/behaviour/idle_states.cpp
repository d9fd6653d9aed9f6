/*
 * Decides what the robot does when nobody directs it, and runs the quiet pastimes. Each entry into
 * the standing state clears old cancels, announces idleness and picks the next state, with
 * requests ahead of toys and toys ahead of a random lot. Sitting, lying and strolling watch for
 * the same requests through isWanted and then trigger the standing clip, after which the
 * controller returns to the hub. The greeting is a task that runs once, at the first entry, unless
 * it is skipped.
 */
#include "playroom/behaviour/idle_states.h"

#include "playroom/behaviour/ozle_controller.h"
#include "robot3d/robot/random_lot_box.h"

namespace quor_06_play {
namespace {

using State = OZLEStateName;

// Tells whether a pastime should give way. A dig or a special animation is not among the reasons:
// it waits for the next choice at the hub, unless a cancel hastens it.
bool isWanted(const OZLEController &robot)
{
    return (robot.Item->IsCachedItemSet() && robot.Item->CanPlayItem()) || robot.Gesture->IsTappedCache()
           || robot.Gesture->IsStroking || robot.TargetMoveManager->IsTargetMoving || robot.Cancel.ShouldCancelIdle();
}

} // namespace

void OZLEState_Idle_Standing::OnEnter()
{
    OZLEController &robot = Controller();
    m_timeLeft = Chance::range(4.0, 8.0);
    // A cancel has done its work once the robot is back here. Left standing, it would end the next
    // pastime at once.
    robot.Cancel.ClearCancel();
    robot.Eye->PlayAutoBlink();

    // The exchange comes first in the condition, so the greeting counts as done even when it is
    // skipped.
    if (!std::exchange(m_isFirstActionDone, true) && !robot.ShouldSkipFirstAction)
        return StateMachine->Transit(State::Attract);
    // Reached on the return from the greeting, or in the very first entry if there was none. The
    // controller readies the gestures on this signal.
    if (!std::exchange(m_isFirstActionDoneEventFinished, true)) {
        emit robot.EventBroker->OnOzleFirstActionFinished();
        robot.Reward->CheckToUnlockRewardBehaviors();
    }
    // Sent before the choice, so that what a listener asks for at once is already considered.
    emit robot.EventBroker->OnOzleBecomeIdle();

    if (const State next = chooseNext(); next != State::Idle_Standing)
        StateMachine->Transit(next);
}

void OZLEState_Idle_Standing::OnUpdate()
{
    m_timeLeft -= frameTime();
    // Entering the hub anew is what makes it choose again; there is no choice in between.
    if (isWanted(Controller()) || m_timeLeft < 0)
        StateMachine->Transit(State::Idle_Standing);
}

OZLEStateName OZLEState_Idle_Standing::chooseNext()
{
    OZLEController &robot = Controller();
    // Taking the flag back here makes one request play once.
    if (std::exchange(robot.Animation->ShouldPlaySpecialAnimation, false))
        return State::SpecialAnimation;
    if (robot.TargetMoveManager->IsTargetMoving)
        return State::TargetMove;
    if (robot.Digdig->IsDigging)
        return State::Digdig;
    if (robot.Gesture->IsTappedCache()) {
        // Otherwise the same tap would be answered again at the next choice.
        robot.Gesture->ClearTapEventCache();
        return State::Tapped;
    }
    if (robot.Gesture->IsStroking)
        return State::Stroking;
    if (const auto play = chooseToyPlay())
        return *play;
    return RandomLotBox<State>({State::Idle_Walk, State::Idle_Animation, State::Idle_Standing}).Lot();
}

std::optional<OZLEStateName> OZLEState_Idle_Standing::chooseToyPlay()
{
    OZLEItem &toys = *Controller().Item;
    const bool wasJustThrown = toys.IsCachedItemSet();
    toys.ClearItemSetCache();
    // A toy just thrown is played with without asking JudgePlayItem. The cache had to be read
    // before it was cleared.
    const Item::PlayableItem *toy = wasJustThrown || toys.JudgePlayItem() ? toys.TargetAndGetNearestItem() : nullptr;
    if (!toy)
        return std::nullopt;
    if (const State play = OZLEItem::GetOzleStateForItem(toy->ItemType); play != State::None && toy->isOfItsType())
        return play;

    // An event can bring a toy that no state can play with.
    toys.ClearTargetItemAllInfo();
    emit Controller().EventBroker->OnOzleItemAnimationFinished();
    return std::nullopt;
}

void OZLEState_Idle_Animation::OnEnter()
{
    m_timeLeft = Chance::range(3.0, 8.0);
    m_isEnding = false;
    trigger(RandomLotBox<Mode>({Mode::Idle_Animation_Sit, Mode::Idle_Animation_Lie}).Lot());
}

void OZLEState_Idle_Animation::OnUpdate()
{
    if (m_isEnding)
        return;
    m_timeLeft -= frameTime();
    // Once set, this stops the updates, so the standing clip is triggered once and the robot gets
    // up undisturbed.
    m_isEnding = isWanted(Controller()) || m_timeLeft < 0;
    if (m_isEnding)
        trigger(Mode::Idle_Standing);
}

void OZLEState_Idle_Walk::OnEnter()
{
    m_isEnding = false;
    m_way = {};
    movement().SetMoveMode_Walk();
    movement().SetDestination(SelectDestinationPoint());
    trigger(Mode::Idle_Move);
}

void OZLEState_Idle_Walk::OnUpdate()
{
    if (m_isEnding)
        return;
    m_isEnding = isWanted(Controller()) || m_way.isOver(movement(), OZLEMovement::SQR_DESTINATION_DISTANCE_THRESHOLD);
    if (m_isEnding)
        trigger(Mode::Idle_Standing);
    else
        movement().DeltaMoveToDestination();
}

QVector3D OZLEState_Idle_Walk::SelectDestinationPoint() const
{
    constexpr int tries = 10;
    const QList<QVector3D> points = movement().locatorManager->WalkPoints();
    for (int i = 0; i < tries; ++i) {
        if (const auto point = RandomUtility::anyOf(points); point && movement().CanReachTo(*point))
            return *point;
    }
    Log::warning("cannot sample reachable point");
    // With its own position as destination, the walk is over at the first update. An empty list of
    // points ends here too, after ten vain tries.
    return Controller().transform()->position();
}

Task<> OZLEState_Attract::Coroutine()
{
    // A default QVector3D is (0, 0, 0), so the robot greets from the origin, or from where it got
    // stuck on the way.
    movement().SetDestination({});
    movement().SetMoveMode_Run();
    trigger(Mode::Attract_Move);
    co_await walkToDestination(OZLEMovement::SQR_DESTINATION_DISTANCE_THRESHOLD);

    movement().SetMoveMode_Turn();
    co_await turnToCamera();
    trigger(Mode::Attract_Test_1);
}

} // namespace quor_06_play
