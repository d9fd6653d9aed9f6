#pragma once

#include "security/stream/playback_watchdog.h"
#include "security/stream/robot_senses.h"

// The screen that shows what the robot's camera sees.
class quor_1061_hontai_video_stream_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1061HontaiVideoStreamSM)
    SCENE_REF(VideoPlayerExtensionStream, videoPlayerExt)
    SCENE_REF(RobotSenses, senses)
    VIEW_STATE(bool, isShowVideo, false)
    VIEW_STATE(bool, hasPicture, false)
    VIEW_STATE(bool, isBuffering, false)
    VIEW_STATE(int, eighthsGone, 0)

public:
    Q_INVOKABLE void OnClick_Start();
    Q_INVOKABLE void OnClick_Stop();
    Q_INVOKABLE void OnClick_Close();

protected:
    // It takes over the stream that the photo list has started.
    void start() override { m_flow = run(StartStreamCoroutine()); }
    void update() override;
    void suspended(bool inBackground) override;

private:
    Task<> StartStreamCoroutine();
    void HideVideo();
    Task<> GetStreamErrorResultCoroutine();

    std::optional<PlaybackWatchdog> m_watchdog;
    TaskHandle m_flow;
};
