#pragma once

#include "engine3d/effects/audio_source.h"
#include "robot3d/robot/ozle_movement.h"

namespace quor_06_play {

// The sound of the robot's steps, the more often the faster it goes. It is silent until an event gives it a sound.
class OZLEFootStep : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(AudioSource, audioSource)
    SCENE_OPTIONAL_REF(quor_06_play::OZLEMovement, movement)

public:
    void SetSE(const SoundClip &clip) { m_clip = clip; }
    void ClearSEList() { m_clip = {}; }
    void PlaySE();

protected:
    void awake() override { ClearSEList(); }
    void update() override;

private:
    SoundClip m_clip;
    double m_time = 0;
    float m_speedNow = 0;
};

} // namespace quor_06_play
