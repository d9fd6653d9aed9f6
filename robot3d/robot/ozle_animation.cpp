/*
 * Turns animation modes into triggers for the Animator on the same object. The constructor fills a
 * table of modes, and triggering, locking and filtering all go by it: a mode without a row is
 * logged, or dropped by the filter. Special clips need three calls in order: create the overrides,
 * apply them, then set their triggers, which relies on the count stored by applying.
 */
#include "robot3d/robot/ozle_animation.h"

#include "core/state/global_params.h"
#include "core/util/enum_name.h"
#include "engine/support/log.h"

namespace quor_06_play {
namespace {

using Mode = OZLEAnimationMode;

// This rests on Special1 to Special10 following Special_Move directly in the enum. A mode put
// between them would change the number of slots.
constexpr int specialSlots = int(Mode::Special10) - int(Mode::Special_Move);

bool startsLocked(Mode mode)
{
    // Goes by the order of the enum, so a mode added between these two starts locked as well.
    const bool isCat = mode >= Mode::Cat_Stroking_Whine && mode <= Mode::Cat_Item_Ball_Serve;
    return isCat || mode == Mode::Stroking_Back || mode == Mode::Tapped_Animation_Beg;
}

} // namespace

QString AnimationStatus::GetTrigger() const
{
    // The robot's gender is only asked for when there are two names and GlobalParams exists;
    // otherwise the first name is taken. An empty list gives an empty name, because value doesn't
    // fail on a missing index.
    const bool takesSecond = trigger.size() > 1 && GlobalParams::HasInstance()
                             && GlobalParams::IsGenderFemale(app().GetCurrentRobotInfo().gender);
    return trigger.value(takesSecond ? 1 : 0);
}

OZLEAnimation::OZLEAnimation()
{
    // Counts through the enum by number, so the modes between these two must have no gaps. Each
    // mode's trigger is its own name unless it is replaced below.
    for (Mode mode = Mode::Idle_Standing; mode <= Mode::Digdig_Get; mode = Mode(int(mode) + 1))
        m_animationStatusMap[mode] = {mode, {enumName(mode)}, startsLocked(mode)};
    m_animationStatusMap.erase(Mode::Tapped_Animation_StandBone);
    m_animationStatusMap[Mode::Tapped_Animation_Marking].trigger = {"Tapped_Animation_MarkingBoy",
                                                                    "Tapped_Animation_MarkingGirl"};
}

void OZLEAnimation::SetTrigger(OZLEAnimationMode mode)
{
    const AnimationStatus *status = statusOf(mode);
    if (!status)
        return;
    // What is given up before it has begun must not begin afterwards: nothing would end it.
    if (mode == Mode::Idle_Standing && !m_lastTrigger.isEmpty())
        animator()->resetTrigger(m_lastTrigger);
    m_lastTrigger = status->GetTrigger();
    animator()->setTrigger(m_lastTrigger);
}

QList<OZLEAnimationMode> OZLEAnimation::FilterAvailableAnimations(QList<OZLEAnimationMode> modes) const
{
    modes.removeIf(
        [this](Mode mode) { return !m_animationStatusMap.contains(mode) || m_animationStatusMap.at(mode).isLocked; });
    return modes;
}

void OZLEAnimation::SetSpeed(float value)
{
    animator()->setFloat("Speed", value);
}

void OZLEAnimation::SetAngularSpeed(float value)
{
    animator()->setFloat("AngularSpeed", value);
}

AnimationClipOverrides OZLEAnimation::CreateSpecialAnimationOverrides(const QList<AnimationClipPtr> &clips) const
{
    const QStringList placeholders = animator()->clipNames();
    AnimationClipOverrides overrides;
    for (const AnimationClipPtr &clip : clips.mid(0, specialSlots)) {
        const QString placeholder = QString("Abstract_Special%1").arg(overrides.size() + 1);
        // One missing placeholder gives up the whole list, so a caller never gets overrides for
        // only some of the clips.
        if (!placeholders.contains(placeholder)) {
            Log::error("Placeholder clip not found: " + placeholder);
            return {};
        }
        overrides.emplaceBack(placeholder, clip);
    }
    return overrides;
}

void OZLEAnimation::ApplySpecialAnimationOverrides(const AnimationClipOverrides &overrides)
{
    for (const auto &[placeholder, clip] : overrides)
        animator()->replaceClip(placeholder, clip);
    // Only this count decides how many slots are triggered. After five clips and then two, slots 3
    // to 5 keep their old clips but are no longer started by SetTrigger_SpecialAnimations.
    m_currentSpecialAnimationsCount = int(overrides.size());
}

void OZLEAnimation::SetTrigger_SpecialAnimations()
{
    if (m_currentSpecialAnimationsCount == 0)
        return Log::error("No special nimations set");
    for (int i = 0; i < std::min(m_currentSpecialAnimationsCount, specialSlots); ++i)
        SetTrigger(Mode(int(Mode::Special1) + i));
}

void OZLEAnimation::SetTrigger_DigdigResult(bool success)
{
    // Goes past SetTrigger and the table, so m_lastTrigger stays as it was and the result isn't
    // remembered for a later Idle_Standing to take back.
    animator()->setTrigger(success ? "Digdig_Get" : "Digdig_Cancel");
}

QString OZLEAnimation::GetCurrentAnimationName(int layerIndex) const
{
    return animator()->currentClipName(layerIndex);
}

Animator *OZLEAnimation::animator() const
{
    return SceneTree::get<Animator>(object());
}

AnimationStatus *OZLEAnimation::statusOf(OZLEAnimationMode mode)
{
    const auto row = m_animationStatusMap.find(mode);
    if (row != m_animationStatusMap.end())
        return &row->second;
    Log::error("Invalid AnimationMode: " + enumName(mode));
    return nullptr;
}

void OZLEAnimation::setLocked(OZLEAnimationMode mode, bool locked)
{
    if (AnimationStatus *status = statusOf(mode))
        status->isLocked = locked;
}

} // namespace quor_06_play

#include "moc_ozle_animation.cpp"
