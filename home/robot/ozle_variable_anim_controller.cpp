/*
 * Plays idles, pauses and clips as coroutines that share one animator, with m_isPlayAnim as the
 * lock between them. Each play waits for its turn, brings the robot to rest, shows its caption and
 * then waits for a state, a time or a tap. A clip is first loaded into m_loaded and swapped in for
 * "Variable", while its sound runs as a separate task. A play that is stopped from outside never
 * reaches its own ending, so ClearPlayState() has to do that work.
 */
#include "home/robot/ozle_variable_anim_controller.h"

#include "core/json/json.h"
#include "core/texts/text_manager.h"
#include "engine/animation/animator.h"
#include "engine/scene/scene_tree.h"
#include "engine/support/log.h"
#include "engine/support/resources.h"
#include "engine3d/touch/gesture.h"
#include "robot3d/moods/emotion_effects.h"
#include "robot3d/motions/motion.h"
#include "ui/sound/sound_manager.h"

#include <QMetaEnum>
#include <QScopedValueRollback>

namespace {

// The distance between two variants of one emotion: Emotion_Joy0 is 10004 and Emotion_Joy1 is
// 11004.
constexpr int emotionVariantStep = 1000;
constexpr int emotionVariants = 3;
// Limits only the waits for something to begin; the waits for it to end have no limit.
constexpr double secondsToBegin = 10;

QString nameOf(OzleVariableAnimController::AnimClipDef animClipDef)
{
    // The name is also the key of the row in the clip list and the name of the motion, so renaming
    // a member means renaming those too. A value outside the enumeration gives an empty string.
    return QMetaEnum::fromType<OzleVariableAnimController::AnimClipDef>().valueToKey(animClipDef);
}

// The clips of a family stand in the order of their enumeration, whose None takes the first.
template <class Enum> int placeOf(Enum member)
{
    return std::max(int(member) - 1, 0);
}

} // namespace

RobotInfo::eEmotion OzleVariableAnimController::GetEmotionFromAnimClipDef(int value)
{
    // The last digit is the place in the family, and the emotions start at 1 because 0 is None. So
    // 11004 has category 1 and place 4, which gives emotion 5; a dance or a mode clip gives 0.
    const bool isEmotion = GetAnimClipDefCategory(value) == ANIM_CATEGORY_EMOTION;
    return RobotInfo::eEmotion(isEmotion ? value % ANIM_CATEGORY_MOD_VALUE + 1 : 0);
}

void OzleVariableAnimController::awake()
{
    m_animator = SceneTree::get<Animator>(object());
    m_emotionEffect = SceneTree::get<OzleEmotionEffectController>(object());
    // A list that can't be read leaves m_clips empty, and each later lookup in it then fails with
    // a warning.
    if (!animClipList.isEmpty())
        m_clips = Json::read<QList<AnimClip>>(Resources::read(animClipList, "json")).value_or(QList<AnimClip>());

    // Both handlers only ever raise their flag, so a short event isn't lost before a waiting
    // coroutine looks. Lowering it is left to the code that starts the next wait.
    connect(m_animator, &Animator::stateEntered, this,
            [this](const QString &state) { m_hasClipBegun |= state == "Variable"; });
    connect(SceneTree::get<TapGesture>(object()), &TapGesture::tapped, this, [this] { m_isSkipAnim |= isEnabled(); });
}

Task<> OzleVariableAnimController::PlayAnim(QString triggerName, double waitTimeSec, QString dispName,
                                            bool isDispDanceName, bool isSkip)
{
    co_await turn();
    // Nothing is awaited between turn() and this line, so no other play can take the turn in
    // between. The rollback gives it back on every way out, including when a stopped task is
    // destroyed.
    const QScopedValueRollback playing(m_isPlayAnim, true);
    m_playAnimClipDefString = triggerName;
    co_await PlayAnim_Init();

    showCaption(dispName, isDispDanceName);
    m_animator->setTrigger(triggerName);
    if (waitTimeSec > 0) {
        co_await WaitTimeSec(waitTimeSec, isSkip);
    } else {
        // The robot is at rest here, so waiting for "init" alone would end at once. It must first
        // be seen to leave; if it doesn't within the limit, the second wait finds it still at rest
        // and ends too.
        co_await WaitNotAnim("init", isSkip, secondsToBegin);
        co_await WaitAnim("init", isSkip);
    }
    emit HideAnimClipName();
}

Task<> OzleVariableAnimController::PlayVariableAnim(AnimClipDef animClipDef, QString danceNamePrefix,
                                                    QString danceNameSuffix, bool isDispDanceName, bool isSkip)
{
    co_await turn();
    // Must come after turn(), because it also clears m_isPlayAnim and would otherwise take the
    // turn away from a play under way.
    ClearCache();
    const QScopedValueRollback playing(m_isPlayAnim, true);
    m_playAnimClipDefString = nameOf(animClipDef);
    co_await LoadAnimationClip(animClipDef);
    // Left before the animator is touched, so a missing clip doesn't disturb what the robot is
    // doing.
    if (!IsLoadedAnimClip()) {
        Log::warning("OzleVariableAnimController.PlayVariableAnim() : load error : " + nameOf(animClipDef));
        co_return;
    }
    co_await PlayAnim_Init();

    m_animator->replaceClip("Variable", m_loaded.inst);
    showCaption(danceNamePrefix + m_loaded.name + danceNameSuffix, isDispDanceName);
    // Comes before the trigger, because StartAudioClip() lowers m_hasClipBegun and would wipe out
    // an entry into "Variable" that had already been seen.
    if (m_loaded.instAudio)
        StartAudioClip(m_loaded.instAudio, m_loaded.audioDelayTime);
    if (GetAnimClipDefCategory(animClipDef) == ANIM_CATEGORY_EMOTION)
        m_emotionEffect->Show(GetEmotionFromAnimClipDef(animClipDef));
    m_animator->setTrigger("Variable");
    co_await WaitAnim("Variable", isSkip, secondsToBegin);
    co_await WaitAnim("init", isSkip);
    finishVariable();
}

Task<> OzleVariableAnimController::PlayEmotionAnim(RobotInfo::eEmotion emotion, int type,
                                                   const QString &danceNamePrefix, const QString &danceNameSuffix,
                                                   bool isDispDanceName, bool isSkip)
{
    // Types outside 0 to 2 are clamped. Emotion 5 with type 1 gives 10000 + 1000 + 4 = 11004,
    // which is Emotion_Joy1.
    const int variant = std::clamp(type, 0, emotionVariants - 1);
    return PlayVariableAnim(AnimClipDef(Emotion_Anticipation0 + variant * emotionVariantStep + placeOf(emotion)),
                            danceNamePrefix, danceNameSuffix, isDispDanceName, isSkip);
}

Task<> OzleVariableAnimController::PlayAppearanceAnim(RobotInfo::ePersonality personality,
                                                      const QString &danceNamePrefix, const QString &danceNameSuffix,
                                                      bool isDispDanceName, bool isSkip)
{
    return PlayVariableAnim(AnimClipDef(Appearance_Wild + placeOf(personality)), danceNamePrefix, danceNameSuffix,
                            isDispDanceName, isSkip);
}

Task<> OzleVariableAnimController::Wait(double waitTimeSec, QString dispName, bool isDispDanceName, bool isSkip)
{
    co_await turn();
    const QScopedValueRollback playing(m_isPlayAnim, true);
    co_await PlayAnim_Init();

    showCaption(dispName, isDispDanceName);
    co_await WaitTimeSec(waitTimeSec, isSkip);
    emit HideAnimClipName();
}

void OzleVariableAnimController::ClearCache()
{
    // This frees the turn as well, so a play still under way must be stopped first, or a second
    // one could start beside it.
    m_isSkipAnim = m_isPlayAnim = false;
    m_loaded = {};
    m_playAnimClipDefString = "";
}

void OzleVariableAnimController::ClearPlayState()
{
    Log::debug("OzleVariableAnimController.ClearPlayState() : start");
    finishVariable();
    ClearCache();
    m_animator->setTrigger("Init");
    Log::debug("OzleVariableAnimController.ClearPlayState() : end");
}

Task<> OzleVariableAnimController::LoadAnimationClip(AnimClipDef animClipDef)
{
    const auto found = findClip(animClipDef);
    if (!found)
        Log::warning("OzleVariableAnimController.LoadAnimationClip() : 取得失敗 : " + nameOf(animClipDef));
    // A clip that wasn't found leaves an empty instance, which IsLoadedAnimClip() reports as
    // false.
    m_loaded = found.value_or(TavlinDataInstance());
    co_await nextFrame();
}

std::optional<TavlinDataInstance> OzleVariableAnimController::findClip(AnimClipDef animClipDef) const
{
    // Only the three dances, 0 to 2, can come from the downloaded data; appearances, emotions and
    // modes are looked up in the list in either setting. The cast needs both enumerations to
    // number the dances alike.
    if (!isLoadDanceFromDirectRef && animClipDef <= PP_Special) {
        return tavlinDataManager ? tavlinDataManager->InstantiateTavlinData(TavlinDataList::ANIM_TYPE(animClipDef))
                                 : std::nullopt;
    }
    const auto row = std::ranges::find(m_clips, nameOf(animClipDef), &AnimClip::AnimClipDef);
    if (row == m_clips.end())
        return std::nullopt;
    return TavlinDataInstance{.inst = Motion::named(row->AnimClipDef),
                              .instAudio =
                                  row->AudioClip.isEmpty() ? SoundClip() : SoundClip::fromResource(row->AudioClip),
                              .audioDelayTime = row->AudioDelayTime,
                              .name = quor00_TextManager::IsSystemLaungageToJp() ? row->NameJP : row->NameUS};
}

Task<> OzleVariableAnimController::turn()
{
    // Only waits and claims nothing: the caller has to set m_isPlayAnim itself before it awaits
    // anything else.
    co_await until([this] { return !m_isPlayAnim; });
}

// A tap that ends this wait is used up by it.
Task<> OzleVariableAnimController::PlayAnim_Init()
{
    m_animator->setTrigger("Init");
    co_await WaitAnim("init", false);
    m_isSkipAnim = false;
}

void OzleVariableAnimController::showCaption(const QString &caption, bool isWanted)
{
    if (isWanted && !caption.isEmpty())
        emit ShowAnimClipName(caption);
}

void OzleVariableAnimController::finishVariable()
{
    m_animator->resetTrigger("Variable"); // A clip that never began must not turn up later, unnamed and silent.
    StopAudioClip();
    emit HideAnimClipName();
    m_emotionEffect->Hide();
}

// The name is taken by value, since the coroutine may outlive the caller's string.
Task<> OzleVariableAnimController::waitForState(QString stateName, bool isIn, bool isSkip, Limit limit)
{
    // A transition counts as neither in nor out. With isIn false and "init", this holds once the
    // robot has settled in some other state.
    const auto isThere = [&] {
        return !m_animator->isInTransition() && (m_animator->state().name == stateName) == isIn;
    };
    // False means that the limit ran out. Otherwise either the state was reached, and a tap at the
    // same moment is ignored here, or a tap ended the wait early.
    if (!co_await until([&] { return isThere() || m_isSkipAnim; }, limit)) {
        Log::error("OzleVariableAnimController.WaitAnim() : never began : " + m_playAnimClipDefString);
    } else if (!isThere()) {
        Log::warning("OzleVariableAnimController.WaitAnim() : skip : " + stateName);
        if (isSkip)
            m_animator->setTrigger("Init");
    }
}

Task<> OzleVariableAnimController::WaitTimeSec(double waitTimeSec, bool isSkip)
{
    // When the time simply runs out, no trigger is set: the idle goes on until the next play calls
    // for "Init".
    const bool wasTapped = co_await until([this] { return m_isSkipAnim; }, waitTimeSec);
    if (wasTapped && isSkip)
        m_animator->setTrigger("Init");
}

// The delay counts from the clip's start, which a reaction may hold up.
void OzleVariableAnimController::StartAudioClip(const SoundClip &clip, double delay)
{
    m_hasClipBegun = false;
    // The clip and the delay are copied into the task, which goes on after this call has returned.
    m_pendingSound = run([=, this]() -> Task<> {
        co_await until([this] { return m_hasClipBegun; });
        if (delay > 0)
            co_await seconds(delay);
        // Read only now, so a volume changed during the wait still counts.
        audioSource->setVolume(soundManager::GetSeVolume());
        audioSource->playOneShot(clip);
    });
}

void OzleVariableAnimController::StopAudioClip()
{
    // The waiting task goes first, or it could start the sound after the source was silenced.
    m_pendingSound.stop();
    audioSource->stop();
}

#include "moc_ozle_variable_anim_controller.cpp"
