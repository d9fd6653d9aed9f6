#pragma once

#include "security/stream/live_picture.h"

// The screen that shows what the robot's camera sees.
class quor_1061_hontai_video_stream_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1061HontaiVideoStreamSM)
    SCENE_REF(LivePicture, picture)
    VIEW_STATE(bool, isConnecting, true)

public:
    Q_INVOKABLE void OnClick_Start();
    Q_INVOKABLE void OnClick_Stop();
    Q_INVOKABLE void OnClick_Close();

protected:
    // It takes over the stream that the photo list has started.
    void start() override { m_flow = run(StartStreamCoroutine()); }
    void suspended(bool inBackground) override;

private:
    Task<> StartStreamCoroutine();
    static Task<> GetStreamErrorResultCoroutine(double frameRate);

    TaskHandle m_flow;
};
