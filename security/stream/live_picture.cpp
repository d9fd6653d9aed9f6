#include "security/stream/live_picture.h"

using Verdict = PlaybackWatchdog::Verdict;

Task<std::optional<LivePicture::Breakdown>> LivePicture::ShowVideo(quorAPIResponse_CommonRobotsStreamHls hls,
                                                                   PlaybackWatchdog::Limits limits)
{
    m_hasPlayerFailed = false;
    videoPlayerExt->SetOnEventError([this](int) { m_hasPlayerFailed = true; });
    videoPlayerExt->SetVideo(hls.hlsUrl, false, true);
    isShowVideo = true;
    senses->readBattery();

    for (PlaybackWatchdog watchdog(*videoPlayerExt, hls, limits); isShowVideo; co_await nextFrame()) {
        if (const Verdict verdict = watchdog.tick(); verdict != Verdict::GoesOn || m_hasPlayerFailed) {
            HideVideo();
            co_return Breakdown{verdict == Verdict::TooSlow, watchdog.videoFrameRateAverage()};
        }
        hasPicture = watchdog.hasPicture();
        isBuffering = watchdog.isBuffering();
        eighthsGone = watchdog.eighthsGone();
        if (hasPicture)
            senses->followBrain();
    }
    co_return std::nullopt;
}

void LivePicture::HideVideo()
{
    senses->stop();
    videoPlayerExt->CloseMedia();
    isShowVideo = false;
    hasPicture = false;
    isBuffering = false;
}

#include "moc_live_picture.cpp"
