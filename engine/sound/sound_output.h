#pragma once

#include "engine/sound/sound_clip.h"

#include <QList>

#include <memory>

// One sound on its way to the speaker. It falls silent when it is destroyed.
class Voice {
public:
    virtual ~Voice() = default;
    virtual void setVolume(float volume) = 0;
};

// Where every sound of the run goes: shared<SoundOutput>(). Until the app connects the speaker, it only notes what
// it was asked to play, which is how tests listen.
class SoundOutput {
public:
    struct Played {
        QString name;
        float volume = 0;
        bool loop = false;
    };

    void connectSpeaker() { m_hasSpeaker = true; }
    // None until the speaker is connected.
    std::unique_ptr<Voice> start(const SoundClip &clip, float volume, bool loop);
    const QList<Played> &played() const { return m_played; }

private:
    bool m_hasSpeaker = false;
    QList<Played> m_played;
};
