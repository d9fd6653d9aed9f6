#pragma once

#include "engine/scene/component.h"
#include "playroom/rewards/reward_gauge.h"
#include "server/slots/play_learn_data.h"

namespace quor_06_play {

// Counts what the owner does with the robot. Of each throw, one play counts at most.
class OZLEReward : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Mode = OZLEAnimationMode;

    // One count fills a whole unit.
    static bool &IsDebugGaugeFullEnabled();

    void OnTapAnimation(Mode mode);
    void OnStrokeAnimation(Mode mode);
    void OnBallAnimation(Mode mode) { onToyAnimation(ContactType::Ball, RewardGaugeType::Ball, mode); }
    void OnBoneAnimation(Mode mode) { onToyAnimation(ContactType::Bone, RewardGaugeType::Bone, mode); }
    void OnDiceAnimation(Mode mode) { OnBoneAnimation(mode); }
    void CheckToUnlockRewardBehaviors();

    // Makes the gauges as the current robot has left them. Without this there are none.
    void LoadGaugeValue();
    RewardGauge *gauge(RewardGaugeType type);

signals:
    void OnInit();

protected:
    void start() override;

private:
    void onToyAnimation(ContactType contact, RewardGaugeType type, Mode mode);
    static void IncreaseContactCount(ContactType type);
    bool IncreaseGauge(RewardGaugeType type, Mode mode);
    void unlock(const QList<Mode> &modes) const;

    QList<RewardGauge> m_gauges;
    bool m_isThrowCounted = false;
    bool m_hasThrowFilledGauge = false;
};

} // namespace quor_06_play
