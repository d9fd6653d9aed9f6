#pragma once

#include "server/rest/stream_requests.h"
#include "ui/video/video_player_extension.h"

#include <deque>

// Watches one run of a live stream, frame by frame: it notices stalls, catches up after them, and says when to give up.
class PlaybackWatchdog {
public:
    enum class Verdict { GoesOn, TooSlow, TimedOut, TimeIsUp };
    // In seconds. The last two are for a stream that could be had in a lower quality.
    struct Limits {
        double withoutProgress = 30;
        std::optional<double> firstPicture = {};
        std::optional<double> atLowFrameRate = {};
    };

    static constexpr int TIMER_DEVIDE_NUM = 8;

    // The player has just been given the stream's address.
    PlaybackWatchdog(IVideoPlayerExtension &player, const quorAPIResponse_CommonRobotsStreamHls &hls, Limits limits);

    Verdict tick();

    bool hasPicture() const { return m_hasPicture; }
    bool isBuffering() const { return m_isBuffering; }
    // Of the stream's time, from 0 to TIMER_DEVIDE_NUM.
    int eighthsGone() const;
    // Over the last thirty frames; -1 before the first.
    double videoFrameRateAverage() const;

private:
    Verdict watchLoading(double now);
    void followPosition(double now);
    bool hasBeenSlowTooLong();
    double elapsed() const;

    IVideoPlayerExtension &m_player;
    Limits m_limits;
    double m_duration, m_goneBefore;
    double m_openedAt;
    std::optional<double> realTimeSetup; // From the opening until it played.
    double realTimePrev = 0;             // Of the last progress.
    double realTimeBuffering = 0, realTimeBufferingTotal = 0;
    double m_playedSeconds = 0; // Stalls included.
    qint64 videoTimePrev = 0;
    int videoBufferingMargin = 0;
    std::deque<float> videoFrameRateQueue;
    double videoFrameRateSlowTime = 0;
    bool m_hasPicture = false, m_isBuffering = true;
};
