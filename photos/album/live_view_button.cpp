/*
 * Takes the owner from the album to the live view: the robot and the connection are checked first,
 * then the stream is started, and the scene changes only if both went well.
 */
#include "photos/album/live_view_button.h"

#include "core/state/global_params.h"
#include "owner/robots/robot_firmware_version.h"
#include "security/stream/video_stream_controller.h"
#include "ui/navigation/transition_manager.h"

void LiveViewButton::start()
{
    // For a robot that isn't found, the button keeps its default and stays available.
    if (const auto robot = app().FindRobotInfo(app().cdid()))
        isAvailable = !robot->IsForbiddenHontaiVideoStream();
}

void LiveViewButton::OnClick_VideoStream()
{
    if (!m_going.isRunning())
        m_going = run(GoToVideoStreamCoroutine());
}

Task<> LiveViewButton::GoToVideoStreamCoroutine()
{
    if (!co_await streamCheck->passes(RobotFirmwareVersion::IsVideoStreamingAvailableRobot, Screens::PhotoList))
        co_return;
    quorVideoStreamController &stream = quorVideoStreamController::Instance();
    stream.ClearParam();
    if (!co_await stream.StartStream())
        co_return;
    // Must come before the scene change, so that the next screen can take the running stream over.
    stream.handOverToNextScene();
    Util::Utility::GoToScene(Screens::LiveVideo);
}

#include "moc_live_view_button.cpp"
