#pragma once

#include "engine/animation/state_behaviour.h"

#include <QJsonObject>

namespace quor_06_play {

class OZLEController;

// Eases the robot to where its clip expects the toy, so that paw or mouth meet it.
class MatchTargetToItem : public StateBehaviour {
public:
    MatchTargetToItem(const QJsonObject &fields, OZLEController *controller);

    void OnStateUpdate(Animator &animator, const AnimatorStateInfo &state) override;

private:
    OZLEController *controller;
    float distance;
    float angle;
    double startNormalizedTime;
    double targetNormalizedTime;
};

} // namespace quor_06_play
