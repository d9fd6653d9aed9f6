#pragma once

#include "core/json/json_record.h"
#include "robot3d/robot/ozle_animation_mode.h"

// Certain reactions of the virtual robot fill gauges, and a full one teaches the real robot a trick.
// All of it is switched off: see RobotRewardBehaviorService::IsRobotBehaviorEnabled.
namespace quor_06_play {

enum class RewardGaugeType { Tap = 1, Stroke, Ball, Bone };

struct RewardBehavior {
    QString cmid;
    QString version = "1.0.0";
};

struct RewardGaugeUnitConfig {
    RewardGaugeType type{};
    int gaugeId = 0;
    int maxValue = 0;
    QList<OZLEAnimationMode> srcAnimations, unlockAnimations;
    QList<RewardBehavior> rewardBehaviors;
};

struct RewardGaugeUnitSaveData {
    int gaugeId = 0, value = 0;
    bool isCompleted = false;
    JSON_RECORD(gaugeId, value, isCompleted)
};

struct RewardGaugeUnit {
    void Increment(bool fillsAtOnce);
    RewardGaugeUnitSaveData ToSaveData() const { return {Config.gaugeId, Value, IsCompleted}; }

    RewardGaugeUnitConfig Config;
    int Value = 0;
    bool IsCompleted = false;
};

// Its units fill one after another.
struct RewardGauge {
    explicit RewardGauge(RewardGaugeType type);

    RewardGaugeUnit &CurrentUnit();
    bool IsAllFull() const { return std::ranges::all_of(UnitList, &RewardGaugeUnit::IsCompleted); }
    QList<OZLEAnimationMode> GetCurrentUnlockedAnimations() const;
    QList<RewardBehavior> GetCurrentUnlockedRewardBehaviors() const;

    RewardGaugeType Type;
    QList<RewardGaugeUnit> UnitList;
};

// The gauges of each robot, as the phone keeps them.
namespace PrefsRewardGaugeSaveData {
void Load(const QString &cdid, QList<RewardGauge> &gauges);
void Save(const QString &cdid, const QList<RewardGauge> &gauges, bool isSaveToDisk);
} // namespace PrefsRewardGaugeSaveData

} // namespace quor_06_play
