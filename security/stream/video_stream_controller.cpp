#include "security/stream/video_stream_controller.h"

#include "core/region/user_region.h"
#include "security/service/patrol_dialogs.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "server/queue/forbidden.h"
#include "server/queue/http_client.h"
#include "ui/loading/loading_icon.h"
#include "ui/loading/loading_popup.h"

#include <QScopeGuard>

using Controller = quorVideoStreamController;
using Stream = Controller::Stream;
using Security::currentRobot;

namespace {

using enum eStringID;
using Wording = std::array<eStringID, 2>; // By FunctionType.

constexpr Wording CONNECT_FAIL{QUOR_STR_ERR_STREAMING_CONNECT_FAIL, QUOR_STR_ERR_STREAMING_SEC_CONNECT_FAIL};
constexpr Wording SERVER_DESIGN{QUOR_STR_ERR_STREAMING_SERVER_DESIGN, QUOR_STR_ERR_STREAMING_SEC_SERVER_DESIGN};
constexpr Wording STOP_PROCESS{QUOR_STR_ERR_STREAMING_STOP_PROCESS, QUOR_STR_ERR_STREAMING_SEC_STOP_PROCESS};
constexpr Wording NETWORK_DOWN_SLOW{QUOR_STR_ERR_STREAMING_NETWORK_DOWN_SLOW,
                                    QUOR_STR_ERR_STREAMING_SEC_NETWORK_DOWN_SLOW};
constexpr std::pair<const char *, Wording> wordingOfReasons[] = {
    {"timeLimit", {QUOR_STR_GUD_STREAMING_TIME_LIMIT, QUOR_STR_GUD_STREAMING_SEC_TIME_LIMIT}},
    {"thermalHigh", {QUOR_STR_ERR_STREAMING_THERMAL_HIGH, QUOR_STR_ERR_STREAMING_SEC_THERMAL_HIGH}},
    {"batteryLow", {QUOR_STR_ERR_STREAMING_BATTERY_LOW, QUOR_STR_ERR_STREAMING_SEC_BATTERY_LOW}},
    {"attentionOff", {QUOR_STR_ERR_STREAMING_SLEEP, QUOR_STR_ERR_STREAMING_SEC_SLEEP}},
    {"netLTE", {QUOR_STR_ERR_PHOTO_LIST_LTE_CONNECT, QUOR_STR_ERR_PHOTO_LIST_LTE_CONNECT}},
    {"networkDisconnection", {QUOR_STR_ERR_STREAMING_DISCONNECT, QUOR_STR_ERR_STREAMING_SEC_DISCONNECT}},
    {"cameraError", {QUOR_STR_ERR_STREAMING_CAMERA_ERR, QUOR_STR_ERR_STREAMING_SEC_CAMERA_ERR}},
    {"networkSlow", {QUOR_STR_ERR_STREAMING_NETWORK_UP_SLOW, QUOR_STR_ERR_STREAMING_SEC_NETWORK_UP_SLOW}},
    {"networkTimeout", {QUOR_STR_ERR_STREAMING_NETWORK_TIMEOUT, QUOR_STR_ERR_STREAMING_SEC_NETWORK_TIMEOUT}},
};

bool isSlow(double frameRate)
{
    return frameRate >= 0 && frameRate <= Controller::APP_REASON_NETWORK_SLOW_FRAMERATE;
}

bool isUploadSlow(const Stream &stream)
{
    return stream.reason == Stream::BODY_REASON_NETWORK_SLOW || stream.reason == Stream::BODY_REASON_NETWORK_TIMEOUT;
}

bool isUnderWay(const QString &status)
{
    return status == Stream::BODY_STATUS_READY || status == Stream::BODY_STATUS_PLAYING;
}

template <class Answer> bool isAsleep(const Answer &answer)
{
    return answer.status == Stream::BODY_STATUS_STOPPED && answer.reason == Stream::BODY_REASON_ATTENTION_OFF;
}

// These failures get the stream's own texts; all others the general popups.
bool isRefusal(const ApiProc &proc)
{
    return proc->status() == 400 || proc->status() == 500 || Util::APIUtility::IsForbiddenWithoutPatrolling(proc);
}

bool isRefusalOrUnknown(const ApiProc &proc)
{
    return isRefusal(proc) || proc->status() == 404;
}

Wording wordingOf(const Controller::RobotsStreamStatus &status, bool isPlaying, double frameRate)
{
    const Wording general = isPlaying ? SERVER_DESIGN : CONNECT_FAIL;
    if (status.status == Stream::BODY_STATUS_STOPPING)
        return STOP_PROCESS;
    if (status.status != Stream::BODY_STATUS_STOPPED)
        return isSlow(frameRate) ? NETWORK_DOWN_SLOW : general;
    for (const auto &[reason, wording] : wordingOfReasons) {
        if (status.reason == reason)
            return wording;
    }
    return general;
}

void showPopup()
{
    LoadingPopupManager::Instance().Setup(LoadingPopupManager::eType::Loading, true, true);
    LoadingPopupManager::Instance().Show();
}

void hidePopup()
{
    auto *popup = LoadingPopupManager::existing();
    if (popup && popup->IsOpen() && !popup->IsCanceled())
        popup->Hide();
}

} // namespace

void Controller::ClearParam()
{
    resStream.reset();
    resHls.reset();
}

Task<std::optional<Controller::Hls>> Controller::StartStream(Options options)
{
    functionType = options.type;
    showPopup();
    auto interrupted = qScopeGuard([self = QPointer(this)] {
        hidePopup();
        if (self)
            self->StopStream();
    });
    const bool hasStarted = co_await connectStream(options);
    interrupted.dismiss();
    hidePopup();
    if (!hasStarted)
        co_return std::nullopt;
    phone().setKeepAwake(true);
    co_return resHls;
}

Task<bool> Controller::connectStream(Options options)
{
    for (;;) {
        Step step = co_await PostRobotsStream(options);
        if (step == Step::Done && !resHls)
            step = co_await awaitPlaylist(options);
        if (step != Step::Asleep)
            co_return step == Step::Done;
        if (!co_await waitUnlessCancelled([] { return false; }, STREAM_ATTENSION_OFF_RETRY_INTERVAL))
            co_return false;
    }
}

Task<Controller::Step> Controller::PostRobotsStream(Options options)
{
    if (!resStream) {
        m_stream.letGo();
        m_stream = RobotHold::stream(
            quorAPIRequest_PostRobotsStream(currentRobot(), UserRegion::GetCurrRegionForApiParam(), options.duration,
                                            options.quality, options.media, options.brain, options.lte),
            options.duration);
        if (!co_await waitUnlessCancelled([this] { return m_stream.beginning() != nullptr; }))
            co_return Step::Failed;
        const ApiProc proc = m_stream.beginning();
        const auto &popup = LoadingPopupManager::Instance();
        const auto isOver = [this, proc] { return proc->IsDone() || !m_stream.isHeld(); };
        co_await until([&] { return isOver() || popup.IsCanceled(); });
        const bool isCancelled = popup.IsCanceled();
        // The stream can only be stopped once it exists, so the owner waits on, however often she cancels.
        for (; !isOver(); showPopup())
            co_await until([&] { return isOver() || !popup.IsOpen(); });
        if (!co_await m_stream.begun())
            co_return Step::Failed;

        if (!proc->IsSuccess()) {
            hidePopup();
            StopStream();
            if (isRefusal(proc))
                co_await ProcErrorDialog({});
            else
                co_await quorAPIController::ProcGeneralErrorDialog(proc);
            co_return Step::Failed;
        }
        if (isCancelled) {
            StopStream();
            co_return Step::Failed;
        }
        resStream = proc->read<Stream>();
    }

    const Stream stream = resStream.value_or(Stream());
    if (isUnderWay(stream.status))
        co_return Step::Done;
    if (!options.waitsForWakeUp || !isAsleep(stream))
        co_return co_await fail({stream.status, stream.reason});
    resStream.reset();
    co_return Step::Asleep;
}

Task<Controller::Step> Controller::awaitPlaylist(Options options)
{
    const Clock &clock = world().clock();
    for (const double began = clock.real();;) {
        const ApiProc proc = quorAPIController::Instance().Request(quorAPIRequest_GetRobotsStreamHls(currentRobot()));
        if (!co_await waitUnlessCancelled([proc] { return proc->IsDone(); })) {
            proc->Cancel();
            co_return Step::Failed;
        }
        if (isRefusalOrUnknown(proc))
            co_return co_await fail({});
        if (!proc->IsSuccess()) {
            hidePopup();
            StopStream();
            co_await quorAPIController::ProcGeneralErrorDialog(proc);
            co_return Step::Failed;
        }

        if (const auto hls = proc->read<Hls>()) {
            const bool hasAddress = !hls->hlsUrl.isEmpty();
            // The player would open a file of the phone just as well.
            if (isPermittedAddress(QUrl(hls->hlsUrl)) && hls->status == Stream::BODY_STATUS_PLAYING) {
                resHls = hls;
                if (resHls->duration == 0)
                    resHls->duration = options.duration;
                co_return Step::Done;
            }
            if (!hasAddress && hls->status == Stream::BODY_STATUS_STOPPED) {
                if (options.waitsForWakeUp && isAsleep(*hls))
                    co_return Step::Asleep;
                co_return co_await fail({hls->status, hls->reason});
            }
            if (hasAddress || !isUnderWay(hls->status))
                co_return co_await fail({});
        }
        if (clock.real() - began >= STREAM_TO_HLSURL_POLLING_TIME)
            co_return co_await fail({});
        if (!co_await waitUnlessCancelled([] { return false; }, STREAM_TO_HLSURL_POLLING_DELAY))
            co_return Step::Failed;
    }
}

Task<Controller::Step> Controller::fail(RobotsStreamStatus status)
{
    hidePopup();
    StopStream();
    co_await ProcErrorDialog(status);
    co_return Step::Failed;
}

// False when the start is to end; what it has begun is then stopped.
Task<bool> Controller::waitUnlessCancelled(std::function<bool()> condition, std::optional<double> limit)
{
    const auto isOver = [this] { return !m_stream.isHeld() || LoadingPopupManager::Instance().IsCanceled(); };
    co_await until([&] { return isOver() || condition(); }, limit);
    if (!isOver())
        co_return true;
    StopStream();
    co_return false;
}

void Controller::StopStream()
{
    phone().setKeepAwake(false);
    ClearParam();
    m_isHandedOver = false;
    m_stream.letGo();
}

Task<ApiProc> Controller::StopStreamAndWait()
{
    StopStream();
    return m_stream.letGoAndWait();
}

Task<bool> Controller::StartPatrolExecute()
{
    const LoadingGuard loading;
    const ApiProc proc = co_await m_remoteMode.take([cdid = currentRobot()] { return RobotHold::remoteMode(cdid); });
    if (!proc || proc->IsSuccess())
        co_return proc != nullptr;
    StopPatrolExecute();
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return false;
}

void Controller::sceneEnded()
{
    StopPatrolExecute();
    if (!std::exchange(m_isHandedOver, false) && m_stream.isHeld())
        StopStream();
}

void Controller::suspended(bool inBackground)
{
    if (!inBackground)
        return;
    StopPatrolExecute();
    if (m_stream.isHeld())
        StopStream();
}

Task<std::optional<Stream>> Controller::GetStream(bool needLoading)
{
    const quorAPIRequest_GetRobotsStream request(currentRobot());
    const ApiProc proc = co_await (needLoading ? sendWithLoadingIcon(request) : send(request));
    co_return proc->IAPI().GetResponse<Stream>();
}

Task<Controller::ErrorResult> Controller::GetStreamErrorResult(std::function<void()> onceRead)
{
    const LoadingGuard loading;
    const Clock &clock = world().clock();
    for (const double began = clock.real();; co_await seconds(STREAM_TO_GET_STREAM_POLLING_DELAY)) {
        const ApiProc proc = co_await send(quorAPIRequest_GetRobotsStream(currentRobot()));
        const auto stream = proc->read<Stream>();
        const bool isFinal =
            stream && (stream->status == Stream::BODY_STATUS_STOPPED || stream->status == Stream::BODY_STATUS_PLAYING);
        if (!isFinal && proc->IsSuccess() && clock.real() - began < STREAM_TO_GET_STREAM_POLLING_TIME)
            continue;
        onceRead();
        if (proc->IsSuccess() || isRefusalOrUnknown(proc))
            co_return ErrorResult{true, isFinal ? stream : std::nullopt};
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return ErrorResult{false};
    }
}

Task<> Controller::ShowStreamErrorResult(std::optional<Stream> stream, bool isPlaying, bool isSelf, double frameRate)
{
    const Stream known = stream.value_or(Stream());
    return ProcErrorDialog({known.status, known.reason}, isPlaying, isSelf, frameRate);
}

Task<> Controller::ProcErrorDialog(RobotsStreamStatus status, bool isPlaying, bool isSelf, double frameRate)
{
    if (isSelf && status.status == Stream::BODY_STATUS_STOPPED && status.reason == Stream::BODY_REASON_USER_REQUEST)
        co_return;
    co_await Security::showNotice(wordingOf(status, isPlaying, frameRate)[size_t(functionType)]);
}

bool Controller::IsFpsError(const std::optional<Stream> &stream, double frameRate)
{
    if (stream && stream->status == Stream::BODY_STATUS_STOPPED)
        return isUploadSlow(*stream);
    return isSlow(frameRate) && !(stream && stream->status == Stream::BODY_STATUS_STOPPING);
}

Task<bool> Controller::ShowStreamErrorResultFps(std::optional<Stream> stream)
{
    auto *popup = quorAPIPopupManager::Instance().GetErrorPopupCtrl();
    if (!popup)
        co_return false;
    const auto wantsLower = std::make_shared<bool>(false);
    const eStringID title = stream && isUploadSlow(*stream) ? QUOR_STR_ERR_STREAMING_SEC_NETWORK_UP_SLOW
                                                            : QUOR_STR_ERR_STREAMING_SEC_NETWORK_DOWN_SLOW;
    popup->Setup(Security::text(title), {}, true, true, Security::text(QUOR_STR_BTN_STREAMING_SEC_CONNECT_LOW),
                 Security::text(QUOR_STR_BTN_STREAMING_SEC_CONNECT_CANCEL), [=] {
                     *wantsLower = true;
                     popup->Hide();
                 });
    co_await popup->showUntilClosed();
    co_return *wantsLower;
}
