#pragma once

#include "engine3d/effects/audio_source.h"
#include "ui/sound/sound_manager.h"

// Sounds of the things in a room. Each stands beside the AudioSource that it plays, and is silent without one.
namespace quor_06_play {

class RoomSound : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_FIELD(float, volumeFactor, 1)

protected:
    // Gives the sound's length.
    double playAt(float volume) const;
    void silence() const;
};

// For the events of an animation.
class PlaySeEventHandler : public quor_06_play::RoomSound {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void play_se() const;
};

// Again and again, with pauses of chance length.
class PlaySoundLoop : public quor_06_play::RoomSound {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(double, startIntervalRangeStart, 0)
    SCENE_FIELD(double, startIntervalRangeEnd, 0)
    SCENE_FIELD(double, loopIntervalRangeStart, 0)
    SCENE_FIELD(double, loopIntervalRangeEnd, 0)

public:
    void PlayStart() { m_timeLeft = GetRandomInterval(startIntervalRangeStart, startIntervalRangeEnd); }
    void PlayStop();
    static double GetRandomInterval(double start, double end);

protected:
    void awake() override { PlayStart(); }
    void update() override;

private:
    std::optional<double> m_timeLeft;
};

class PlaySoundOneShot : public quor_06_play::RoomSound {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(bool, isPlaySoon, false)

public:
    void PlayStart();
    // Without the callback.
    void PlayStop();
    void SetPlayEndCallback(std::function<void()> callback) { m_playEndCallback = std::move(callback); }

protected:
    void start() override;
    void update() override;

private:
    std::optional<double> m_timeLeft;
    std::function<void()> m_playEndCallback;
};

// Plays one of the melodies in its object when it comes and when it is tapped, and the room's music rests meanwhile.
class XmasTree : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
    void switched(bool on) override;

private:
    void playAny();
    void resumeMusic();

    QPointer<soundManager> m_restingMusic;
};

} // namespace quor_06_play
