#pragma once

#include "engine3d/effects/audio_source.h"

namespace quor_06_play {

// The sounds that a robot can make, by the names of their files.
struct OZLESEConfig {
    static OZLESEConfig load(const QString &name);

    QHash<QString, SoundClip> clips;
};

// The robot's voice.
class OZLEAudio : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(AudioSource, audioSource)
    SCENE_FIELD(QString, seConfig, "OZLE/OZLESEConfig")

public:
    // Once, at the owner's voice volume, over whatever sounds already. Failing `name`, it is `name` + "_usual".
    void PlaySE(const QString &name);
    void SetAudioMute(bool on) { audioSource->setMuted(on); }

protected:
    void awake() override { m_config = OZLESEConfig::load(seConfig); }

private:
    OZLESEConfig m_config;
};

} // namespace quor_06_play
