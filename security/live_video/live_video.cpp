/*
 * Plays the robot's camera stream and tells why it broke off. Both start and OnClick_Start run
 * StartStreamCoroutine, which gets the stream, hands it to the picture and waits there until it
 * ends. m_flow holds that run, so a second press on start can't overlap it.
 */
#include "security/live_video/live_video.h"

#include "security/stream/video_stream_controller.h"
#include "ui/navigation/transition_manager.h"

using LiveVideo = quor_1061_hontai_video_stream_SM;
using StreamController = quorVideoStreamController;

void LiveVideo::OnClick_Start()
{
    if (m_flow.isRunning())
        return;
    // start() leaves this out, since it takes over a stream that is already under way.
    StreamController::Instance().ClearParam();
    m_flow = run(StartStreamCoroutine());
}

void LiveVideo::OnClick_Stop()
{
    StreamController::Instance().StopStream();
    picture->HideVideo();
}

void LiveVideo::OnClick_Close()
{
    if (picture->isShowVideo)
        OnClick_Stop();
    Util::Utility::GoToScene(Screens::PhotoList);
}

void LiveVideo::suspended(bool inBackground)
{
    if (inBackground)
        picture->HideVideo();
}

Task<> LiveVideo::StartStreamCoroutine()
{
    isConnecting = true;
    const auto hls = co_await StreamController::Instance().StartStream();
    isConnecting = false;
    if (!hls)
        co_return;
    // An empty result means that there is no breakdown to explain.
    if (const auto breakdown = co_await picture->ShowVideo(*hls, {}))
        co_await GetStreamErrorResultCoroutine(breakdown->videoFrameRateAverage);
}

Task<> LiveVideo::GetStreamErrorResultCoroutine(double frameRate)
{
    StreamController &stream = StreamController::Instance();
    const auto why = co_await stream.GetStreamErrorResult([&stream] { stream.StopStream(); });
    if (why.showsReason)
        co_await stream.ShowStreamErrorResult(why.stream, true, false, frameRate);
}

#include "moc_live_video.cpp"
