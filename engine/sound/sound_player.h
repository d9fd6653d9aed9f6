#pragma once

#include "engine/sound/sound_output.h"

#include <vector>

// Plays one clip, once or looping, and any number of one-shots over it. Whether it plays is told by the app's clock,
// so it behaves the same with and without a sound device. Its sounds end with it.
class SoundPlayer {
public:
    SoundClip clip() const { return m_clip; }
    void setClip(const SoundClip &clip) { m_clip = clip; }
    bool loop() const { return m_loop; }
    void setLoop(bool loop) { m_loop = loop; }
    float volume() const { return m_volume; }
    void setVolume(float volume);
    void setMuted(bool muted);

    // Starts the clip from its beginning; one-shots go on. Without a clip, nothing is heard.
    void play();
    void playOneShot(const SoundClip &clip);
    void stop() { m_sounds.clear(); }
    bool isPlaying() const;

private:
    struct Sound {
        std::unique_ptr<Voice> voice;
        double endsAt = 0;
        bool isOneShot = false;
    };

    void start(const SoundClip &clip, bool loop, bool isOneShot);
    void applyVolume();
    float heardVolume() const { return m_muted ? 0 : m_volume; }

    SoundClip m_clip;
    float m_volume = 1;
    bool m_loop = false;
    bool m_muted = false;
    std::vector<Sound> m_sounds;
};
