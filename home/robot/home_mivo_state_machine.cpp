/*
 * Decides how the home robot looks and answers taps in each of its conditions, and builds the
 * machine that switches between them. A state dresses the shared controller in OnEnter: eyes, mood
 * effect and, for the subdued ones, an animator trigger. After that the banner, subdued and normal
 * states ask applyRequest on their updates whether another state is wanted. A request is therefore
 * only noted when made and takes effect on an update, which in the subdued and normal states means
 * after the running animation.
 */
#include "home/robot/home_mivo_state_machine.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "home/robot/ozle_controller_home.h"
#include "robot3d/moods/emotion_effects.h"
#include "robot3d/robot/ozle_eye.h"

namespace {

class HomeMivoState_Init : public HomeMivoState {};

class HomeMivoState_TVBanner : public HomeMivoState {
    void OnEnter() override
    {
        Controller().SetHomeInitState(HomeMivoStateKey::TVBanner);
        Controller().EmotionEffect->IsEnabled = false;
        Controller().Eye->PlayAutoBlink();
    }

    void OnUpdate() override { applyRequest(); }
};

// A robot that shows no mood.
class SubduedState : public HomeMivoState {
protected:
    void rest(const QString &trigger)
    {
        // Has to come before PlayEmotionEffect, or the mood would still appear over the robot's
        // head.
        Controller().EmotionEffect->IsEnabled = false;
        Controller().PlayEmotionEffect(); // Nothing is seen, but the room takes its colour anew.
        Controller().animator->setTrigger(trigger);
    }

    void OnUpdate() override
    {
        if (!Controller().IsAnimating())
            applyRequest();
    }
};

class HomeMivoState_Hospitalized : public SubduedState {
    void OnEnter() override
    {
        rest("Idle_Hospitalized");
        // Gives the sad eyes at once instead of at the next idle notification.
        OnIdle();
    }

    void OnIdle() override { Controller().Eye->PlayEye("eye_idle_sadness"); }
    void OnTapped() override { Controller().react("Tapped_LickRight"); }
};

class HomeMivoState_PrimMode : public SubduedState {
    void OnEnter() override { rest("Idle_PrimMode"); }
};

class HomeMivoState_Normal : public HomeMivoState {
    static constexpr double EmotionEffectInterval = 20;

    void OnEnter() override
    {
        Controller().SetHomeInitState(HomeMivoStateKey::Normal);
        // The state object lives as long as the machine, so a return to Normal keeps the first
        // pick even if Setup has since brought another behaviour.
        if (idleAnimationTrigger.isEmpty())
            idleAnimationTrigger = Controller().Behavior().type.GetRandomAnimationTrigger();
        Controller().EmotionEffect->IsEnabled = true;
        emotionEffectTimer = 0;
        playIdleEye();
    }

    void OnUpdate() override
    {
        // Zeroing the timer here makes the interval count quiet seconds only: a tap after 15
        // seconds means a full 20 more once the reaction is over. Requests wait too, so a reaction
        // isn't cut off by a change of state.
        if (Controller().IsAnimating()) {
            emotionEffectTimer = 0;
            return;
        }
        // After a transit this state is no longer the current one, so its timer must not run on.
        if (applyRequest())
            return;
        emotionEffectTimer += world().clock().delta();
        if (emotionEffectTimer > EmotionEffectInterval) {
            Controller().PlayEmotionEffect();
            emotionEffectTimer = 0;
        }
    }

    void OnIdle() override { playIdleEye(); }

    void OnTapped() override
    {
        if (Controller().Behavior().type.canTappedAction)
            Controller().react(idleAnimationTrigger);
    }

    void OnEmotionUpdated() override
    {
        if (!Controller().IsAnimating())
            playIdleEye();
    }

    void playIdleEye()
    {
        using enum RobotInfo::eEmotion;
        // Relies on the order of the enum: the moods with an eye clip lie between Anticipation and
        // Disgust. Joy gives "eye_idle_joy", while None falls outside and just blinks.
        if (const auto emotion = Controller().Emotion(); emotion >= Anticipation && emotion <= Disgust)
            Controller().Eye->PlayEye("eye_idle_" + enumName(emotion).toLower());
        else
            Controller().Eye->PlayAutoBlink();
    }

    QString idleAnimationTrigger; // One habit for the whole visit.
    double emotionEffectTimer = 0;
};

} // namespace

bool HomeMivoState::applyRequest() const
{
    if (Controller().StateForTransit() == StateMachine->CurrentStateKey)
        return false;
    // The controller settles which state is really entered; its hospital and prim mode flags can
    // turn a request for Normal into another state.
    Controller().StateMachineTrangit();
    return true;
}

std::unique_ptr<HomeMivoStateMachine> HomeMivoStateMachine::Create(ozleController_home *controller)
{
    using enum HomeMivoStateKey;
    States states;
    states[Init] = std::make_unique<HomeMivoState_Init>();
    states[TVBanner] = std::make_unique<HomeMivoState_TVBanner>();
    states[Hospitalized] = std::make_unique<HomeMivoState_Hospitalized>();
    states[PrimMode] = std::make_unique<HomeMivoState_PrimMode>();
    states[Normal] = std::make_unique<HomeMivoState_Normal>();

    std::unique_ptr<HomeMivoStateMachine> machine(new HomeMivoStateMachine(std::move(states), controller));
    // Entered before the machine is handed out, because the On... calls go straight to
    // CurrentState().
    machine->Transit(Init);
    return machine;
}
