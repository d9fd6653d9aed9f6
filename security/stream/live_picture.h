#pragma once

#include "security/stream/playback_watchdog.h"
#include "security/stream/robot_senses.h"

// Plays a stream that has been started, under a watchdog, and keeps the robot's senses up to date meanwhile.
class LivePicture : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(VideoPlayerExtensionStream, videoPlayerExt)
    SCENE_REF(RobotSenses, senses)
    // From the opening of the stream's address; the first picture comes later.
    VIEW_STATE(bool, isShowVideo, false)
    VIEW_STATE(bool, hasPicture, false)
    VIEW_STATE(bool, isBuffering, false)
    VIEW_STATE(int, eighthsGone, 0)

public:
    struct Breakdown {
        bool isTooSlow; // Otherwise the server may know why.
        double videoFrameRateAverage;
    };

    // Ends when the video is hidden again: with nothing when HideVideo() did that. The stream itself runs on.
    Task<std::optional<Breakdown>> ShowVideo(quorAPIResponse_CommonRobotsStreamHls hls,
                                             PlaybackWatchdog::Limits limits);
    void HideVideo();

private:
    bool m_hasPlayerFailed = false;
};
