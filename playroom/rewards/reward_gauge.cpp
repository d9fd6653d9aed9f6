/*
 * Holds the table of gauge units and moves the progress made on them to and from the preferences.
 * A RewardGauge copies the rows of its type in table order, and CurrentUnit picks the first that
 * isn't completed, so a unit gets its turn once those before it are full. Tap, for example, needs
 * 5 high fives, which unlock Beg, and then 10 of Beg. Rewards are read off the completed units and
 * aren't saved themselves.
 */
#include "playroom/rewards/reward_gauge.h"

#include "core/prefs/player_pref_manager.h"

namespace quor_06_play {
namespace {

using enum OZLEAnimationMode;
using enum RewardGaugeType;

// clang-format off
const RewardGaugeUnitConfig configs[] = {
    {Tap, 10000101, 5, {Tapped_Animation_HighFive}, {Tapped_Animation_Beg}, {{"779dde90-b5a9-4f6f-9251-9c3acae0e8fa"}}},
    {Tap, 10000102, 10, {Tapped_Animation_Beg}, {}, {{"15816754-b2f3-4e7d-81b9-f3876fbd2ab3"}}},
    {Stroke, 10000201, 8, {Stroking_Kiss}, {Stroking_Back}, {{"dbe6f825-8872-408f-bbb1-63b65b5a1143"}}},
    {Stroke, 10000202, 16, {Stroking_Back}, {}, {{"bfd5c28b-44eb-4809-99f3-627189f25c48"}}},
    {Ball, 10000301, 10, {Item_Ball_SideKick_R}, {Item_Ball_SideKick_R}, {{"42da79c1-e74c-435f-9e04-9c9b3e6fdc06"}}},
    {Bone, 10000401, 10, {Item_Bone_Stand}, {Item_Bone_Stand}, {{"5f50b81f-1ef9-4712-8aed-1b0664cf9896"}}},
};
// clang-format on

constexpr auto key = "PlayRewardGaugeData";

struct RewardGaugeSaveData {
    QList<RewardGaugeUnitSaveData> gauges;
    JSON_RECORD(gauges)
};

struct RobotRewardGaugeSaveData {
    QString cdid;
    RewardGaugeSaveData saveData;
    JSON_RECORD(cdid, saveData)
};

struct Stored {
    QList<RobotRewardGaugeSaveData> saveDataList;
    JSON_RECORD(saveDataList)

    QList<RewardGaugeUnitSaveData> &of(const QString &cdid)
    {
        // A robot without an entry gets an empty one, in this object only until it is written
        // back. The reference points into saveDataList.
        const auto entry = std::ranges::find(saveDataList, cdid, &RobotRewardGaugeSaveData::cdid);
        return (entry != saveDataList.end() ? *entry : saveDataList.emplaceBack(RobotRewardGaugeSaveData{cdid, {}}))
            .saveData.gauges;
    }
};

template <class T> QList<T> ofCompleted(const QList<RewardGaugeUnit> &units, QList<T> RewardGaugeUnitConfig::*what)
{
    QList<T> all;
    for (const RewardGaugeUnit &unit : units) {
        if (unit.IsCompleted)
            all += unit.Config.*what;
    }
    return all;
}

} // namespace

void RewardGaugeUnit::Increment(bool fillsAtOnce)
{
    Value = fillsAtOnce ? Config.maxValue : Value + 1;
    // With a maxValue of 5, the fifth count gives 5 >= 5 and completes the unit.
    IsCompleted = Value >= Config.maxValue;
}

RewardGauge::RewardGauge(RewardGaugeType type) : Type(type)
{
    for (const RewardGaugeUnitConfig &config : configs) {
        if (config.type == type)
            UnitList.append({config});
    }
}

RewardGaugeUnit &RewardGauge::CurrentUnit()
{
    // Needs a non-empty UnitList, since IsAllFull is true of an empty one. The table has a row for
    // each type.
    return IsAllFull() ? UnitList.last() : *std::ranges::find(UnitList, false, &RewardGaugeUnit::IsCompleted);
}

QList<OZLEAnimationMode> RewardGauge::GetCurrentUnlockedAnimations() const
{
    return ofCompleted(UnitList, &RewardGaugeUnitConfig::unlockAnimations);
}

QList<RewardBehavior> RewardGauge::GetCurrentUnlockedRewardBehaviors() const
{
    return ofCompleted(UnitList, &RewardGaugeUnitConfig::rewardBehaviors);
}

void PrefsRewardGaugeSaveData::Load(const QString &cdid, QList<RewardGauge> &gauges)
{
    // Copied into a list of its own, as the Stored object is gone after this line.
    const QList saved = PlayerPref_Manager::GetObjectAsJson<Stored>(key).of(cdid);
    for (RewardGauge &gauge : gauges) {
        for (RewardGaugeUnit &unit : gauge.UnitList) {
            // Matched by gaugeId, not by position. A unit with no saved entry stays at 0, and
            // limits and rewards still come from the table.
            const auto kept = std::ranges::find(saved, unit.Config.gaugeId, &RewardGaugeUnitSaveData::gaugeId);
            if (kept != saved.end())
                unit = {unit.Config, kept->value, kept->isCompleted};
        }
    }
}

void PrefsRewardGaugeSaveData::Save(const QString &cdid, const QList<RewardGauge> &gauges, bool isSaveToDisk)
{
    // Everything stored is read first, so that writing it back keeps the other robots' entries.
    auto stored = PlayerPref_Manager::GetObjectAsJson<Stored>(key);
    auto &saved = stored.of(cdid);
    saved.clear();
    for (const RewardGauge &gauge : gauges) {
        for (const RewardGaugeUnit &unit : gauge.UnitList)
            saved.append(unit.ToSaveData());
    }
    PlayerPref_Manager::SetObjectAsJson(key, stored);
    if (isSaveToDisk)
        PlayerPref_Manager::Save();
}

} // namespace quor_06_play
