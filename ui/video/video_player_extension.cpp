/*
 * Turns commands into flags that update() acts on once the player's state allows it. Play() and
 * Stop() leave requests, and the player's signals store a readiness flag, a time or an error code,
 * so that callbacks and reopening happen in update() and not inside a signal. Pausing and seeking
 * by time go straight to the player. Each new path passes through dropPlayer(), which clears what
 * belonged to the old player and returns the music. The looping variant asks for a new play at the
 * end, then runs the same update.
 */
#include "ui/video/video_player_extension.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "ui/sound/sound_manager.h"

namespace {

// One picture into a video of thirty a second.
constexpr qint64 firstPictureMs = 34;

bool hasPassed(std::optional<double> since, double seconds)
{
    constexpr double rounding = 1e-6;
    return since && world().clock().real() - *since >= seconds - rounding;
}

} // namespace

void VideoPlayerExtensionStream::SetVideo(const QString &file_path, bool switch_bgm, bool auto_play)
{
    dropPlayer();
    m_path = file_path;
    m_switchBGM = switch_bgm;
    // Or-ed, so that a Play() from before there was any video still counts when auto_play is
    // false.
    m_reqPlay |= auto_play;
    log("SetVideo");
    m_player = shared<VideoPlayers>().open(QDir::isAbsolutePath(m_path) ? QUrl::fromLocalFile(m_path) : QUrl(m_path));
    listen();
    player = m_player.get();
}

void VideoPlayerExtensionStream::CloseMedia()
{
    if (m_player)
        log("CloseMedia");
    dropPlayer();
    m_path.clear();
    m_reqPlay = m_switchBGM = false;
}

void VideoPlayerExtensionStream::dropPlayer()
{
    // Comes before the reset, since EnableVolume() does nothing without a player and the music
    // would stay off.
    if (m_silencesMusic)
        EnableVolume(false);
    // Cleared before the player is destroyed, so the view isn't left with a dangling pointer.
    player = nullptr;
    m_player.reset();
    m_StalledTime.reset();
    m_unreportedStall.reset();
    m_unreportedError.reset();
    // m_reqPlay is left out on purpose: SetVideo() carries it over to the next player, and
    // CloseMedia() clears it itself.
    m_reqStop = m_toPlay = m_isPrepared = false;
    forgetRewind();
}

void VideoPlayerExtensionStream::listen()
{
    connect(m_player.get(), &VideoPlayer::readyToPlay, this, [this] {
        log("ReadyToPlay");
        m_isPrepared = true;
    });
    connect(m_player.get(), &VideoPlayer::failed, this, [this](int code) {
        log(QString("Error %1").arg(code));
        m_unreportedError = code;
    });
    connect(m_player.get(), &VideoPlayer::stalled, this, [this] {
        log("Stalled");
        // Only a stall before playing starts the clock for watchStall(); one in mid-film is
        // reported with false and waited out.
        if (isStarting())
            m_StalledTime = world().clock().real();
        m_unreportedStall = isStarting();
    });
    connect(m_player.get(), &VideoPlayer::unstalled, this, [this] {
        log("Unstalled");
        m_StalledTime.reset();
    });
    connect(m_player.get(), &VideoPlayer::finishedSeeking, this, [this] {
        log("FinishedSeeking");
        if (std::exchange(m_isRewinding, false))
            m_isRewindedTime = world().clock().real();
    });
}

// Moves the sound between video and music. With the music at 0.5, the video gets 0.5 * 0.6 = 0.3.
// m_silencesMusic lets dropPlayer() know that there is something to undo.
void VideoPlayerExtensionStream::EnableVolume(bool enable)
{
    if (!m_player)
        return;
    log(enable ? "EnableVolume on" : "EnableVolume off");
    m_silencesMusic = enable;
    Util::Utility::SetBGM(!enable);
    m_player->setVolume(enable ? soundManager::GetBgmVolume() * BGM_RATE : 0);
}

void VideoPlayerExtensionStream::giveMusicBack()
{
    if (m_switchBGM)
        EnableVolume(false);
}

void VideoPlayerExtensionStream::Play()
{
    log("Play");
    m_reqStop = false;
    m_reqPlay = true;
    // A paused video goes on from where it is. For a finished one, carryOutPlay() holds the play
    // back until this seek is done.
    if (IsPlaying() || is(State::Finished))
        seekToStart();
}

void VideoPlayerExtensionStream::Pause()
{
    log("Pause");
    if (m_player)
        m_player->pause();
    giveMusicBack();
}

void VideoPlayerExtensionStream::Rewind()
{
    // Must come first, because it clears the rewind marks that seekToStart() sets. carryOutStop()
    // then waits on those marks before it pauses.
    Stop();
    if (m_isPrepared) {
        log("Rewind");
        seekToStart();
    }
}

void VideoPlayerExtensionStream::Stop()
{
    // A player that was told to play, and hasn't said so yet, would otherwise pass for paused and start after all.
    if (m_toPlay)
        m_player->pause();
    m_reqPlay = m_toPlay = false;
    // Before the media is ready, dropping the play request is enough, so no stop is left pending.
    m_reqStop = m_isPrepared;
    // Otherwise watchStall() would reopen the media and play it in spite of the stop.
    m_StalledTime.reset();
    forgetRewind();
    if (m_isPrepared) {
        log("Stop");
        giveMusicBack();
    }
}

void VideoPlayerExtensionStream::SetCurrentTimeMs(qint64 ms)
{
    if (m_player)
        m_player->seek(ms);
}

void VideoPlayerExtensionStream::seekToStart()
{
    // A time left by an earlier rewind would make hasRewindSettled() true while the new seek is
    // still under way.
    forgetRewind();
    m_isRewinding = true;
    m_player->seek(0);
}

void VideoPlayerExtensionStream::forgetRewind()
{
    m_isRewinding = false;
    m_isRewindedTime.reset();
}

bool VideoPlayerExtensionStream::hasRewindSettled() const
{
    return hasPassed(m_isRewindedTime, REWIND_SEC_MIN);
}

void VideoPlayerExtensionStream::update()
{
    reportEvents();
    watchStall();
    // Checked only now, since a callback run by either call above may have closed the media.
    if (!m_player)
        return;
    if (m_reqStop)
        carryOutStop();
    if (isStarting())
        carryOutPlay();
}

// Here and not in the player's own signal, because a callback may well close the player.
void VideoPlayerExtensionStream::reportEvents()
{
    // Emptied before the callback runs, so a stall that the callback causes isn't wiped. The
    // optional itself is tested, because a held false means a stall in mid-film and not the lack
    // of one.
    if (const auto willReopen = std::exchange(m_unreportedStall, {}); willReopen && m_OnEventStalled)
        m_OnEventStalled(*willReopen);
    if (const auto code = std::exchange(m_unreportedError, {}); code && m_OnEventError)
        m_OnEventError(*code);
}

void VideoPlayerExtensionStream::watchStall()
{
    if (!hasPassed(m_StalledTime, RETRY_DURATION_DEFAULT))
        return;
    if (m_OnEventRetry)
        m_OnEventRetry();
    // The callback may have closed the media. Otherwise the reopening clears m_StalledTime, and
    // the half second counts anew from the next early stall.
    if (m_player)
        Retry(true);
}

void VideoPlayerExtensionStream::carryOutStop()
{
    const bool awaitsRewind = m_isRewinding || m_isRewindedTime;
    // True from 35 to 99 ms. After a rewind from 2000 ms the position is outside this window until
    // the seek lands, so the pause waits; without a rewind it comes at once.
    const bool isJustPastStart = firstPictureMs < GetCurrentTimeMs() && GetCurrentTimeMs() < REWIND_MS_MAX;
    if (IsPaused()) {
        m_reqStop = false;
    } else if (!awaitsRewind || hasRewindSettled() || (IsPlaying() && isJustPastStart)) {
        m_player->pause();
        m_reqStop = false;
        forgetRewind();
    }
}

void VideoPlayerExtensionStream::carryOutPlay()
{
    if (IsPlaying()) {
        // Cleared only when the player reports playing, so isStarting() also covers the gap
        // between play() and its effect.
        m_reqPlay = m_toPlay = false;
        if (m_switchBGM && m_player->hasSound())
            EnableVolume(true);
    } else if (m_reqPlay && m_isPrepared && !m_isRewinding) {
        m_player->play();
        m_reqPlay = false;
        m_toPlay = true;
        forgetRewind();
    }
}

// Without the query, which in a stream's address is its key.
void VideoPlayerExtensionStream::log(const QString &what) const
{
    Log::debug(QString("[VideoPlayerExt | %1] %2").arg(m_path.section('?', 0, 0), what));
}

void VideoPlayerExtensionTmp::SetVideo(const QString &file_path, bool auto_play, bool, PLAYER_TYPE type)
{
    if (type == PLAYER_TYPE::DEFAULT)
        SetVideo(file_path, false, auto_play);
    else
        CloseMedia();
}

void VideoPlayerExtensionTmp::PlayVideo()
{
    // Play() on a running video would send it back to the start.
    if (!IsPlayingWithRequest())
        Play();
}

void VideoPlayerExtensionTmp::SetBGM(bool on)
{
    Util::Utility::SetBGM(on);
}

void VideoPlayerExtensionTmp::update()
{
    // IsEnd() turns false with the request, so the seek isn't repeated on each update while the
    // player still says it has finished.
    if (IsEnd())
        Play();
    VideoPlayerExtensionStream::update();
}

#include "moc_video_player_extension.cpp"
