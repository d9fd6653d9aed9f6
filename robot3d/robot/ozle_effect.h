#pragma once

#include "engine3d/effects/particle_effect.h"

namespace quor_06_play {

// Plays particle effects at the robot's head. What one robot registers, every robot of the run can play.
class OZLEEffect : public Component {
    Q_OBJECT
    QML_ELEMENT
    // The node that the effects are made in; the robot itself when unset.
    Q_PROPERTY(QObject *effectRoot MEMBER OZLEEffectRoot)
    // Templates, each known by the last part of its name.
    SCENE_FIELD(QStringList, effects, {})

public:
    QPointer<QObject> OZLEEffectRoot;

    QVector3D EffectPosition();
    // None, with an error, for a name that isn't registered.
    ParticleEffect *PlayEffect(const QString &name, bool autoDestroy);

protected:
    void awake() override;

private:
    QPointer<QObject> m_head;
};

namespace ParticleSystemHelper {

// The effect stays long enough for its last particles to fade.
void StopAndDestroyDelayed(ParticleEffect *effect);

} // namespace ParticleSystemHelper

} // namespace quor_06_play
