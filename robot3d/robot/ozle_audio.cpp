/*
 * Loads a robot's sound clips into a table by name and plays them through its audio source. The
 * table is filled on awake, before which PlaySE finds nothing.
 */
#include "robot3d/robot/ozle_audio.h"

#include "engine/support/log.h"
#include "engine/support/resources.h"
#include "ui/sound/sound_manager.h"

#include <QJsonArray>

namespace quor_06_play {

OZLESEConfig OZLESEConfig::load(const QString &name)
{
    OZLESEConfig config;
    for (const QJsonValue sound : Resources::readJson(name).value("clips").toArray()) {
        const SoundClip clip = SoundClip::fromResource(sound.toString());
        config.clips.insert(clip.name(), clip);
    }
    return config;
}

void OZLEAudio::PlaySE(const QString &name)
{
    audioSource->setVolume(soundManager::GetVoiceVolume());
    // The exact name goes first: "bark" plays "bark_usual" only if there is no clip called "bark".
    const SoundClip clip = m_config.clips.value(name, m_config.clips.value(name + "_usual"));
    if (!clip)
        return Log::error("AudioClip not found: " + name);
    audioSource->playOneShot(clip);
}

} // namespace quor_06_play

#include "moc_ozle_audio.cpp"
