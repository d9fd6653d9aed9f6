/*
 * Animates the share of one gauge's current unit. A change restarts fill, which creeps up to the
 * new share and ends in InitGauge, where the bar jumps to the unit whose turn it is.
 */
#include "playroom/rewards/reward_gauge_bar.h"

#include "engine/scene/world.h"
#include "playroom/broker/event_broker.h"

namespace quor_06_play {
namespace {

double shareOf(const RewardGaugeUnit &unit)
{
    return double(unit.Value) / unit.Config.maxValue;
}

} // namespace

void RewardGaugeBar::start()
{
    connect(EventBroker::Find(), &EventBroker::OnOzleRewardGaugeChanged, this, &RewardGaugeBar::OnGaugeChanged);
    InitGauge();
}

void RewardGaugeBar::InitGauge()
{
    if (!gauge())
        return;
    m_currentGaugeId = gauge()->CurrentUnit().Config.gaugeId;
    value = shareOf(gauge()->CurrentUnit());
}

void RewardGaugeBar::OnGaugeChanged(RewardGaugeType gaugeType, const RewardGaugeUnit &prevGaugeUnit)
{
    if (gaugeType != RewardGaugeType(type))
        return;
    // The next unit may get its first count while the bar still creeps after the full one.
    if (std::exchange(m_currentGaugeId, prevGaugeUnit.Config.gaugeId) != prevGaugeUnit.Config.gaugeId)
        value = 0;
    m_fill.stop();
    m_fill = run(fill(prevGaugeUnit));
}

// The unit is taken by value because the coroutine outlives the signal's argument.
Task<> RewardGaugeBar::fill(RewardGaugeUnit unit)
{
    constexpr double gaugeSpeed = 0.1;
    co_await seconds(0.5);
    for (; shareOf(unit) - *value > 0.001; co_await nextFrame())
        value = std::min(*value + gaugeSpeed * world().clock().delta(), shareOf(unit));
    InitGauge(); // The next unit's turn, if this one is full.
}

} // namespace quor_06_play

#include "moc_reward_gauge_bar.cpp"
