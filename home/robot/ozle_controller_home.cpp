/*
 * Ties the robot's components on the home screen together and passes the screen's calls on to
 * them. State changes go through a request: it is kept in m_stateForTransit, filtered by
 * allowedFor() against the hospitalized and prim mode flags, and only then handed to the state
 * machine. Reactions are tracked by one flag, which react() raises and the animator's callback
 * lowers. awake() must have run before the other instance methods are used, since they take the
 * pointers it fetches without checking them.
 */
#include "home/robot/ozle_controller_home.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "home/robot/dances/dance_name.h"
#include "home/robot/home_state_behaviours.h"
#include "home/robot/ozle_behavior_controller.h"
#include "home/robot/ozle_variable_anim_controller.h"
#include "robot3d/moods/emotion_effects.h"
#include "robot3d/robot/ozle_eye.h"

using AccGroup = quor_06_play::OZLEAttachment::AccGroup;

void ozleController_home::awake()
{
    animator = SceneTree::get<Animator>(object());
    Eye = SceneTree::get<quor_06_play::OZLEEye>(object());
    Attachment = SceneTree::get<quor_06_play::OZLEAttachment>(object());
    EmotionEffect = SceneTree::get<OZLEEmotionEffect>(object());
    m_variableAnimController = SceneTree::get<OzleVariableAnimController>(object());
    m_behaviorController = SceneTree::get<OzleBehaviorController>(object());

    animator->addBehaviour<HomeOZLEDeltaMove>("HomeOZLEDeltaMove");
    animator->addBehaviour<HomeItemSpawn>("HomeItemSpawn");
    animator->addBehaviour<HomeItemDespawn>("HomeItemDespawn");
    InitOzleDanceNameManager();
    // Created last, so that the machine is handed a controller whose component pointers are
    // already filled in.
    StateMachine = HomeMivoStateMachine::Create(this);
}

void ozleController_home::InitOzleDanceNameManager()
{
    // Without a captionParent the caption goes into the parent of the nearest QQuickItem above the
    // robot. An empty template or a failed spawn ends in the warning, and the robot goes on
    // without captions.
    QQuickItem *place = captionParent ? captionParent.data() : SceneTree::above<QQuickItem>(object())->parentItem();
    auto *caption = captionTemplate.isEmpty() ? nullptr : world().spawn<OzleDanceNameManager>(captionTemplate, place);
    if (!caption) {
        return Log::warning("ozleController_home.InitOzleDanceNameManager() : 初期化失敗 : "
                            "OzleDanceNameManagerの読み込みに失敗しました。");
    }
    // The caption is the receiver of both connections, so Qt drops them when it is destroyed.
    connect(m_variableAnimController, &OzleVariableAnimController::ShowAnimClipName, caption,
            &OzleDanceNameManager::ShowDanceName);
    connect(m_variableAnimController, &OzleVariableAnimController::HideAnimClipName, caption,
            &OzleDanceNameManager::HideDanceName);
}

void ozleController_home::Setup(const QString &behaviorId, RobotInfo::eEmotion emotion)
{
    SetBehavior(behaviorId);
    SetEmotion(emotion);
    // The request stays Normal while the machine enters what the flags allow. A hospitalized robot
    // thus enters Hospitalized, and once the flag is cleared the next StateMachineTrangit() can
    // still bring it to Normal.
    setStateForTransit(HomeMivoStateKey::Normal);
    StateMachine->Transit(allowedFor(HomeMivoStateKey::Normal));
    m_isSetup = true;
}

void ozleController_home::SetBehavior(const QString &behaviorId)
{
    m_robotBehaviorId = behaviorId;
    Log::debug("BehaviorId: " + behaviorId);
}

void ozleController_home::SetEmotion(RobotInfo::eEmotion emotion)
{
    // The effect holds the only copy of the emotion. It is updated first, so that a state asking
    // Emotion() from its handler gets the new one.
    EmotionEffect->SetEmotion(emotion);
    StateMachine->OnEmotionUpdated();
}

RobotInfo::eEmotion ozleController_home::Emotion() const
{
    return EmotionEffect->Emotion();
}

void ozleController_home::PlayEmotionEffect()
{
    emit OnPlayEmotion();
    EmotionEffect->Play();
}

void ozleController_home::setTavlinDataManager(TavlinDataManager *manager)
{
    m_variableAnimController->tavlinDataManager = manager;
}

void ozleController_home::StartBehavior()
{
    m_behaviorController->StartBehavior();
}

void ozleController_home::StopBehavior()
{
    m_behaviorController->StopBehavior();
}

// Entered anew even when it is the current state: only that reports the end of a reaction that had just begun.
void ozleController_home::ForceStopAnimation()
{
    animator->play("init", 0);
}

void ozleController_home::ForceChangeIdleAnimation(const QString &trigger)
{
    // A trigger that no tree lists changes nothing. Otherwise "init" is played before the trigger
    // is set, so the idle starts from rest.
    for (const RobotBehaviorTree &tree : RobotBehaviorTreeBuilder::robotBtMap()) {
        if (tree.type.idleAnimationTriggers.contains(trigger)) {
            ForceStopAnimation();
            SetBehavior(tree.behaviorId);
            animator->setTrigger(trigger);
            return;
        }
    }
}

void ozleController_home::react(const QString &trigger)
{
    // Raised before the trigger is set, so a caller that checks IsAnimating() straight afterwards
    // finds the robot busy even if the animator hasn't moved yet.
    m_isAnimating = true;
    animator->setTrigger(trigger);
}

void ozleController_home::OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &, int)
{
    // The arguments aren't looked at: whichever state reports here counts as rest. The flag falls
    // before OnIdle(), so that a reaction started from there keeps the flag it raises.
    m_isAnimating = false;
    StateMachine->OnIdle();
}

void ozleController_home::setStateForTransit(HomeMivoStateKey state)
{
    Log::debug("[ozleController_home] stateForTransit set : " + enumName(m_stateForTransit) + " -> " + enumName(state));
    m_stateForTransit = state;
}

void ozleController_home::StateMachineTrangit()
{
    // When the allowed state is already the current one, the request is left as it was. After a
    // transition it is set to the state entered, so a repeated call does nothing while the flags
    // stay the same.
    const HomeMivoStateKey next = allowedFor(m_stateForTransit);
    if (next == StateMachine->CurrentStateKey)
        return;
    StateMachine->Transit(next);
    setStateForTransit(next);
}

HomeMivoStateKey ozleController_home::allowedFor(HomeMivoStateKey request) const
{
    using enum HomeMivoStateKey;
    // Hospitalized comes before prim mode: with both flags set, Normal becomes Hospitalized. A set
    // flag replaces only Normal and lets other requests through. With neither flag, a request for
    // one of the two special states falls back to Normal.
    if (m_isHospitalized)
        return request == Normal ? Hospitalized : request;
    if (m_isPrimMode)
        return request == Normal ? PrimMode : request;
    return request == Hospitalized || request == PrimMode ? Normal : request;
}

void ozleController_home::SetHospitalized(bool isHospitalized, bool isStateTrangit)
{
    m_isHospitalized = isHospitalized;
    // The current state hears of the flag before any transition. Without isStateTrangit the flag
    // only counts from the next time a request is applied.
    StateMachine->OnHospitalizedUpdated();
    if (isStateTrangit)
        reconsiderState();
}

void ozleController_home::SetPrimMode(bool isPrimMode, bool isStateTrangit)
{
    m_isPrimMode = isPrimMode;
    StateMachine->OnPrimModeUpdated();
    if (isStateTrangit)
        reconsiderState();
}

void ozleController_home::reconsiderState()
{
    // Replaces a pending request with the current state, then filters that again. Normal can so
    // become Hospitalized when the flag is set, and Hospitalized becomes Normal when neither flag
    // is left; states other than Normal and the two special ones stay.
    setStateForTransit(StateMachine->CurrentStateKey);
    StateMachineTrangit();
}

void ozleController_home::SetHomeInitState(HomeMivoStateKey state)
{
    // Init is not stored, so the value saved before survives.
    if (state == HomeMivoStateKey::Init)
        return;
    PlayerPref_Manager::SetEnum("HomeInitState", GetFixHomeInitState(state));
    PlayerPref_Manager::Save();
}

HomeMivoStateKey ozleController_home::GetFixHomeInitState(HomeMivoStateKey state)
{
    using enum HomeMivoStateKey;
    // Relies on the order of the enumeration: a state declared after Normal is stored as Normal,
    // so the place of a new state decides whether it can be restored.
    return state == Hospitalized || state == PrimMode || state > Normal ? Normal : state;
}

Task<> ozleController_home::SetAccessoryForFriend(QPointer<FashionDataManager> fashionDataManager)
{
    co_await accessoryManager->GetSelfAccessory();
    // Checked after the wait, because the fashion manager may have been destroyed in the meantime.
    if (!accessoryManager->SelfAccessories() || !fashionDataManager)
        co_return;
    m_dressing.stop(); // What was put on before may still be on its way.
    Attachment->RemoveAccessoryByGroup(AccGroup::Fashion);
    // Runs as a task of its own, so that SetMivoChange() or another call can stop it through
    // m_dressing.
    m_dressing = fashionDataManager->run(fashionDataManager->PutOn(accessoryManager->wornItems(), Attachment));
    co_await until([this] { return !m_dressing.isRunning(); });
}

// What the robot before has worn isn't this one's, even if its own can't be had.
void ozleController_home::SetMivoChange()
{
    m_dressing.stop();
    Attachment->RemoveAccessoryByGroup(AccGroup::Fashion);
    Attachment->DispAccessoryByGroup(AccGroup::None);
    LastAccGroup = AccGroup::None;
}

void ozleController_home::SetHospitalizedAccessoryEnabled(bool)
{
    // None stands for "not drawn yet", which is why SetMivoChange() resets it. If the draw itself
    // gives None, the next call draws again.
    if (LastAccGroup == AccGroup::None)
        LastAccGroup = Attachment->DispAccessoryRandom();
    else
        Attachment->DispAccessoryByGroup(LastAccGroup);
}

#include "moc_ozle_controller_home.cpp"
