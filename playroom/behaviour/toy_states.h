#pragma once

#include "engine3d/effects/particle_effect.h"
#include "playroom/behaviour/ozle_state.h"
#include "playroom/toys/toy_kinds.h"

namespace quor_06_play {

// What the three plays share: the robot goes to the toy that it has chosen, and a clip does the rest.
class OZLEToyState : public OZLECoroutineState {
public:
    void OnExit() override;

protected:
    static constexpr double ANIMATION_TIMEOUT = 10;

    // Locks the chosen toy and spends some interest on it. Without one of that kind it asks for the hub.
    template <class Toy> Toy *takeTarget(double leastInterest, double mostInterest)
    {
        return qobject_cast<Toy *>(takeTarget(Toy::staticMetaObject, leastInterest, mostInterest));
    }
    // The robot forgets these toys.
    void cancel(const QString &reason);
    void hum();
    void play(Item::PlayableItem *toy, Mode mode);

    // These give false, or none, when they have cancelled the play.
    Task<bool> watchUntilItRests(Item::PlayableItem *toy);
    // `margin` is by how much the floor may be farther from the area's middle than its rim.
    Task<AnimationStartArea *> findStartArea(Item::SidedItem *toy, float margin);
    Task<bool> approach(Item::PlayableItem *toy, AnimationStartArea *area);

private:
    Item::PlayableItem *takeTarget(const QMetaObject &kind, double leastInterest, double mostInterest);
    Task<bool> repeatUntil(std::function<bool()> step, double limit, QString otherwise);

    QPointer<ParticleEffect> m_effect;
};

class OZLEState_Item_Ball : public OZLEToyState {
public:
    void OnExit() override;

protected:
    Task<> Coroutine() override;

private:
    QPointer<Item::Ball> m_ball;
};

class OZLEState_Item_Bone : public OZLEToyState {
public:
    void OnExit() override;

protected:
    Task<> Coroutine() override;

private:
    QPointer<Item::Bone> m_bone;
};

class OZLEState_Item_Dice : public OZLEToyState {
public:
    void OnExit() override;

protected:
    Task<> Coroutine() override;

private:
    Task<> stack();

    QPointer<Item::Dice> m_diceBase, m_diceStackTarget;
};

} // namespace quor_06_play
