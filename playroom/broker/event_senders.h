#pragma once

#include "engine/animation/animator.h"
#include "engine3d/physics/collider.h"
#include "robot3d/robot/history.h"

// What tells the room's EventBroker of taps and visits, for events and other things to answer.
namespace quor_06_play {

// A switch. It stands beside a TapGesture.
class TappedToggleEventSender : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(bool, initValue, false)

protected:
    void start() override;

private:
    bool m_value = false;
};

// Stands beside a trigger.
class TriggerEventSender : public Component {
    Q_OBJECT
    QML_ELEMENT
    // The objects that count.
    SCENE_FIELD(QStringList, filterObjNames, {"OZLE_play"})
    // What is watched for coming to rest; unset, the visitor itself.
    SCENE_OPTIONAL_REF(QObject, stopJudgeTransform)

protected:
    void start() override;

private:
    static constexpr int StopJudgeHistoryNum = 5;
    static constexpr float StopSqrThreshold = 0.0001f;

    bool counts(const Collider *other) const;
    void onEntered(Collider *other);
    void onStayed(Collider *other);
    void onLeft(Collider *other);

    Collider *m_trigger = nullptr;
    History<QVector3D> m_posHistory{StopJudgeHistoryNum};
    int m_stayCount = 0;
    bool m_isMoving = false;
};

// Turns while the switch on its own object is on.
class Fan : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, animator)

protected:
    void start() override;
};

} // namespace quor_06_play
