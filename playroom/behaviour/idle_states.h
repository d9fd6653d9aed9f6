#pragma once

#include "playroom/behaviour/ozle_state.h"

// What the robot does by itself.
namespace quor_06_play {

// The hub: everything ends here, and only here is it decided what comes next.
class OZLEState_Idle_Standing : public OZLEState {
public:
    void OnEnter() override;
    void OnUpdate() override;

private:
    OZLEStateName chooseNext();
    std::optional<OZLEStateName> chooseToyPlay();

    double m_timeLeft = 0;
    bool m_isFirstActionDone = false;
    bool m_isFirstActionDoneEventFinished = false;
};

// Sits or lies for a while.
class OZLEState_Idle_Animation : public OZLEState {
public:
    void OnEnter() override;
    void OnUpdate() override;

private:
    double m_timeLeft = 0;
    bool m_isEnding = false;
};

class OZLEState_Idle_Walk : public OZLEState {
public:
    void OnEnter() override;
    void OnUpdate() override;

private:
    QVector3D SelectDestinationPoint() const;

    Way m_way;
    bool m_isEnding = false;
};

// The greeting that opens a visit.
class OZLEState_Attract : public OZLECoroutineState {
protected:
    Task<> Coroutine() override;
};

} // namespace quor_06_play
