#pragma once

#include "engine/scene/component.h"
#include "playroom/broker/event_senders.h"
#include "playroom/rewards/reward_gauge.h"
#include "robot3d/robot/playable_item.h"

#include <QDateTime>
#include <QVector3D>

namespace quor_06_play {

// Where the things of one room tell each other what has happened.
class EventBroker : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    // The scene's own, made when it has none.
    static EventBroker *Find();

signals:
    void OnOzleFirstActionFinished();
    void OnOzleBecomeIdle();
    void OnOzleSpecialAnimationStart(const QString &tag);

    void OnOzleItemSpawned(quor_06_play::Item::PlayableItem *toy);
    // A play with a toy is over, or a dig.
    void OnOzleItemAnimationFinished();

    void OnOzleRewardGaugeChanged(quor_06_play::RewardGaugeType type, const quor_06_play::RewardGaugeUnit &unit);
    void OnOzleRewardGet(const QList<quor_06_play::RewardBehavior> &behaviors);
    void OnOzleCheckToUnlockReward(const QList<quor_06_play::RewardBehavior> &behaviors);

    void OnTargetMoveSetDestination(QVector3D point);
    void OnTargetMoveHurryUp();
    void OnOzleTargetMoveArrivedDestination();

    void OnTriggerEntered(Collider *sender, Collider *other);
    void OnTriggerStayAndStopped(Collider *sender, Collider *other, int stayCount);
    void OnTriggerExited(Collider *sender, Collider *other);
    void OnTappedToggle(quor_06_play::TappedToggleEventSender *sender, bool value);
    void OnTimerOnTime(const QDateTime &time);
};

} // namespace quor_06_play
