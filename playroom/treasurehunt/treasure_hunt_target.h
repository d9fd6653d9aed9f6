#pragma once

#include "engine3d/effects/particle_effect.h"
#include "engine3d/physics/collider.h"

class GameTreasureHuntController;

// A hidden spot. It sparkles while the robot is near, and can then be tapped; the rarer, the nearer the robot must
// come.
class GameTreasureHuntTarget : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ParticleEffect, effect)
    SCENE_REF(SphereCollider, hitSphereCollider)
    SCENE_REF(Collider, tapCollider)
    SCENE_REF(QObject, debugVisibilityRange)
    // Which of the four sparkles it has.
    VIEW_STATE(int, grade, 0)
    VIEW_STATE(bool, isSparkling, false)
    VIEW_STATE(QPointF, place, {}) // On the stage, near its edge if out of sight.

public:
    void Setup(GameTreasureHuntController *controller, QObject *target, int id, int rarity);
    // For good.
    void StopEffect();
    Q_INVOKABLE void OnTapped();

protected:
    void lateUpdate() override;

private:
    void onVisitor(Collider *visitor, int change);
    void setSparkling(bool on);

    GameTreasureHuntController *m_controller = nullptr;
    QPointer<QObject> m_targetObject;
    int m_locationId = 0;
    int m_locationRarity = 0;
    // The robot has two.
    int m_collidersInside = 0;
};
