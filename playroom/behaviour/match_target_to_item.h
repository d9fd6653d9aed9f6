#pragma once

#include "engine/animation/state_behaviour.h"

#include <QJsonObject>
#include <QVector3D>

namespace quor_06_play {

class OZLEController;

// Eases the robot to where its clip expects the toy, so that paw or mouth meet it.
class MatchTargetToItem : public StateBehaviour {
public:
    MatchTargetToItem(const QJsonObject &fields, OZLEController *controller);

    void OnStateUpdate(Animator &animator, const AnimatorStateInfo &state) override;

protected:
    virtual std::optional<QVector3D> target() const;

    OZLEController *controller;

private:
    float distance;
    float angle;
    double startNormalizedTime;
    double targetNormalizedTime;
};

// The same for the last step to where it digs, so that its paws are in the sparkle.
class MatchTargetToDigSpot : public MatchTargetToItem {
public:
    using MatchTargetToItem::MatchTargetToItem;

private:
    std::optional<QVector3D> target() const override;
};

} // namespace quor_06_play
