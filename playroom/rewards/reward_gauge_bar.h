#pragma once

#include "playroom/rewards/ozle_reward.h"

// What would show the gauges. RewardGauges.qml is the view.
namespace quor_06_play {

// Creeps after its gauge, and begins anew when a unit is full.
class RewardGaugeBar : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::OZLEReward, ozleReward)
    // A RewardGaugeType.
    SCENE_FIELD(int, type, int(RewardGaugeType::Tap))
    // From 0 to 1.
    VIEW_STATE(double, value, 0)

public:
    void InitGauge();
    void OnGaugeChanged(RewardGaugeType gaugeType, const RewardGaugeUnit &prevGaugeUnit);

protected:
    void start() override;

private:
    RewardGauge *gauge() const { return ozleReward->gauge(RewardGaugeType(type)); }
    Task<> fill(RewardGaugeUnit unit);

    int m_currentGaugeId = 0;
    TaskHandle m_fill;
};

class RewardGaugeBarManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::OZLEReward, ozleReward)

public:
    // The bars stay hidden even with the gauges on.
    void ShowGaugeBars() {}

protected:
    void start() override { connect(ozleReward, &OZLEReward::OnInit, this, &RewardGaugeBarManager::ShowGaugeBars); }
};

} // namespace quor_06_play
