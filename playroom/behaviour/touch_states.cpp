/*
 * Answers touch with two states, one that lasts as long as the stroking and one that plays once
 * for a tap. Stroking draws its animation on entry and then watches the hand from OnUpdate, while
 * the tapped state is a coroutine that turns to the camera before it draws. Both pass the drawn
 * animation through Debug and report to Reward the mode that was really triggered.
 */
#include "playroom/behaviour/touch_states.h"

#include "playroom/behaviour/ozle_controller.h"

namespace quor_06_play {
namespace {

using enum OZLEAnimationMode;

const QList STROKING_ANIMATIONS{Stroking_HeadDown,     Stroking_Kiss,     Stroking_Back,        Cat_Stroking_Whine,
                                Cat_Stroking_WashFace, Cat_Stroking_Kiss, Cat_Stroking_ShakeHip};
const QList TAPPED_ANIMATIONS{Tapped_Animation_Bark,          Tapped_Animation_ImFriendly, Tapped_Animation_Jiggle,
                              Tapped_Animation_Marking,       Tapped_Animation_BentBack,   Tapped_Animation_ScratchHead,
                              Tapped_Animation_HelloILoveYou, Tapped_Animation_Beg,        Tapped_Animation_HighFive};
constexpr double strokePeriod = 2;

} // namespace

void OZLEState_Stroking::OnEnter()
{
    m_isRewarded = m_isEnding = false;
    m_timer = 0;
    m_animationMode = drawAvailable(STROKING_ANIMATIONS);
    if (!m_animationMode)
        return;
    m_animationMode = Controller().Debug->GetStrokingAnimationMode(*m_animationMode);
    trigger(*m_animationMode);
    showHeart();
}

void OZLEState_Stroking::OnUpdate()
{
    const bool isStroked = Controller().Gesture->IsStroking;
    if (!m_animationMode && !isStroked) // It has stood all along, so no animation will bring the hub back.
        return StateMachine->Transit(OZLEStateName::Idle_Standing);
    if (!m_animationMode || m_isEnding)
        return;

    // The heart shown on entry returns each time the timer passes 2. The first of these beats also
    // reports the reward, and exchange keeps later ones from reporting it again.
    m_timer += frameTime();
    if (m_timer > strokePeriod) {
        m_timer = 0;
        showHeart();
        if (!std::exchange(m_isRewarded, true))
            Controller().Reward->OnStrokeAnimation(*m_animationMode);
    }
    // Once this is set, later calls return early, so the standing animation is triggered once and
    // a returning hand changes nothing.
    m_isEnding = !isStroked;
    if (m_isEnding)
        trigger(Idle_Standing);
}

Task<> OZLEState_Tapped::Coroutine()
{
    movement().SetMoveMode_Turn();
    trigger(Tapped_Rotate);
    co_await turnToCamera();

    // With nothing available the robot has still turned to the camera, but it gets neither heart
    // nor reward.
    const auto drawn = drawAvailable(TAPPED_ANIMATIONS);
    if (!drawn)
        co_return trigger(Idle_Standing);
    const Mode mode = Controller().Debug->GetTappedAnimationMode(*drawn);
    trigger(mode);
    showHeart();
    Controller().Reward->OnTapAnimation(mode);
}

} // namespace quor_06_play
