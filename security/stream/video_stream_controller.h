#pragma once

#include "core/texts/string_id.h"
#include "engine/scene/world.h"
#include "owner/robots/robot_hold.h"

// The live stream of the current robot's camera, as far as the video server is concerned. Playing it is the screen's.
//
//     auto &stream = quorVideoStreamController::Instance();
//     stream.ClearParam();
//     if (const auto hls = co_await stream.StartStream()) ... hls->hlsUrl ...
//
// The stream and the robot's remote mode belong to the scene that started them. They are stopped when that ends, and
// when the app goes to the background.
class quorVideoStreamController : public Service<quorVideoStreamController> {
public:
    using Stream = quorAPIResponse_CommonRobotsStream;
    using Hls = quorAPIResponse_CommonRobotsStreamHls;

    // Chooses the wording of the dialogs.
    enum class FunctionType { STREAMING, EMERGENCY };

    // As they stand, those of the plain live view.
    struct Options {
        FunctionType type = FunctionType::STREAMING;
        int duration = 600;
        QString quality = "middle";
        QString media = "video";
        bool brain = true;
        bool lte = true;
        bool waitsForWakeUp = false;
    };
    struct RobotsStreamStatus {
        QString status, reason;
    };
    struct ErrorResult {
        bool showsReason = false; // False when an error popup has been shown already.
        std::optional<Stream> stream;
    };

    static constexpr double STREAM_ATTENSION_OFF_RETRY_INTERVAL = 5;
    static constexpr double STREAM_TO_HLSURL_POLLING_TIME = 15;
    static constexpr double STREAM_TO_HLSURL_POLLING_DELAY = 3;
    static constexpr double STREAM_TO_GET_STREAM_POLLING_TIME = 10;
    static constexpr double STREAM_TO_GET_STREAM_POLLING_DELAY = 2;
    static constexpr double APP_REASON_NETWORK_SLOW_FRAMERATE = 7;
    static constexpr double noFrameRate = -1;

    // Without this, a start takes over the stream that runs already.
    void ClearParam();
    // Behind a loading popup that can be cancelled. Nothing after a cancel, or once the error's dialog has closed.
    Task<std::optional<Hls>> StartStream(Options options);
    Task<std::optional<Hls>> StartStream() { return StartStream(Options()); }
    // A start that is still under way ends without a word.
    void StopStream();
    // The same, and gives the server's answer. None when there was nothing to stop.
    Task<ApiProc> StopStreamAndWait();
    // The stream outlives this scene, and then belongs to the next.
    void handOverToNextScene() { m_isHandedOver = true; }

    // The robot's remote mode. The start shows the loading icon, and the popup of its failure.
    Task<bool> StartPatrolExecute();
    void StopPatrolExecute() { m_remoteMode.letGo(); }
    Task<ApiProc> StopPatrolExecuteAndWait() { return m_remoteMode.letGoAndWait(); }

    // Whatever could be read from the answer, even of a failed request.
    Task<std::optional<Stream>> GetStream(bool needLoading);
    // Asks why the stream has ended. `onceRead` is where to stop it: any sooner would hide the reason, and any later
    // would leave the robot filming under an error popup.
    Task<ErrorResult> GetStreamErrorResult(std::function<void()> onceRead = [] {});
    // `isSelf`: the owner stopped it here, which needs no explanation.
    Task<> ShowStreamErrorResult(std::optional<Stream> stream, bool isPlaying, bool isSelf, double frameRate);
    Task<> ProcErrorDialog(RobotsStreamStatus status, bool isPlaying = false, bool isSelf = false,
                           double frameRate = noFrameRate);
    static bool IsFpsError(const std::optional<Stream> &stream, double frameRate);
    // Whether the owner wants a lower quality.
    static Task<bool> ShowStreamErrorResultFps(std::optional<Stream> stream);

protected:
    void sceneEnded() override;
    void suspended(bool inBackground) override;

private:
    enum class Step { Done, Asleep, Failed };

    Task<bool> connectStream(Options options);
    Task<Step> PostRobotsStream(Options options);
    Task<Step> awaitPlaylist(Options options);
    Task<Step> fail(RobotsStreamStatus status);
    Task<bool> waitUnlessCancelled(std::function<bool()> condition, std::optional<double> limit = {});

    std::optional<Stream> resStream;
    std::optional<Hls> resHls;
    FunctionType functionType = FunctionType::STREAMING;

    RobotHold m_stream, m_remoteMode;
    bool m_isHandedOver = false;
};
