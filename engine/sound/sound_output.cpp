#include "engine/sound/sound_output.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <QSoundEffect>
#include <QUrl>

namespace {

class SpeakerVoice final : public Voice {
public:
    SpeakerVoice(const SoundClip &clip, float volume, bool loop)
    {
        const QString path = clip.path();
        m_effect.setSource(path.startsWith(':') ? QUrl("qrc" + path) : QUrl::fromLocalFile(path));
        m_effect.setLoopCount(loop ? int(QSoundEffect::Infinite) : 1);
        m_effect.setVolume(volume);
        m_effect.play();
    }

    void setVolume(float volume) override { m_effect.setVolume(volume); }

private:
    QSoundEffect m_effect;
};

} // namespace

std::unique_ptr<Voice> SoundOutput::start(const SoundClip &clip, float volume, bool loop)
{
    if (!m_hasSpeaker)
        m_played.append({clip.name(), volume, loop});
    else if (!QMediaDevices::defaultAudioOutput().isNull())
        return std::make_unique<SpeakerVoice>(clip, volume, loop);
    return nullptr;
}
