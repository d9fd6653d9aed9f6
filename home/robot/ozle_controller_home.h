#pragma once

#include "core/state/robot_info.h"
#include "engine/animation/state_behaviour.h"
#include "home/robot/home_mivo_state_machine.h"
#include "home/robot/robot_behavior_tree.h"
#include "robot3d/fashion/feed_self_accessory_manager.h"
#include "robot3d/robot/ozle_attachment.h"

class OZLEEmotionEffect;
class OzleBehaviorController;
class OzleVariableAnimController;
class TavlinDataManager;

namespace quor_06_play {
class OZLEEye;
}

// What the home screen tells its robot. HomeRobot.qml has it together with all that it needs.
class ozleController_home : public Component, public IAnimationEnterTransitionCompletedHandler {
    Q_OBJECT
    QML_NAMED_ELEMENT(OzleControllerHome)
    SCENE_REF(FeedSelfAccessoryManager, accessoryManager)
    SCENE_FIELD(QString, captionTemplate, "OzleDanceName")
    // Where the name of a dance is shown; over the 3D view when unset.
    SCENE_OPTIONAL_REF(QQuickItem, captionParent)

public:
    // The id as the real robot reports it, or "default".
    void Setup(const QString &behaviorId, RobotInfo::eEmotion emotion);
    bool IsSetup() const { return m_isSetup; }
    void SetBehavior(const QString &behaviorId);
    const RobotBehaviorTree &Behavior() const { return RobotBehaviorTreeBuilder::treeOf(m_robotBehaviorId); }
    void SetEmotion(RobotInfo::eEmotion emotion);
    RobotInfo::eEmotion Emotion() const;
    void PlayEmotionEffect();

    // Its life by itself, and the dances for it.
    void setTavlinDataManager(TavlinDataManager *manager);
    void StartBehavior();
    void StopBehavior();
    void ForceStopAnimation();
    // For developers. It takes the first behaviour that has this idle.
    void ForceChangeIdleAnimation(const QString &trigger);

    void OnTapped() { StateMachine->OnTapped(); }
    // The robot is animating from then until it is at rest again.
    void react(const QString &trigger);
    bool IsAnimating() const { return m_isAnimating; }

    // A request, which the current state applies when it is ready to.
    HomeMivoStateKey StateForTransit() const { return m_stateForTransit; }
    void setStateForTransit(HomeMivoStateKey state);
    void StateMachineTrangit();
    bool IsHospitalized() const { return m_isHospitalized; }
    bool IsPrimMode() const { return m_isPrimMode; }
    void SetHospitalized(bool isHospitalized, bool isStateTrangit);
    void SetPrimMode(bool isPrimMode, bool isStateTrangit);
    static void SetHomeInitState(HomeMivoStateKey state);
    static HomeMivoStateKey GetFixHomeInitState(HomeMivoStateKey state);

    // Puts on what the owner has chosen for the current robot. When the shop doesn't answer, nothing changes.
    Task<> SetAccessoryForFriend(QPointer<FashionDataManager> fashionDataManager);
    // Shows one group of what it has on: drawn once for each robot, and the same from then on.
    void SetHospitalizedAccessoryEnabled(bool hospitalized);
    void SetMivoChange();

    Animator *animator = nullptr;
    quor_06_play::OZLEEye *Eye = nullptr;
    quor_06_play::OZLEAttachment *Attachment = nullptr;
    OZLEEmotionEffect *EmotionEffect = nullptr;
    std::unique_ptr<HomeMivoStateMachine> StateMachine;
    quor_06_play::OZLEAttachment::AccGroup LastAccGroup = quor_06_play::OZLEAttachment::AccGroup::None;

signals:
    // Just before each effect, so that a newer emotion can still be set.
    void OnPlayEmotion();

protected:
    void awake() override;
    void update() override { StateMachine->Update(); }

private:
    void OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &, int) override;
    void InitOzleDanceNameManager();
    HomeMivoStateKey allowedFor(HomeMivoStateKey request) const;
    void reconsiderState();

    OzleVariableAnimController *m_variableAnimController = nullptr;
    OzleBehaviorController *m_behaviorController = nullptr;
    QString m_robotBehaviorId;
    HomeMivoStateKey m_stateForTransit = HomeMivoStateKey::Init;
    TaskHandle m_dressing;
    bool m_isSetup = false;
    bool m_isAnimating = false;
    bool m_isHospitalized = false;
    bool m_isPrimMode = false;
};
