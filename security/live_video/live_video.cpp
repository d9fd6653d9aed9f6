#include "security/live_video/live_video.h"

#include "security/stream/video_stream_controller.h"
#include "ui/navigation/transition_manager.h"

using LiveVideo = quor_1061_hontai_video_stream_SM;
using StreamController = quorVideoStreamController;

void LiveVideo::OnClick_Start()
{
    if (m_flow.isRunning())
        return;
    StreamController::Instance().ClearParam();
    m_flow = run(StartStreamCoroutine());
}

void LiveVideo::OnClick_Stop()
{
    StreamController::Instance().StopStream();
    HideVideo();
}

void LiveVideo::OnClick_Close()
{
    if (isShowVideo)
        OnClick_Stop();
    Util::Utility::GoToScene(Screens::PhotoList);
}

void LiveVideo::suspended(bool inBackground)
{
    if (!inBackground)
        return;
    StreamController::Instance().StopStreamForAppPause();
    HideVideo();
}

Task<> LiveVideo::StartStreamCoroutine()
{
    const auto hls = co_await StreamController::Instance().StartStream();
    if (!hls)
        co_return;
    videoPlayerExt->SetOnEventError([this](int) { m_flow = run(GetStreamErrorResultCoroutine()); });
    videoPlayerExt->SetVideo(hls->hlsUrl, false, true);
    m_watchdog.emplace(*videoPlayerExt, *hls, PlaybackWatchdog::Limits());
    isShowVideo = true;
    senses->readBattery();
}

void LiveVideo::HideVideo()
{
    m_watchdog.reset();
    senses->stop();
    videoPlayerExt->CloseMedia();
    isShowVideo = false;
    hasPicture = false;
    isBuffering = false;
}

void LiveVideo::update()
{
    if (!m_watchdog)
        return;
    if (m_watchdog->tick() != PlaybackWatchdog::Verdict::GoesOn) {
        m_flow = run(GetStreamErrorResultCoroutine());
        return;
    }
    hasPicture = m_watchdog->hasPicture();
    isBuffering = m_watchdog->isBuffering();
    eighthsGone = m_watchdog->eighthsGone();
    if (hasPicture)
        senses->followBrain();
}

Task<> LiveVideo::GetStreamErrorResultCoroutine()
{
    StreamController &stream = StreamController::Instance();
    const double frameRate = m_watchdog ? m_watchdog->videoFrameRateAverage() : StreamController::noFrameRate;
    HideVideo();
    const auto why = co_await stream.GetStreamErrorResult([&stream] { stream.StopStream(); });
    if (why.showsReason)
        co_await stream.ShowStreamErrorResult(why.stream, true, false, frameRate);
}

#include "moc_live_video.cpp"
