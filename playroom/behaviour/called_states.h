#pragma once

#include "playroom/behaviour/ozle_state.h"
#include "robot3d/robot/ozle_animation.h"

// Where the robot goes when the owner, an event or the treasure hunt sends it.
namespace quor_06_play {

// Walks to the spot that the owner has tapped, and sits there for a moment.
class OZLEState_TargetMove : public OZLEState {
public:
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override { m_listener.reset(); }

private:
    enum STATE { WAIT, MOVE, SIT, END };

    void OnTargetMoveDestinationSet(QVector3D point);
    void setOff();
    void sitDown();

    STATE m_state = WAIT;
    Way m_way;
    double m_timeSit = 0;
    std::optional<QObject> m_listener;
};

struct SpecialAnimationParams {
    QPointer<QObject> DestinationTarget;
    float Distance = 0;
    QPointer<QObject> LookAtTarget;
    AnimationClipOverrides ClipOverrides;
    QString TagForStart;
};

// Plays an event's clips, by the SpecialAnimationParams that the controller holds.
class OZLEState_SpecialAnimation : public OZLECoroutineState {
protected:
    Task<> Coroutine() override;
};

class OZLEState_Digdig : public OZLECoroutineState {
public:
    void OnExit() override;

protected:
    Task<> Coroutine() override;

private:
    Task<> ApproachDiggingPoint();
};

} // namespace quor_06_play
