#pragma once

#include "engine/scene/component.h"

// The keys of the effects, for logic and scenes alike.
class SE : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    enum Key { None, Error, No, Yes, Logo, DryFoodShake1, DryFoodShake2, DryFoodRattle };
    Q_ENUM(Key)

    // For scenes. None is silence.
    Q_INVOKABLE void play(int key) const;
};

// The keys of the music.
namespace BGM {
Q_NAMESPACE
QML_ELEMENT
enum Key { None, HomeMain, HomeSub, Play };
Q_ENUM_NS(Key)
} // namespace BGM

// A scene's access to the music and the effects. These belong to the app, and play on when the scene changes.
class soundManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(SoundManager)
    Q_PROPERTY(int startBGM MEMBER StartBGM)

public:
    // Music that is playing already goes on.
    void Play_BGM(int bgm_key);
    void Replay_BGM() { Play_BGM(PlayedBGMKey); }
    void Stop_BGM();
    void FadeOut_BGM();
    bool IsPlayingBgm() const;

    // Five effects can sound together; a sixth is dropped.
    Q_INVOKABLE void Play_SE(int se_key);
    void Stop_SE();
    int GetPlayingSeNum() const;

    // From 0 to 1, kept in the settings.
    static float GetBgmVolume();
    static void SetBgmVolume(float volume);
    static float GetSeVolume();
    static void SetSeVolume(float volume);
    static float GetVoiceVolume();
    static void SetVoiceVolume(float volume);
    // Until it is reset or music is started.
    static void SetBgmVolumeTemporary(float volume);
    static float GetBgmVolumeTemporary();
    static void ResetBgmVolumeTemporary() { SetBgmVolumeTemporary(GetBgmVolume()); }

    int StartBGM = BGM::None;
    int PlayedBGMKey = BGM::None;

protected:
    void start() override;
};

// Lets the listener's object follow another, such as a camera.
class AudioListenerManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QObject, attachParent)

protected:
    void start() override;
};

namespace Util::Utility {

// Never none: a scene without one is given one.
soundManager *GetSoundManager();
void SetBGM(bool on, float offVolume = 0);
void Play_SE(int se_key);
void Stop_SE();
int GetPlayingSeNum();

} // namespace Util::Utility
