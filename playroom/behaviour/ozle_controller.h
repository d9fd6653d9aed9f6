#pragma once

#include "engine/animation/state_behaviour.h"
#include "playroom/behaviour/ozle_state.h"
#include "playroom/behaviour/target_move_manager.h"
#include "playroom/broker/event_broker.h"
#include "playroom/rewards/ozle_reward.h"
#include "playroom/toys/ozle_item.h"
#include "playroom/treasurehunt/ozle_digdig.h"
#include "robot3d/camera/ozle_gesture.h"
#include "robot3d/robot/ozle_animation.h"
#include "robot3d/robot/ozle_attachment.h"
#include "robot3d/robot/ozle_eye.h"
#include "robot3d/robot/ozle_foot_step.h"

#include <any>

namespace quor_06_play {

// How urgently somebody wants the robot to give up what it does. The hub clears it.
class OZLECancel {
public:
    enum CancelLevel { None = 0, Idle = 100, All = 1000 };

    void SetCancel(CancelLevel wanted) { level = std::max(level, wanted); }
    void ClearCancel() { level = None; }
    bool ShouldCancelIdle() const { return level >= Idle; }
    bool ShouldCancelAll() const { return level >= All; }

    CancelLevel level = None;
};

// The states pass what they have drawn through here, where a tester's choice could replace it. None does.
class OZLEDebug : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Mode = OZLEAnimationMode;

    Mode ForceTappedAnimation{}, ForceStrokingAnimation{}, ForceBallAnimation{}, ForceBoneAnimation{},
        ForceDiceAnimation{};

    Mode GetTappedAnimationMode(Mode mode) const { return GetOverrideAnimationMode(mode, ForceTappedAnimation); }
    Mode GetStrokingAnimationMode(Mode mode) const { return GetOverrideAnimationMode(mode, ForceStrokingAnimation); }
    Mode GetBallAnimationMode(Mode mode) const { return GetOverrideAnimationMode(mode, ForceBallAnimation); }
    Mode GetBoneAnimationMode(Mode mode) const { return GetOverrideAnimationMode(mode, ForceBoneAnimation); }
    Mode GetDiceAnimationMode(Mode mode) const { return GetOverrideAnimationMode(mode, ForceDiceAnimation); }
    static Mode GetOverrideAnimationMode(Mode mode, Mode /*forced*/) { return mode; }
};

// The mind of the play room's robot: it steps the states, and is where they find everything else.
class OZLEController : public Component3D, public IAnimationEnterTransitionCompletedHandler {
    Q_OBJECT
    QML_ELEMENT

public:
    // Wakes the robot, which is inactive until then.
    void Setup(OZLEStartMode startMode);

    OZLEStateName stateName() const { return m_stateMachine ? m_stateMachine->CurrentStateKey : OZLEStateName::None; }

    // For the next state. Reading leaves it there.
    void SetParams(std::any value) { m_parameters = std::move(value); }
    template <class T> const T *GetParams() const { return std::any_cast<T>(&m_parameters); }

    void SetGesturesReady() { Gesture->SetGesturesReady(); }
    void OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &stateInfo, int) override;

    OZLECancel Cancel;
    bool ShouldSkipFirstAction = false;

    // Beside it, once it is awake.
    OZLEMovement *Movement = nullptr;
    OZLEGesture *Gesture = nullptr;
    OZLEAnimation *Animation = nullptr;
    OZLEAttachment *Attachment = nullptr;
    OZLEItem *Item = nullptr;
    OZLEEffect *Effect = nullptr;
    OZLEReward *Reward = nullptr;
    OZLEEye *Eye = nullptr;
    OZLEFootStep *FootStep = nullptr;
    OZLEDebug *Debug = nullptr;
    OZLEDigdig *Digdig = nullptr;

    // In the scene, from its first frame on.
    QPointer<Camera3D> MainCamera;
    QPointer<quor_06_play::CameraManager> CameraManager;
    QPointer<quor_06_play::TargetMoveManager> TargetMoveManager;
    QPointer<quor_06_play::EventBroker> EventBroker;

protected:
    void awake() override;
    void start() override;
    void update() override { m_stateMachine->Update(); }

private:
    std::optional<OZLEStateMachine> m_stateMachine;
    std::any m_parameters;
    OZLEStartMode m_startMode = OZLEStartMode::Normal;
};

} // namespace quor_06_play
