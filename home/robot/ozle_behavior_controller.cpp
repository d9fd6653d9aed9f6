/*
 * Runs the robot's day as one coroutine: first an entrance, then behaviours drawn by weight, each
 * played, reported and usually followed by a pause. StartBehavior ends a running loop before it
 * begins a new one. perform turns a behaviour into a call on the player, choosing the clip from
 * the robot's personality, mood, mode or reported activity. The player keeps the details of the
 * last play, which the report and the choice of a pause read, so it is cleared before each
 * behaviour and not between these steps.
 */
#include "home/robot/ozle_behavior_controller.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/util/enum_name.h"
#include "home/robot/robot_behavior_tree.h"
#include "owner/session/scene_helpers.h"
#include "robot3d/robot/ozle_eye.h"
#include "robot3d/robot/random_lot_box.h"
#include "server/rest/brain_memory.h"

namespace {

using Idles = QList<OzleBehaviorController::PlayAnimInfo>;

const Idles normalIdles{{"Idle_Stand", 5, 10}, {"Idle_Walk", 5, 10}, {"Idle_Sit", 5, 10}, {"Idle_Lie", 5, 10}};
// Keyed by type name; a type that isn't listed gets normalIdles.
const QHash<QString, Idles> idlesByType{
    {"hungry", {{"Idle_Hungry", 9, 9}}},
    {"searching", {{"Idle_Search", 13, 13}}},
    {"bored", {{"Idle_Stretch", 15, 15}}},
};
const Idles maleIdles{{"Idle_MarkingBoy"}};
const Idles femaleIdles{{"Idle_MarkingGirl"}};
const Idles commonIdles{{"Idle_Imfriendly"},    {"Idle_Beg"},       {"Idle_Bark"},
                        {"Idle_Jiggle"},        {"Idle_BentBack"},  {"Idle_ScratchHead"},
                        {"Idle_HelloILoveYou"}, {"Idle_StandBone"}, {"Idle_Shudder"}};

constexpr double delayBeforeEntrance = 1.5;
constexpr int traitCount = 8; // Characters and emotions alike; they follow their None.

QString line(const QString &operation, const QString &message)
{
    return "OzleBehaviorController." + operation + "() : " + message;
}

RobotInfo currentRobot()
{
    return app().GetCurrentRobotInfo();
}

// None when nothing has any weight.
template <class Entry> std::optional<Entry> drawFrom(const QList<Entry> &entries)
{
    QList<RandomLotCandidate<Entry>> candidates;
    for (const Entry &entry : entries) {
        // Entries without weight are left out, so the box is not asked to draw from nothing. With
        // Emotion at 0 and PP_Common at 1 the result can only be PP_Common.
        if (entry.Weight > 0)
            candidates.emplaceBack(float(entry.Weight), entry);
    }
    return candidates.isEmpty() ? std::nullopt : std::optional(RandomLotBox(candidates).Lot());
}

} // namespace

void OzleBehaviorController::awake()
{
    // Used without a check from here on, so the object must carry a player.
    m_anim = SceneTree::get<Player>(object());
}

void OzleBehaviorController::StartBehavior()
{
    Log::debug(line("StartBehavior", "start"));
    // Two loops would compete for the one player, so the old one goes first, along with what its
    // play has left on the screen.
    StopBehavior();
    Log::debug(line("StartBehavior", "exec"));
    m_loop = run(ExecuteBehavior());
    Log::debug(line("StartBehavior", "end"));
}

void OzleBehaviorController::StopBehavior()
{
    // On a first start there is no loop, and the player is left alone.
    if (!m_loop.isRunning())
        return;
    Log::debug(line("StopBehavior", "exec"));
    m_loop.stop();
    m_anim->ClearPlayState();
}

Task<> OzleBehaviorController::ExecuteBehavior()
{
    Log::debug(line("ExecuteBehavior", "start"));
    co_await seconds(delayBeforeEntrance);
    // The draw is in the step of the loop and so runs only after a round: the first behaviour is
    // the entrance whatever the weights are.
    for (Behavior behavior = Behavior::Appearance;; behavior = GetHappenBehavior()) {
        // A behaviour that can't be played may return at once and skip the pause. This frame keeps
        // such rounds from spinning without end inside a single frame.
        co_await nextFrame();
        m_anim->ClearCache();
        const bool wasPlayed = co_await perform(behavior);
        SceneTree::get<quor_06_play::OZLEEye>(object())->PlayAutoBlink();
        Log::debug(line("ExecuteBehavior", "end : " + enumName(behavior)));
        if (wasPlayed)
            report(behavior);

        // Default is named because idles play states of the graph and not a loaded clip. For the
        // others no clip means that nothing was shown, so the next draw follows without a pause.
        if (behavior == Behavior::Default || m_anim->IsLoadedAnimClip())
            co_await pause();
        else
            Log::debug(line("ExecuteBehavior", "待機なし"));
    }
}

// Gives false only for a special mode without a clip and for a behaviour not handled here, which
// then go unreported. A dance whose clip fails to load still counts as true.
Task<bool> OzleBehaviorController::perform(Behavior behavior)
{
    // Each is asked for just once, because an unknown value may be drawn anew on every call, and
    // the log has to name the one that is played.
    const RobotInfo::ePersonality personality = GetPersonality();
    const RobotInfo::eEmotion emotion = GetEmotion();
    Log::debug(line("ExecuteBehavior", enumName(behavior) + ", " + enumName(personality) + ", " + enumName(emotion)));

    switch (behavior) {
    case Behavior::Default: co_await playIdle(); break;
    case Behavior::Emotion:
        co_await m_anim->PlayEmotionAnim(emotion, Chance::range(0, 3), "", "", isDispDanceNameAll, true);
        break;
    case Behavior::Seasonality: co_await playDance(Player::Seasonality); break;
    case Behavior::PP_Common: co_await playDance(Player::PP_Common); break;
    case Behavior::PP_Special: co_await playDance(Player::PP_Special); break;
    case Behavior::Mode_Special: co_return co_await playMode();
    case Behavior::Appearance: co_await playEntrance(personality); break;
    default:
        Log::warning(line("ExecuteBehavior", "想定外の振る舞いが選出されました。 : " + enumName(behavior)));
        co_await nextFrame();
        co_return false;
    }
    co_return true;
}

Task<> OzleBehaviorController::playIdle()
{
    const PlayAnimInfo idle = GetHomeDefaultAnimInfo();
    return m_anim->PlayAnim(idle.TriggerName, Chance::range(idle.MinWaitTimeSec, idle.MaxWaitTimeSec),
                            "従来のホームでの動き" + idle.TriggerName, isDispDanceNameAll, true);
}

Task<bool> OzleBehaviorController::playMode()
{
    // The random choice disregards the mode the robot is really in. Otherwise its mode decides,
    // and there may be none, in which case the result is false.
    const auto clip = isModeRandomSelect ? GetPlayVariableAnimInfo().AnimClipDef : GetModeAnim(currentRobot());
    if (clip)
        co_await m_anim->PlayVariableAnim(*clip, "", "", isDispDanceNameAll, true);
    else
        Util::Utility::NativeDebugLogWarning(
            line("ExecuteBehavior", "現在モード中ではないのでモードアニメ再生はキャンセルされました。"));
    co_return clip.has_value();
}

Task<> OzleBehaviorController::playEntrance(RobotInfo::ePersonality personality)
{
    // Still possible after GetPersonality when random fallbacks are stopped and the default itself
    // is None.
    if (personality == RobotInfo::ePersonality::None) {
        Log::warning(line("ExecuteBehavior", "個性の取得に失敗しました : personality=" + enumName(personality)));
        Log::warning(line("ExecuteBehavior", "代わりにCute登場演出を実行します。"));
        personality = RobotInfo::ePersonality::Cute;
    }
    return m_anim->PlayAppearanceAnim(personality, "", "", isDispDanceNameAll, true);
}

void OzleBehaviorController::report(Behavior behavior) const
{
    // Everything about the play is read back from the player, so this has to run before the next
    // ClearCache.
    ActionLogController::Instance().SendAction_HomeMivoAnimation(
        app().cdid(), enumName(behavior), m_anim->PlayAnimClipDefString(), m_anim->PlayAnimClipName(),
        m_anim->PlayAnimName(), m_anim->IsSkipAnim());
}

Task<> OzleBehaviorController::pause()
{
    // Drawn once, so that the label shows the length that is really waited.
    const double length = Chance::range(minWaitTimeSec, maxWaitTimeSec);
    return m_anim->Wait(length, QString("待機中 : %1秒").arg(length), isDispDanceNameAll, true);
}

OzleBehaviorController::Behavior OzleBehaviorController::GetHappenBehavior() const
{
    // When nothing has a weight, the default entry stands in; perform logs its behaviour as
    // unexpected and the loop goes on.
    return drawFrom(behaviorWeightList).value_or(BehaviorWeight()).Behavior;
}

OzleBehaviorController::PlayAnimInfo OzleBehaviorController::GetHomeDefaultAnimInfo() const
{
    const auto idle = drawFrom(GetDefaultAnimTriggerNameList(currentRobot()));
    if (!idle)
        Log::debug(line("GetHomeDefaultAnimInfo", "何も選出されませんでした。"));
    // The first normal idle is "Idle_Stand", so the robot has something to do even if the draw
    // fails.
    return idle.value_or(normalIdles.first());
}

OzleBehaviorController::PlayVariableAnimInfo OzleBehaviorController::GetPlayVariableAnimInfo() const
{
    const auto mode = drawFrom(modeAnimList);
    if (!mode)
        Log::debug(line("GetPlayVariableAnimInfo", "何も選出されませんでした。"));
    return mode.value_or(PlayVariableAnimInfo());
}

Idles OzleBehaviorController::GetDefaultAnimTriggerNameList(const RobotInfo &robot)
{
    // Robots report an id; the name of a type counts as well.
    const QString reported = robot.brainMemory ? robot.brainMemory->behavior.behavior_id : "default";
    // A known type name such as "hungry" is taken as it is, and anything else is looked up as an
    // id. A robot without a memory is looked up as "default".
    const QString type =
        idlesByType.contains(reported) ? reported : RobotBehaviorTreeBuilder::treeOf(reported).typeName;
    // The order is fixed: idles of the type, one marking idle, then the nine common ones. Only the
    // exact word "female" selects the girl's; an empty or differently written gender gets the
    // boy's.
    return idlesByType.value(type, normalIdles) + (robot.gender == "female" ? femaleIdles : maleIdles) + commonIdles;
}

std::optional<OzleVariableAnimController::AnimClipDef> OzleBehaviorController::GetModeAnim(const RobotInfo &robot)
{
    // The order of these checks is the priority: a robot that patrols while in prim mode gets
    // Mode_Patrol.
    if (robot.patrolling)
        return Player::Mode_Patrol;
    if (robot.brovanMode())
        return Player::Mode_Brovan;
    if (robot.primMode())
        return Player::Mode_Osumashi;
    if (robot.developmentMode())
        return Player::Mode_Waiting;
    return std::nullopt;
}

// The fallback is a reference to a member, so a drawn value stays there. Each call with an unknown
// trait draws again, unless isStopDefaultRandomSelect is set, which keeps the member as it was.
template <class Trait>
Trait OzleBehaviorController::orFallback(Trait known, Trait &fallback, const QString &asker) const
{
    if (known != Trait::None)
        return known;
    if (!isStopDefaultRandomSelect)
        fallback = Trait(1 + Chance::range(0, traitCount));
    Log::warning(line(asker, "not known, taking " + enumName(fallback)));
    return fallback;
}

RobotInfo::ePersonality OzleBehaviorController::GetPersonality()
{
    return orFallback(currentRobot().personality, defaultPersonality, "GetPersonality");
}

RobotInfo::eEmotion OzleBehaviorController::GetEmotion()
{
    // The mood comes from LastEmotion and not from the memory in the robot's record.
    return orFallback(app().LastEmotion, defaultEmotion, "GetEmotion");
}

#include "moc_ozle_behavior_controller.cpp"
