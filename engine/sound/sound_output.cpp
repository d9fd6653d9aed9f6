#include "engine/sound/sound_output.h"

#include "engine/scene/world.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <QSoundEffect>
#include <QThread>
#include <QUrl>

namespace {

// Owns the sounds that are out, and keeps them quiet while the app is in the background. They play in a thread of their
// own: the making of a screen would interrupt the music, and hold up the sound of the tap that led there.
class Speaker : public Service<Speaker> {
public:
    Speaker()
    {
        m_effects->moveToThread(&m_thread);
        connect(&m_thread, &QThread::finished, m_effects, &QObject::deleteLater);
        m_thread.start();
    }

    ~Speaker() override
    {
        m_thread.quit();
        m_thread.wait();
    }

    QObject *effects() const { return m_effects; }

private:
    void suspended(bool inBackground) override
    {
        QMetaObject::invokeMethod(m_effects, [effects = m_effects, inBackground] {
            for (QSoundEffect *effect : effects->findChildren<QSoundEffect *>())
                effect->setMuted(inBackground);
        });
    }

    QThread m_thread;
    QObject *m_effects = new QObject;
};

class SpeakerVoice final : public Voice {
public:
    SpeakerVoice(const SoundClip &clip, float volume, bool loop)
    {
        const QString path = clip.path();
        const QUrl source = path.startsWith(':') ? QUrl("qrc" + path) : QUrl::fromLocalFile(path);
        inItsThread([=, effects = m_effects.data(), effect = m_effect] {
            // Asked here, as the sound server may be slow. Without it the effect would take the first device.
            const QAudioDevice speaker = QMediaDevices::defaultAudioOutput();
            if (speaker.isNull())
                return;
            *effect = new QSoundEffect(speaker, effects);
            (*effect)->setSource(source);
            (*effect)->setLoopCount(loop ? int(QSoundEffect::Infinite) : 1);
            (*effect)->setVolume(volume);
            (*effect)->play();
        });
    }

    ~SpeakerVoice() override
    {
        inItsThread([effect = m_effect] { delete *effect; });
    }

    void setVolume(float volume) override
    {
        inItsThread([effect = m_effect, volume] {
            if (*effect)
                (*effect)->setVolume(volume);
        });
    }

private:
    // In order, and no more once the speaker has gone.
    void inItsThread(const auto &action)
    {
        if (m_effects)
            QMetaObject::invokeMethod(m_effects, action);
    }

    QPointer<QObject> m_effects = Speaker::Instance().effects();
    std::shared_ptr<QSoundEffect *> m_effect = std::make_shared<QSoundEffect *>();
};

} // namespace

std::unique_ptr<Voice> SoundOutput::start(const SoundClip &clip, float volume, bool loop)
{
    if (m_hasSpeaker)
        return std::make_unique<SpeakerVoice>(clip, volume, loop);
    m_played.append({clip.name(), volume, loop});
    return nullptr;
}
