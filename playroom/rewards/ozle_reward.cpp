/*
 * Turns the robot's reactions to taps, strokes and toys into contact counts and gauge progress.
 * Each reaction goes two ways: the count to the PlayLearnDataSyncManager in the world, and the
 * mode to the gauge of its type, which may unlock animations and announce rewards through the
 * EventBroker. Gauges exist after LoadGaugeValue. Until then IncreaseGauge turns each mode away
 * while the counts go on.
 */
#include "playroom/rewards/ozle_reward.h"

#include "core/state/global_params.h"
#include "engine/scene/world.h"
#include "playroom/broker/event_broker.h"
#include "playroom/rewards/play_learn_data_sync_manager.h"
#include "playroom/rewards/robot_reward_behavior_service.h"
#include "robot3d/robot/ozle_animation.h"
#include "robot3d/robot/ozle_effect.h"

namespace quor_06_play {

bool &OZLEReward::IsDebugGaugeFullEnabled()
{
    struct Switch {
        bool isOn = false;
    };
    return shared<Switch>().isOn;
}

void OZLEReward::start()
{
    connect(EventBroker::Find(), &EventBroker::OnOzleItemSpawned, this,
            [this] { m_isThrowCounted = m_hasThrowFilledGauge = false; });
    if (RobotRewardBehaviorService::IsRobotBehaviorEnabled)
        LoadGaugeValue();
}

void OZLEReward::OnTapAnimation(Mode mode)
{
    IncreaseContactCount(ContactType::Tap);
    IncreaseGauge(RewardGaugeType::Tap, mode);
}

void OZLEReward::OnStrokeAnimation(Mode mode)
{
    IncreaseContactCount(ContactType::Stroke);
    IncreaseGauge(RewardGaugeType::Stroke, mode);
}

void OZLEReward::onToyAnimation(ContactType contact, RewardGaugeType type, Mode mode)
{
    // A throw may play several animations. A Bone kick followed by Item_Bone_Stand counts one
    // contact at the kick and raises the gauge by one at the stand. Both flags then hold until the
    // next item spawns.
    if (!std::exchange(m_isThrowCounted, true))
        IncreaseContactCount(contact);
    m_hasThrowFilledGauge = m_hasThrowFilledGauge || IncreaseGauge(type, mode);
}

void OZLEReward::IncreaseContactCount(ContactType type)
{
    if (auto *counts = world().findByType<PlayLearnDataSyncManager>())
        counts->count(type);
}

void OZLEReward::LoadGaugeValue()
{
    using enum RewardGaugeType;
    m_gauges = {RewardGauge(Tap), RewardGauge(Stroke), RewardGauge(Ball), RewardGauge(Bone)};
    PrefsRewardGaugeSaveData::Load(app().cdid(), m_gauges);
    // The unlocks are worked out anew from the completed units, so Load has to come first.
    for (const RewardGauge &each : std::as_const(m_gauges))
        unlock(each.GetCurrentUnlockedAnimations());
    emit OnInit();
}

RewardGauge *OZLEReward::gauge(RewardGaugeType type)
{
    const auto found = std::ranges::find(m_gauges, type, &RewardGauge::Type);
    return found == m_gauges.end() ? nullptr : &*found;
}

bool OZLEReward::IncreaseGauge(RewardGaugeType type, Mode mode)
{
    RewardGauge *filled = gauge(type);
    // IsAllFull must be asked before CurrentUnit, which falls back to the last unit when all are
    // full and would let it grow past its maximum.
    if (!filled || filled->IsAllFull() || !filled->CurrentUnit().Config.srcAnimations.contains(mode))
        return false;

    RewardGaugeUnit &unit = filled->CurrentUnit();
    unit.Increment(IsDebugGaugeFullEnabled());
    SceneTree::get<OZLEEffect>(object())->PlayEffect("ef_mark_02", true);
    if (unit.IsCompleted) {
        unlock(unit.Config.unlockAnimations);
        emit EventBroker::Find()->OnOzleRewardGet(unit.Config.rewardBehaviors);
    }
    PrefsRewardGaugeSaveData::Save(app().cdid(), m_gauges, unit.IsCompleted);
    // The unit goes out as it was just raised, even when it is full and CurrentUnit has moved on
    // to the next.
    emit EventBroker::Find()->OnOzleRewardGaugeChanged(type, unit);
    return true;
}

void OZLEReward::CheckToUnlockRewardBehaviors()
{
    if (m_gauges.isEmpty())
        return;
    QList<RewardBehavior> earned;
    for (const RewardGauge &each : std::as_const(m_gauges))
        earned += each.GetCurrentUnlockedRewardBehaviors();
    emit EventBroker::Find()->OnOzleCheckToUnlockReward(earned);
}

void OZLEReward::unlock(const QList<Mode> &modes) const
{
    for (const Mode mode : modes)
        SceneTree::get<OZLEAnimation>(object())->UnlockAnimation(mode);
}

} // namespace quor_06_play

#include "moc_ozle_reward.cpp"
