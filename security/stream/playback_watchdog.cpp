#include "security/stream/playback_watchdog.h"

#include "engine/scene/world.h"

#include <numeric>

namespace {

constexpr size_t VIDEO_FRAMERATE_COUNT_MAX = 30;
constexpr double VIDEO_FRAMERATE_SLOW_RANGE = 7;
constexpr int VIDEO_BUFFERING_MARGIN = 3;
constexpr double VIDEO_ADJUST_TIME_MARGIN = 1;
constexpr double REAL_TIME_SETUP_ADJUST = 1;

} // namespace

PlaybackWatchdog::PlaybackWatchdog(IVideoPlayerExtension &player, const quorAPIResponse_CommonRobotsStreamHls &hls,
                                   Limits limits)
    : m_player(player),
      m_limits(limits),
      m_duration(double(hls.duration)),
      m_goneBefore(double(hls.current)),
      m_openedAt(world().clock().real())
{}

PlaybackWatchdog::Verdict PlaybackWatchdog::tick()
{
    const double now = world().clock().real();
    if (!realTimeSetup)
        return watchLoading(now);

    videoFrameRateQueue.push_back(m_player.GetCurrentFrameRate());
    if (videoFrameRateQueue.size() > VIDEO_FRAMERATE_COUNT_MAX)
        videoFrameRateQueue.pop_front();
    followPosition(now);
    if (hasBeenSlowTooLong())
        return Verdict::TooSlow;
    if (now - realTimePrev > m_limits.withoutProgress)
        return Verdict::TimedOut;
    return elapsed() >= m_duration + 1 ? Verdict::TimeIsUp : Verdict::GoesOn;
}

PlaybackWatchdog::Verdict PlaybackWatchdog::watchLoading(double now)
{
    const double waited = now - m_openedAt;
    if (m_player.IsPlaying()) {
        realTimeSetup = waited;
        realTimePrev = now;
        videoTimePrev = m_player.GetCurrentTimeMs(); // A live position doesn't begin at 0.
        return Verdict::GoesOn;
    }
    if (m_limits.firstPicture && waited > *m_limits.firstPicture)
        return Verdict::TooSlow;
    return waited > m_limits.withoutProgress ? Verdict::TimedOut : Verdict::GoesOn;
}

// A position that falls back is neither a stall nor progress.
void PlaybackWatchdog::followPosition(double now)
{
    const qint64 position = m_player.GetCurrentTimeMs();
    const qint64 progress = position - std::exchange(videoTimePrev, position);
    if (progress == 0) {
        realTimeBuffering = now - realTimePrev;
        m_isBuffering = m_isBuffering || ++videoBufferingMargin > VIDEO_BUFFERING_MARGIN;
    }
    if (progress <= 0)
        return;

    m_hasPicture = true;
    m_isBuffering = false;
    videoBufferingMargin = 0;
    realTimePrev = now;
    m_playedSeconds += double(progress) / 1000 + realTimeBuffering;
    realTimeBufferingTotal += std::exchange(realTimeBuffering, 0);
    if (realTimeBufferingTotal > VIDEO_ADJUST_TIME_MARGIN) {
        m_player.SetCurrentTimeMs(position + qRound64(std::exchange(realTimeBufferingTotal, 0) * 1000));
        videoTimePrev = m_player.GetCurrentTimeMs(); // The stall is counted already.
    }
}

bool PlaybackWatchdog::hasBeenSlowTooLong()
{
    const bool isSlow = videoFrameRateAverage() < VIDEO_FRAMERATE_SLOW_RANGE;
    videoFrameRateSlowTime = isSlow ? videoFrameRateSlowTime + world().clock().delta() : 0;
    return m_limits.atLowFrameRate && videoFrameRateSlowTime > *m_limits.atLowFrameRate;
}

double PlaybackWatchdog::elapsed() const
{
    return m_playedSeconds + m_goneBefore + realTimeSetup.value_or(0) + REAL_TIME_SETUP_ADJUST;
}

int PlaybackWatchdog::eighthsGone() const
{
    return int(std::clamp(elapsed() / std::max(m_duration, 1.0), 0.0, 1.0) * TIMER_DEVIDE_NUM);
}

double PlaybackWatchdog::videoFrameRateAverage() const
{
    const auto &rates = videoFrameRateQueue;
    return rates.empty() ? -1 : std::accumulate(rates.begin(), rates.end(), 0.0) / double(rates.size());
}
