#pragma once

#include "playroom/behaviour/ozle_state.h"

// How the robot answers the owner's finger.
namespace quor_06_play {

class OZLEState_Stroking : public OZLEState {
public:
    void OnEnter() override;
    void OnUpdate() override;

private:
    std::optional<Mode> m_animationMode;
    double m_timer = 0;
    bool m_isEnding = false;
    bool m_isRewarded = false;
};

class OZLEState_Tapped : public OZLECoroutineState {
protected:
    Task<> Coroutine() override;
};

} // namespace quor_06_play
