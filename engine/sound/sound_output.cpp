#include "engine/sound/sound_output.h"

#include "engine/scene/world.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <QSoundEffect>
#include <QUrl>

namespace {

// Owns the sounds that are out, and keeps them quiet while the app is in the background.
class Speaker : public Service<Speaker> {
    void suspended(bool inBackground) override
    {
        for (QSoundEffect *effect : findChildren<QSoundEffect *>())
            effect->setMuted(inBackground);
    }
};

class SpeakerVoice final : public Voice {
public:
    SpeakerVoice(const SoundClip &clip, float volume, bool loop)
    {
        const QString path = clip.path();
        m_effect->setSource(path.startsWith(':') ? QUrl("qrc" + path) : QUrl::fromLocalFile(path));
        m_effect->setLoopCount(loop ? int(QSoundEffect::Infinite) : 1);
        m_effect->setVolume(volume);
        m_effect->play();
    }

    ~SpeakerVoice() override { delete m_effect; }

    void setVolume(float volume) override
    {
        if (m_effect)
            m_effect->setVolume(volume);
    }

private:
    QPointer<QSoundEffect> m_effect = new QSoundEffect(&Speaker::Instance());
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
