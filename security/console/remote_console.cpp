/*
 * Runs a session of the remote console: explanations, map, control of the robot, then the video.
 * SetupCoroutine leads into StartStreamCoroutine, which waits in ShowVideo while the picture plays
 * and, on a breakdown, explains it or begins again at low quality. m_flow holds that whole chain
 * and m_walk a walk ordered on the map, so the walk can be stopped by itself. OgmSet holds the map
 * once it has arrived, and map mode depends on it.
 */
#include "security/console/remote_console.h"

#include "core/prefs/player_pref_manager.h"
#include "security/service/patrol_dialogs.h"
#include "security/service/patrol_service.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;
using Console = quor_1065_hontai_emergency_SM;
using Controller = quorVideoStreamController;

namespace {

constexpr auto firstVisitKey = "EmergencyMessageOnce", mapModeKey = "EmergencyIsInitialMapMode";
constexpr auto adaptiveQuality = "middle_or_low";
constexpr int backKeyId = 10650101;

} // namespace

void Console::start()
{
    isInUS = UserRegion::GetCurrRegion() == UserRegion::US;
    m_backEntry.emplace(backKeyId, [this] { OnClick_Close(); });
    m_flow = run(SetupCoroutine());
}

Task<> Console::SetupCoroutine()
{
    // The key is saved after both dialogs, so someone who leaves between them sees both again next
    // time.
    if (!PlayerPref_Manager::GetBool(firstVisitKey)) {
        co_await m_explainObj->Ask(Screens::RemoteConsole);
        co_await m_cautionObj->Ask(Screens::RemoteConsole);
        PlayerPref_Manager::SetBool(firstVisitKey, true);
        PlayerPref_Manager::Save();
    }
    {
        const LoadingGuard loading;
        const ApiProc language = co_await readRobotLanguage(), upload = co_await startMap();
        if (language->IsTimeout() && upload && upload->IsTimeout()) { // What follows would hang for minutes more.
            co_await quorAPIController::ProcGeneralErrorDialog(upload);
            co_return;
        }
        // A failed setup falls back to the buttons but leaves the stored choice alone, so the next
        // visit tries the map again. m_lacksMap keeps the message for later.
        if (PlayerPref_Manager::GetBool(mapModeKey, true)) {
            isMapMode = co_await SetupMapCoroutine();
            m_lacksMap = !isMapMode;
        }
    }
    co_await StartStreamCoroutine(false);
}

void Console::OnClick_Close()
{
    m_map->SaveToPlayerPref();
    Util::Utility::GoToScene(Screens::Patrol);
}

void Console::OnClick_Help()
{
    run(m_helpObj->Ask(Screens::RemoteConsole));
}

void Console::OnClick_Behaviour()
{
    run(behaviourMenu->Ask(Screens::RemoteConsole));
}

void Console::suspended(bool inBackground)
{
    // Coming back starts nothing; the stream has to be started again by hand.
    if (!inBackground)
        return;
    m_map->SaveToPlayerPref();
    m_walk.stop();
    picture->HideVideo();
}

// The stream

void Console::OnClick_Start()
{
    // A restart at low quality is awaited inside m_flow too, so a second start can't run beside
    // it.
    if (!m_flow.isRunning())
        m_flow = run(StartStreamCoroutine(false));
}

void Console::OnClick_Stop()
{
    m_walk.stop(); // A robot that is no longer driven doesn't fail to set off.
    Controller::Instance().StopStream();
    picture->HideVideo();
    Controller::Instance().StopPatrolExecute();
}

Task<> Console::StartStreamCoroutine(bool isLow)
{
    Controller &stream = Controller::Instance();
    stream.ClearParam();
    // Asked before control is taken, so a patrolling robot gets no request to give up its patrol.
    if (co_await RequestPatrolling(currentRobot(), true)) {
        co_await PatrolService::ShowPatrollingDialog();
        co_return OnClick_Close();
    }
    if (!co_await stream.StartPatrolExecute())
        co_return;
    const auto hls = co_await stream.StartStream(
        {.type = Controller::FunctionType::EMERGENCY, .quality = isLow ? "low" : adaptiveQuality, .brain = false});
    // Control was taken above, so it is given back when no stream comes.
    if (!hls)
        co_return stream.StopPatrolExecute();
    if (std::exchange(m_lacksMap, false)) // The buttons that it points to work only now.
        run(showError(QUOR_STR_ERR_STREAMING_SEC_MAP));

    using Limits = PlaybackWatchdog::Limits;
    // Breaking the strict limits leads to the offer of low quality, so a stream already at low
    // runs under the default ones.
    const Limits strict{.firstPicture = VIDEO_REALTIME_RETRY, .atLowFrameRate = VIDEO_FRAMERATE_SLOW_TIMEOUT};
    const auto breakdown = co_await picture->ShowVideo(*hls, isLow ? Limits() : strict);
    if (!breakdown)
        co_return;
    if (behaviourMenu->IsOpen())
        behaviourMenu->OnClickNoButton();
    // Slowness is seen here and stops the stream at once; for another breakdown the reason is
    // asked for first.
    if (!breakdown->isTooSlow)
        co_return co_await GetStreamErrorResultCoroutine(breakdown->videoFrameRateAverage);
    OnClick_Stop();
    co_await StreamErrorFpsCoroutine({});
}

Task<> Console::GetStreamErrorResultCoroutine(double frameRate)
{
    Controller &stream = Controller::Instance();
    const auto why = co_await stream.GetStreamErrorResult([this] { OnClick_Stop(); });
    if (!why.showsReason)
        co_return;
    // The offer is made just for a stream at adaptiveQuality. One already at low gets the plain
    // message, so the offer doesn't come round again.
    if (why.stream && why.stream->quality == adaptiveQuality && Controller::IsFpsError(why.stream, frameRate))
        co_await StreamErrorFpsCoroutine(why.stream);
    else
        co_await stream.ShowStreamErrorResult(why.stream, true, false, frameRate);
}

Task<> Console::StreamErrorFpsCoroutine(std::optional<Stream> stream)
{
    if (!co_await Controller::ShowStreamErrorResultFps(stream))
        co_return;
    std::optional<Stream> lastState;
    // Starting anew before the old stream has ended would fail, so otherwise the last state seen
    // is used for the message.
    if (co_await stopForGood(lastState))
        co_await StartStreamCoroutine(true);
    else
        co_await Controller::Instance().ShowStreamErrorResult(lastState, false, false, Controller::noFrameRate);
}

// A new stream can only be had once the old one has really ended.
Task<bool> Console::stopForGood(std::optional<Stream> &lastState)
{
    const LoadingGuard loading;
    const Clock &clock = world().clock();
    const ApiProc stop = co_await Controller::Instance().StopStreamAndWait();
    // A null answer or a 404 counts as ended, and the loop below is then skipped.
    bool hasEnded = !stop || stop->status() == 404;
    // Asks again after each delay until the state is stopped or the time is up. After a stop that
    // failed in another way than 404 nothing is asked, and hasEnded stays false.
    for (const double began = clock.real();
         stop && stop->IsSuccess() && clock.real() - began < WAIT_STOP_STREAM_TIMEOUT_SEC;) {
        lastState = co_await Controller::Instance().GetStream(false);
        hasEnded = lastState && lastState->status == Stream::BODY_STATUS_STOPPED;
        if (hasEnded)
            break;
        co_await seconds(WAIT_STOP_STREAM_DELAY_SEC);
    }
    // Control is given up even if the stream hasn't ended; the result is true just when both have
    // worked.
    const ApiProc release = co_await Controller::Instance().StopPatrolExecuteAndWait();
    const bool isStuck = release && !release->IsSuccess();
    if (isStuck)
        co_await quorAPIController::ProcGeneralErrorDialog(release);
    co_return hasEnded && !isStuck;
}

// The map

Task<> Console::ToggleConsoleCoroutine()
{
    // Going to the map can fail, and then neither the mode nor the stored choice changes. Going
    // back to the buttons needs no setup.
    if (!isMapMode && !co_await SetupMapCoroutine())
        co_return co_await showError(QUOR_STR_ERR_STREAMING_SEC_MAP);
    isMapMode = !isMapMode;
    PlayerPref_Manager::SetBool(mapModeKey, isMapMode);
    PlayerPref_Manager::Save();
}

Task<ApiProc> Console::startMap()
{
    const ApiProc upload = co_await StartMapUploadingCoroutine();
    // The operation is polled just when the upload was accepted.
    if (upload && upload->IsSuccess())
        MapOperationPollingApiProc().Start();
    co_return upload;
}

Task<bool> Console::SetupMapCoroutine()
{
    if (OgmSet)
        co_return true;
    const LoadingGuard loading;
    const ApiProc upload = co_await startMap();
    // An accepted upload isn't enough: the map itself must arrive in OgmSet in time. Otherwise
    // both pollings are stopped, so that none runs on for a map that isn't shown.
    if (upload && upload->IsSuccess() && co_await until([this] { return OgmSet.has_value(); }, MapSubscribeWaitingSec))
        co_return true;
    StopMapUploadingPolling();
    MapOperationPollingApiProc().Stop();
    co_return false;
}

void Console::mapApplied()
{
    // Needs both MapOperation and OgmSet to hold a value by now.
    m_map->SetupOrUpdate(*MapOperation, *OgmSet,
                         {.robotLanguage = RobotLanguage,
                          .type = SecurityMap::EMapType::Emergency,
                          .onTapped = [this](QPointF point) { OnClick_Map(point); }});
    hasNoMap = OgmSet->IsBlankMap();
}

void Console::OnClick_Map(QPointF screenPoint)
{
    // Without a picture the robot isn't being driven, so a tap gives no goal.
    if (!picture->isShowVideo)
        return;
    const QPointF goal = OgmSet->ToCenterPos(m_map->ScreenPointToOgmCoord(screenPoint));
    const auto hasSetOff = [this](const Record::Map &) { return walkState().has_value(); };
    // Kept in m_walk so that OnClick_Stop and suspended can end it. A known spot that can't be a
    // goal brings the wall message, while a tap on the present goal or on unknown ground does
    // nothing.
    if (m_map->CanAddPointedSemantic(goal))
        m_walk = run(sendRobotTo(goal, hasSetOff, QUOR_STR_ERR_STREAMING_SEC_PATROL_POINT));
    else if (!m_map->IsTherePointedSemantic(goal) && !m_map->IsUnknownOgmValueKind(goal))
        run(showError(QUOR_STR_GUD_STREAMING_SEC_MAP_WALL));
}

#include "moc_remote_console.cpp"
