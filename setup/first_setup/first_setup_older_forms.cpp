/*
 * Offers set-up steps as separate calls: asking for the name in a popup, three reads and the
 * messages that complete or cancel the set-up. The reads return nothing, so a caller has to fetch
 * their results from the processor afterwards.
 */
#include "server/device/device_messages.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "setup/common/setup_steps.h"
#include "setup/first_setup/first_setup_screen.h"
#include "ui/loading/loading_icon.h"

// What an earlier layout of the pages used: the name in a popup, and requests whose answers stay in the processor.

using Screen = quor_55_hontai_firsttimereg_SM;
using UserSetup = quorAPIRequest_DevicesMessageUserSetup;

namespace {

// The guard lives in the coroutine, so the loading icon stays until the call has ended.
Task<> process(quorProcessor::eRESTAPI_Method method, quorProcessor::Arg_Parameters arguments)
{
    const LoadingGuard loading;
    co_await quorProcessor::GetInstance().call(method, arguments);
}

} // namespace

Task<> Screen::askInPopup(bool withName)
{
    nameForm->asksForName = withName;
    // Fills the form from the naming page, so the popup opens with what was entered so far.
    nameForm->fill({naming->cognitiveLanguage, naming->displayName, naming->namePronunciation});
    // A cancelled popup leaves the naming page's values as they were.
    if (!co_await nameForm->GetSimplePopup_Manager()->Ask(Screens::FirstSetupName))
        co_return;
    naming->displayName = nameForm->entered().name;
    naming->namePronunciation = nameForm->entered().pronunciation;
}

Task<> Screen::GetRobotsList()
{
    return process(quorProcessor::get_users_robots, {.cuid = app().cuid()});
}

Task<> Screen::GetSystemStatus()
{
    return process(quorProcessor::get_robots_systemStatus, {.cdid = cdid});
}

Task<> Screen::GetSystemSetting()
{
    return process(quorProcessor::get_robots_systemSetting, {.cdid = cdid});
}

Task<> Screen::SendCompleteSetUp()
{
    const LoadingGuard loading;
    co_await Setup::sendMessage(cdid, "/zr/system/setting/usersetup", R"({"status":"complete"})");
}

Task<> Screen::SendCancelSetUp()
{
    co_await sendWithLoadingIcon(UserSetup(cdid, UserSetup::CANCEL));
}

// Returns at once and shows no loading icon, for callers that can't wait, unlike
// SendCancelSetUp().
ApiProc Screen::SendCancelSetUpNoWait()
{
    return quorAPIController::Instance().Request(UserSetup(cdid, UserSetup::CANCEL));
}
