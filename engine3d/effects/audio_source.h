#pragma once

#include "engine/scene/component.h"
#include "engine/sound/sound_player.h"

// A sound player on an object. It falls silent when the object is switched off or goes, and takes no sounds while off.
class AudioSource : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString sound WRITE setSound READ sound)
    Q_PROPERTY(bool loop READ loop WRITE setLoop)
    Q_PROPERTY(float volume READ volume WRITE setVolume)
    Q_PROPERTY(bool playOnAwake MEMBER m_playOnAwake)
public:
    using Component::Component;

    // The clip as a scene file names it: one of the app's sounds, or the address of a WAV file.
    QString sound() const { return m_player.clip().name(); }
    void setSound(const QString &nameOrUrl);
    SoundClip clip() const { return m_player.clip(); }
    void setClip(const SoundClip &clip) { m_player.setClip(clip); }
    bool loop() const { return m_player.loop(); }
    void setLoop(bool loop) { m_player.setLoop(loop); }
    float volume() const { return m_player.volume(); }
    void setVolume(float volume) { m_player.setVolume(volume); }
    void setMuted(bool muted) { m_player.setMuted(muted); }

    Q_INVOKABLE void play();
    void playOneShot(const SoundClip &clip);
    Q_INVOKABLE void stop() { m_player.stop(); }
    bool isPlaying() const { return m_player.isPlaying(); }

protected:
    void switched(bool on) override;

private:
    SoundPlayer m_player;
    bool m_playOnAwake = false;
};
