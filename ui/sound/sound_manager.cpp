/*
 * Plays one piece of looping music and a few short effects through players that outlive scenes.
 * The players and the loaded clips sit in a single AudioSources service, so soundManager
 * components steer the same sound, while the key of the last music is kept by the component
 * itself. The free functions reach a component through GetSoundManager(), and SE::play() uses
 * them. A fade runs as a task of the service, and starting music or another fade cancels it first.
 */
#include "ui/sound/sound_manager.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/scene/world.h"
#include "engine/sound/sound_player.h"
#include "engine/support/log.h"

namespace {

// In the order of BGM::Key, from 1 on: key 3, Play, is entry 2. A new key needs its path at the
// matching place, and the same goes for SE::Key below.
constexpr std::array BGM_RESOURCE_PATH{
    "Sound/bgm/a-loop_home_main",
    "Sound/bgm/a-loop_home_sub1",
    "Sound/bgm/a-Loop_play",
};
constexpr std::array SE_RESOURCE_PATH{
    "Sound/se/a-OneShot_tap_error",
    "Sound/se/a-OneShot_tap_no",
    "Sound/se/a-OneShot_tap_yes",
    "Sound/se/OZLE_LogoSound",
    "Sound/1071_feed/furufuru/DryFood_01_1_ZakkuZakku_02",
    "Sound/1071_feed/furufuru/DryFood_01_1_ZakkuZakku_03",
    "Sound/1071_feed/furufuru/DryFood_01_3_KaraKara",
};
constexpr int CHANNEL_MAX = 5;
constexpr float DEFAULT_VOLUME = 1;
constexpr double FADE_DURATION = 0.25;

// 0, which is None, and keys past the end are refused, so that key - 1 can serve as an index.
bool isKeyOf(std::span<const char *const> paths, int key)
{
    return key >= 1 && key <= int(paths.size());
}

class AudioSources : public Service<AudioSources> {
public:
    SoundClip clip(const QString &path)
    {
        if (!m_clips.contains(path))
            m_clips.insert(path, SoundClip::fromResource(path));
        return m_clips.value(path);
    }

    Task<> fadeOutMusic()
    {
        // The volume falls to a quarter, not to silence: halfway, at 0.125 seconds, the factor is
        // 0.625. After that the music is cut.
        for (double position = 0; position < 1; position += world().clock().delta() / FADE_DURATION) {
            music.setVolume(soundManager::GetBgmVolume() * std::lerp(1.0f, 0.25f, float(position)));
            co_await nextFrame();
        }
        music.stop();
    }

    SoundPlayer music;
    std::array<SoundPlayer, CHANNEL_MAX> effects;

private:
    QHash<QString, SoundClip> m_clips;
};

AudioSources &sources()
{
    return AudioSources::Instance();
}

} // namespace

void SE::play(int key) const
{
    // Play_SE() would log 0 as an unknown key.
    if (key != None)
        Util::Utility::Play_SE(key);
}

void soundManager::start()
{
    // Without a start key, the music of the last scene goes on and nothing is logged.
    if (isKeyOf(BGM_RESOURCE_PATH, StartBGM))
        Play_BGM(StartBGM);
}

void soundManager::Play_BGM(int bgm_key)
{
    // This comes first, or a fade under way would stop the music about to start. The volume is
    // restored as well, since the fade has lowered it.
    sources().stopTasks();
    ResetBgmVolumeTemporary();
    if (!isKeyOf(BGM_RESOURCE_PATH, bgm_key)) {
        Log::error("指定したBGMのキーが存在しない : " + QString::number(bgm_key));
        return;
    }
    PlayedBGMKey = bgm_key;
    SoundPlayer &music = sources().music;
    const SoundClip clip = sources().clip(BGM_RESOURCE_PATH[bgm_key - 1]);
    if (music.isPlaying() && music.clip() == clip)
        return;
    music.stop();
    music.setClip(clip);
    music.setLoop(true);
    music.play();
}

void soundManager::Stop_BGM()
{
    sources().music.stop();
}

void soundManager::FadeOut_BGM()
{
    sources().stopTasks();
    sources().run(sources().fadeOutMusic());
}

bool soundManager::IsPlayingBgm() const
{
    return sources().music.isPlaying();
}

void soundManager::Play_SE(int se_key)
{
    if (!isKeyOf(SE_RESOURCE_PATH, se_key)) {
        Log::error("指定したSEのキーが存在しない : " + QString::number(se_key));
        return;
    }
    // The first idle channel takes the effect, at the volume stored at this moment; effects
    // already sounding keep theirs.
    for (SoundPlayer &channel : sources().effects) {
        if (channel.isPlaying())
            continue;
        channel.setClip(sources().clip(SE_RESOURCE_PATH[se_key - 1]));
        channel.setVolume(GetSeVolume());
        channel.play();
        return;
    }
}

void soundManager::Stop_SE()
{
    for (SoundPlayer &channel : sources().effects)
        channel.stop();
}

int soundManager::GetPlayingSeNum() const
{
    return int(std::count_if(sources().effects.begin(), sources().effects.end(), std::mem_fn(&SoundPlayer::isPlaying)));
}

float soundManager::GetBgmVolume()
{
    return PlayerPref_Manager::GetFloat("BgmVolume", DEFAULT_VOLUME);
}

void soundManager::SetBgmVolume(float volume)
{
    // Stored and heard at once, whereas a new volume for effects counts from the next one played.
    PlayerPref_Manager::SetFloat("BgmVolume", volume);
    SetBgmVolumeTemporary(volume);
}

float soundManager::GetSeVolume()
{
    return PlayerPref_Manager::GetFloat("SeVolume", DEFAULT_VOLUME);
}

void soundManager::SetSeVolume(float volume)
{
    PlayerPref_Manager::SetFloat("SeVolume", volume);
}

float soundManager::GetVoiceVolume()
{
    return PlayerPref_Manager::GetFloat("VoiceVolume", DEFAULT_VOLUME);
}

void soundManager::SetVoiceVolume(float volume)
{
    PlayerPref_Manager::SetFloat("VoiceVolume", volume);
}

void soundManager::SetBgmVolumeTemporary(float volume)
{
    sources().music.setVolume(volume);
}

float soundManager::GetBgmVolumeTemporary()
{
    return sources().music.volume();
}

void AudioListenerManager::start()
{
    if (attachParent)
        SceneTree::reparent(object(), attachParent);
}

namespace Util::Utility {

soundManager *GetSoundManager()
{
    auto *manager = world().find<soundManager>("SoundManager");
    return manager ? manager : world().add<soundManager>(world().newObject("SoundManager"));
}

void SetBGM(bool on, float offVolume)
{
    // Off changes only the volume, so the music runs on. Nothing is stored, which lets on bring
    // back the stored volume.
    soundManager::SetBgmVolumeTemporary(on ? soundManager::GetBgmVolume() : offVolume);
}

void Play_SE(int se_key)
{
    GetSoundManager()->Play_SE(se_key);
}

void Stop_SE()
{
    GetSoundManager()->Stop_SE();
}

int GetPlayingSeNum()
{
    return GetSoundManager()->GetPlayingSeNum();
}

} // namespace Util::Utility

#include "moc_sound_manager.cpp"
