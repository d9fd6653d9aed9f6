/*
 * Keeps a list of sounds, each with the app time at which it ends, and asks the shared output for
 * a voice per sound. Whether something plays is read from those times alone, as the voice is null
 * while no speaker is connected. Dropping an entry destroys its voice and so silences it.
 */
#include "engine/sound/sound_player.h"

#include "engine/scene/world.h"

#include <algorithm>
#include <limits>

namespace {
// The speaker starts a sound a little late; its voice is kept that much longer so that the tail isn't cut.
constexpr double speakerDelay = 0.5;
} // namespace

void SoundPlayer::setVolume(float volume)
{
    m_volume = std::clamp(volume, 0.0f, 1.0f);
    applyVolume();
}

void SoundPlayer::setMuted(bool muted)
{
    m_muted = muted;
    applyVolume();
}

void SoundPlayer::play()
{
    // The clip's earlier run ends here even if there is no clip to start now.
    std::erase_if(m_sounds, [](const Sound &sound) { return !sound.isOneShot; });
    start(m_clip, m_loop, false);
}

void SoundPlayer::playOneShot(const SoundClip &clip)
{
    start(clip, false, true);
}

bool SoundPlayer::isPlaying() const
{
    const double now = world().clock().now();
    return std::any_of(m_sounds.begin(), m_sounds.end(), [now](const Sound &sound) { return now < sound.endsAt; });
}

void SoundPlayer::start(const SoundClip &clip, bool loop, bool isOneShot)
{
    if (!clip)
        return;
    const double now = world().clock().now();
    // Ended sounds are cleared only when another starts. A loop ends at infinity, so it stays
    // until play() or stop() removes it.
    std::erase_if(m_sounds, [now](const Sound &sound) { return sound.endsAt + speakerDelay < now; });
    const double endsAt = loop ? std::numeric_limits<double>::infinity() : now + clip.length();
    m_sounds.push_back({shared<SoundOutput>().start(clip, heardVolume(), loop), endsAt, isOneShot});
}

void SoundPlayer::applyVolume()
{
    for (const Sound &sound : m_sounds) {
        if (sound.voice)
            sound.voice->setVolume(heardVolume());
    }
}
