#pragma once

#include "security/stream/stream_check.h"

// The album's way to the live view. It starts the stream, which that screen takes over.
class LiveViewButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(StreamCheck, streamCheck)
    VIEW_STATE(bool, isAvailable, true)

public:
    Q_INVOKABLE void OnClick_VideoStream();

protected:
    void start() override;

private:
    Task<> GoToVideoStreamCoroutine();

    TaskHandle m_going;
};
