/*
 * Plays the AudioSource beside each component at its own factor times the volume from the
 * settings. The loop and the one-shot keep the seconds still to wait in an optional that update()
 * counts down; an empty one means that nothing is awaited. The tree builds on the one-shots: it
 * starts one, stops the room's music, and brings the music back through the one-shot's end
 * callback or when it is switched off itself.
 */
#include "playroom/decorations/sound_components.h"

#include "engine3d/templates/template_component.h"
#include "engine3d/touch/gesture.h"
#include "robot3d/robot/random_lot_box.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {
namespace {

const TemplateComponent<PlaySeEventHandler> handler("PlaySeEventHandler", {"volumeFactor"});
const TemplateComponent<PlaySoundLoop> loop("PlaySoundLoop",
                                            {"volumeFactor", "startIntervalRangeStart", "startIntervalRangeEnd",
                                             "loopIntervalRangeStart", "loopIntervalRangeEnd"});
const TemplateComponent<PlaySoundOneShot> oneShot("PlaySoundOneShot", {"volumeFactor", "isPlaySoon"});
const TemplateComponent<XmasTree> tree("XmasTree");

// True in the frame in which it runs out.
bool countDown(std::optional<double> &timeLeft)
{
    // Exactly 0 left still counts as running. Below that the timer is emptied, so the end is told
    // once.
    if (!timeLeft || (*timeLeft -= world().clock().delta()) >= 0)
        return false;
    timeLeft.reset();
    return true;
}

} // namespace

double RoomSound::playAt(float volume) const
{
    auto *source = SceneTree::get<AudioSource>(object());
    if (!source)
        return 0;
    source->setVolume(volumeFactor * volume);
    source->play();
    return source->clip().length();
}

void RoomSound::silence() const
{
    if (auto *source = SceneTree::get<AudioSource>(object()))
        source->stop();
}

void PlaySeEventHandler::play_se() const
{
    playAt(soundManager::GetVoiceVolume());
}

void PlaySoundLoop::PlayStop()
{
    silence();
    m_timeLeft.reset();
}

double PlaySoundLoop::GetRandomInterval(double start, double end)
{
    // Equal or reversed bounds give `start`, so the default of 0 and 0 means no pause.
    return start < end ? Chance::range(start, end) : start;
}

void PlaySoundLoop::update()
{
    // The wait covers the sound itself and then the pause: 3 seconds of sound with a pause of 2 to
    // 5 begin again after 5 to 8.
    if (countDown(m_timeLeft))
        m_timeLeft =
            playAt(soundManager::GetSeVolume()) + GetRandomInterval(loopIntervalRangeStart, loopIntervalRangeEnd);
}

void PlaySoundOneShot::PlayStart()
{
    // Without an AudioSource the length is 0, and the callback still comes in a following frame.
    m_timeLeft = playAt(soundManager::GetSeVolume());
}

void PlaySoundOneShot::PlayStop()
{
    silence();
    m_timeLeft.reset();
}

void PlaySoundOneShot::start()
{
    if (isPlaySoon)
        PlayStart();
}

void PlaySoundOneShot::update()
{
    if (countDown(m_timeLeft) && m_playEndCallback)
        m_playEndCallback();
}

void XmasTree::start()
{
    if (const auto *taps = SceneTree::get<TapGesture>(object()))
        connect(taps, &TapGesture::tapped, this, &XmasTree::playAny);
    playAny();
}

void XmasTree::playAny()
{
    // The earlier choice switched the other melodies off, so a search of active ones alone would
    // miss them.
    const auto sounds = SceneTree::all<PlaySoundOneShot>(object(), SceneTree::Inactive::Included);
    const auto chosen = RandomUtility::anyOf(sounds);
    if (!chosen || soundManager::GetSeVolume() <= 0)
        return;

    // Stays null when the music's volume is zero, so that nothing is started later that was not
    // stopped here.
    m_restingMusic = soundManager::GetBgmVolume() > 0 ? Util::Utility::GetSoundManager() : nullptr;
    for (PlaySoundOneShot *sound : sounds) {
        // Stopping empties the timer of a melody cut short by a tap; otherwise its callback would
        // bring the music back during the new one.
        sound->PlayStop();
        SceneObject::setActive(sound, sound == *chosen);
        sound->SetPlayEndCallback([this] { resumeMusic(); });
    }
    (*chosen)->PlayStart();
    if (m_restingMusic)
        m_restingMusic->Stop_BGM();
}

void XmasTree::resumeMusic()
{
    // The pointer is cleared first, so the music is started once for each rest.
    if (const QPointer music = std::exchange(m_restingMusic, nullptr))
        music->Play_BGM(BGM::Play);
}

// The tree can go in the midst of a melody. When the whole room goes, this ends with it: the next screen has its music.
void XmasTree::switched(bool on)
{
    // The wait runs on the music's object because the tree may be gone by the next frame. The
    // music is passed as an argument, which the coroutine keeps; a capture would go with the
    // lambda.
    if (!on && m_restingMusic)
        m_restingMusic->run([](soundManager *music) -> Task<> {
            co_await nextFrame();
            music->Play_BGM(BGM::Play);
        }(std::exchange(m_restingMusic, nullptr)));
}

} // namespace quor_06_play

#include "moc_sound_components.cpp"
