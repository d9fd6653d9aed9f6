/*
 * Runs the robot's play with a ball, a bone or dice as coroutines on one common path: lock the
 * targeted toy, go to it, face it, then let play() start the clip. Bone and dice wait until the
 * toy rests and then look for a start area on the floor, while a ball is chased as it rolls. In
 * those two plays the timed steps go through repeatUntil, which cancels a late play itself, so a
 * caller that gets false or null just returns. The OnExit methods unlock the toys however far the
 * coroutine came.
 */
#include "playroom/behaviour/toy_states.h"

#include "engine/scene/world.h"
#include "engine/support/chance.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/behaviour/ozle_controller.h"
#include "robot3d/helpers/coroutine_helper.h"

namespace quor_06_play {
namespace {

using enum OZLEAnimationMode;

const QList BALL_ANIMATIONS{Item_Ball_Kick,         Item_Ball_Kick_L,    Item_Ball_Kick_R,       Item_Ball_Serve,
                            Item_Ball_SideKick_R,   Cat_Item_Ball_Whine, Cat_Item_Ball_WashFace, Cat_Item_Ball_Kiss,
                            Cat_Item_Ball_ShakeHip, Cat_Item_Ball_Serve};
constexpr auto outOfReach = "Timeout for reaching to item";
// Both margins are added to the area's range in findStartArea. For a range of 0.3, a bone needs
// floor within 0.285 of the area's middle and a dice within 0.35.
constexpr float boneAreaMargin = -0.015f;
constexpr float diceAreaMargin = 0.05f;

Task<> eachFrameUntil(std::function<bool()> step)
{
    // The step runs before the first wait, so a condition that already holds costs no frame.
    while (!step())
        co_await nextFrame();
}

} // namespace

void OZLEToyState::OnExit()
{
    // exchange empties m_effect, here and in play(), so whichever comes second passes null and not
    // the same effect again.
    ParticleSystemHelper::StopAndDestroyDelayed(std::exchange(m_effect, nullptr));
    emit Controller().EventBroker->OnOzleItemAnimationFinished();
    OZLECoroutineState::OnExit();
}

Item::PlayableItem *OZLEToyState::takeTarget(const QMetaObject &kind, double leastInterest, double mostInterest)
{
    OZLEItem &toys = *Controller().Item;
    Item::PlayableItem *toy = toys.TargetItemNow();
    // The cast gives null for a missing toy as well as for one of another kind, so both end here,
    // and the nullptr tells the coroutine to stop.
    if (!kind.cast(toy)) {
        toys.ClearTargetItemAllInfo();
        StateMachine->Transit(OZLEStateName::Idle_Standing);
        return nullptr;
    }
    // A ball play takes 0.2 to 0.6, for example, so an interest of 1 drops to somewhere between
    // 0.8 and 0.4.
    toys.setTargetItemInterest(toys.TargetItemInterest() - Chance::range(leastInterest, mostInterest));
    toy->IsLocked = true;
    return toy;
}

void OZLEToyState::cancel(const QString &reason)
{
    Log::warning(reason);
    trigger(Idle_Standing);
    if (!Controller().Item->IsCachedItemSet()) // What was thrown since then has not been tried yet.
        Controller().Item->ClearTargetItemAllInfo();
}

void OZLEToyState::hum()
{
    m_effect = Controller().Effect->PlayEffect("ef_note_01", false);
    if (m_effect)
        m_effect->setLoop(true);
}

void OZLEToyState::play(Item::PlayableItem *toy, Mode mode)
{
    ParticleSystemHelper::StopAndDestroyDelayed(std::exchange(m_effect, nullptr));
    Controller().Attachment->Item = toy;
    trigger(mode);
}

Task<bool> OZLEToyState::repeatUntil(std::function<bool()> step, double limit, QString otherwise)
{
    // Only the callback tells a late end from a finished one: isLate stays false when the step
    // gave true in time. The late play is cancelled here, so callers must not cancel it again.
    bool isLate = false;
    co_await CoroutineHelper::SetTimeout(
        eachFrameUntil(step), [&isLate] { isLate = true; }, limit);
    if (isLate)
        cancel(otherwise);
    co_return !isLate;
}

Task<bool> OZLEToyState::watchUntilItRests(Item::PlayableItem *toy)
{
    trigger(Item_Move);
    movement().SetMoveMode_Skip();
    // A toy already at rest ends the wait on the first check. Otherwise the robot keeps turning
    // after it, for at most ANIMATION_TIMEOUT.
    const auto watch = [=, this] {
        if (toy->IsMoving())
            movement().DeltaRotateTo(toy->transform()->position());
        return !toy->IsMoving();
    };
    co_return co_await repeatUntil(watch, ANIMATION_TIMEOUT, outOfReach);
}

Task<AnimationStartArea *> OZLEToyState::findStartArea(Item::SidedItem *toy, float margin)
{
    constexpr double searchTime = 0.5;
    AnimationStartArea *area = nullptr;
    // All the conditions must hold in the same frame, and the area is asked for anew each time
    // from where the robot stands. The captures by reference need repeatUntil to be awaited right
    // here, while the locals exist.
    const auto look = [&] {
        area = toy->GetAnimationStartArea(Controller().transform());
        NavSurface *floor = NavSurface::find();
        return area && floor && toy->CanPlayItem()
               && floor->mesh().nearestPoint(area->transform()->position(), area->Range() + margin);
    };
    if (!co_await repeatUntil(look, searchTime, "Cannot find NavMesh for item start position"))
        co_return nullptr;
    // Forces and collisions don't move a kinematic body, so the toy keeps the place for which the
    // area was found. The bone's OnExit sets this back.
    toy->PhysicsBody()->setKinematic(true);
    co_return area;
}

Task<bool> OZLEToyState::approach(Item::PlayableItem *toy, AnimationStartArea *area)
{
    constexpr float tolerance = 3;
    movement().SetDestinationTransform(area->object());
    const auto step = [=, this] {
        // Reaching the area is not enough: true comes only from turnToFace, once the robot faces
        // the toy within the tolerance. Outside the area it walks again.
        if (area->IsTriggerHit(Controller().transform()->position()))
            return turnToFace(toy->transform()->position(), tolerance);
        movement().DeltaMoveToDestination();
        return false;
    };
    co_return co_await repeatUntil(step, ANIMATION_TIMEOUT, outOfReach);
}

Task<> OZLEState_Item_Ball::Coroutine()
{
    // This is 0.35 squared, to be compared with a squared distance: the robot walks until it is
    // within 0.35 of the ball.
    constexpr float SQR_ANIMATION_START_RANGE = 0.1225f;
    m_ball = takeTarget<Item::Ball>(0.2, 0.6);
    if (!m_ball)
        co_return;
    movement().SetDestinationTransform(m_ball->GetAnimationStartLocator());
    trigger(Item_Move);
    movement().SetMoveMode_Skip();
    // Drawn before the chase, so that with nothing available the robot gives up at once and not
    // after the run.
    const auto mode = drawAvailable(BALL_ANIMATIONS);
    if (!mode)
        co_return cancel("Every play with a ball is locked");
    hum();

    for (const double deadline = world().clock().now() + ANIMATION_TIMEOUT;; co_await nextFrame()) {
        if (Controller().Cancel.ShouldCancelAll()) {
            Log::info("Cancel ball state");
            co_return trigger(Idle_Standing);
        }
        const QVector3D ballAt = m_ball->transform()->position();
        // A ball in range that still rolls fits neither branch: the robot waits, and follows again
        // if it rolls away. The deadline is checked after this, so a ball faced in the last frame
        // still counts.
        if (movement().GetSqrDistance(ballAt) > SQR_ANIMATION_START_RANGE)
            movement().DeltaMoveToDestination();
        else if (!m_ball->IsMoving() && turnToFace(ballAt))
            break;
        if (world().clock().now() > deadline)
            co_return cancel(outOfReach);
    }
    play(m_ball, *mode);
    Controller().Reward->OnBallAnimation(*mode);
}

void OZLEState_Item_Ball::OnExit()
{
    if (m_ball)
        m_ball->IsLocked = false;
    // The base call comes last, so the toy is already unlocked when OnOzleItemAnimationFinished
    // goes out.
    OZLEToyState::OnExit();
}

Task<> OZLEState_Item_Bone::Coroutine()
{
    m_bone = takeTarget<Item::Bone>(0.3, 0.7);
    if (!m_bone || !co_await watchUntilItRests(m_bone))
        co_return;
    AnimationStartArea *area = co_await findStartArea(m_bone, boneAreaMargin);
    if (!area)
        co_return;
    const Mode mode = m_bone->GetAnimationMode();
    hum();
    if (!co_await approach(m_bone, area))
        co_return;
    play(m_bone, mode);
    Controller().Reward->OnBoneAnimation(mode);
}

void OZLEState_Item_Bone::OnExit()
{
    // Null when no bone was taken or when it was destroyed during the play.
    if (m_bone) {
        m_bone->IsLocked = false;
        m_bone->PhysicsBody()->setKinematic(false);
    }
    OZLEToyState::OnExit();
}

Task<> OZLEState_Item_Dice::Coroutine()
{
    OZLEItem &toys = *Controller().Item;
    // OnExit goes through both pointers, so the second dice of an earlier play must be forgotten
    // even if this play ends at once.
    m_diceStackTarget = nullptr;
    m_diceBase = takeTarget<Item::Dice>(0.3, 0.7);
    if (!m_diceBase || !co_await watchUntilItRests(m_diceBase))
        co_return;

    // Another kind of toy may have been thrown meanwhile.
    auto *other = qobject_cast<Item::Dice *>(toys.GetOtherNearestItem({m_diceBase.data()}));
    // If the nearest other toy is missing or no dice, the count is 1, however many candidates are
    // listed.
    const int diceCount = other ? toys.GetTargetItemCandidateListNum() : 1;
    const Mode mode = Controller().Debug->GetDiceAnimationMode(Item::Dice::GetAnimationMode(diceCount));
    if (mode == Item_Dice_Hold_Stack) {
        m_diceStackTarget = other;
        other->IsLocked = true;
    }

    AnimationStartArea *area = co_await findStartArea(m_diceBase, diceAreaMargin);
    if (!area)
        co_return;
    hum();
    if (!co_await approach(m_diceBase, area))
        co_return;
    play(m_diceBase, mode);
    // Set only for Item_Dice_Hold_Stack; in the other modes the clip just started is the whole
    // play.
    if (m_diceStackTarget)
        co_await stack();
}

Task<> OZLEState_Item_Dice::stack()
{
    m_diceBase->SetCubeCollider();
    const auto *animator = SceneTree::get<Animator>(Controller().object());
    // The wait goes by the name of the animator's state, so renaming that state would keep it from
    // being met.
    co_await until([=] { return animator->state().name == "WaitForMoveToOtherDice"; });

    Controller().Item->TargetItem(m_diceStackTarget);
    m_diceStackTarget->SetEdgeCollider();
    trigger(Item_Dice_Move_Other_Dice);
    movement().SetMoveMode_Skip();
    // The second dice goes through the same search and approach as the first. If either fails, the
    // play is already cancelled and OnExit releases both dice.
    AnimationStartArea *area = co_await findStartArea(m_diceStackTarget, diceAreaMargin);
    if (!area || !co_await approach(m_diceStackTarget, area))
        co_return;
    trigger(Item_Dice_Stack);
    Controller().Reward->OnDiceAnimation(Item_Dice_Hold_Stack);

    // The base has to be off its hinge before it can settle on the other dice, so these two waits
    // can't change places.
    co_await until([this] { return !m_diceBase->hasHinge(); });
    co_await m_diceBase->settleOn(m_diceStackTarget->transform()->position());
}

void OZLEState_Item_Dice::OnExit()
{
    for (Item::Dice *dice : {m_diceBase.data(), m_diceStackTarget.data()}) {
        if (!dice)
            continue;
        dice->IsLocked = false;
        dice->SetAnimationType_Physics();
        // The state can be left before stack() has seen the hinge go, so each dice is asked here.
        if (dice->hasHinge())
            dice->ExProcBeforeMivoRelease();
    }
    OZLEToyState::OnExit();
}

} // namespace quor_06_play
