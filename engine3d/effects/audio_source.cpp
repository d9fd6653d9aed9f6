/*
 * Turns scene file names into clips, and lets sounds start only while the component is active and
 * enabled.
 */
#include "engine3d/effects/audio_source.h"

#include <QQmlFile>

void AudioSource::setSound(const QString &nameOrUrl)
{
    const QString file = QQmlFile::urlToLocalFileOrQrc(nameOrUrl);
    // A plain name is no file or qrc address, gives an empty path and is looked up as a resource.
    setClip(file.isEmpty() ? SoundClip::fromResource(nameOrUrl) : SoundClip::fromFile(file));
}

void AudioSource::play()
{
    if (isActive() && isEnabled())
        m_player.play();
}

void AudioSource::playOneShot(const SoundClip &clip)
{
    if (isActive() && isEnabled())
        m_player.playOneShot(clip);
}

void AudioSource::switched(bool on)
{
    if (!on)
        stop();
    else if (m_playOnAwake)
        play();
}

#include "moc_audio_source.cpp"
