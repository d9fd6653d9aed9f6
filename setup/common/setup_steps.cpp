/*
 * Gathers the popups, messages and reads that several set-up screens need. The functions keep no
 * state of their own and pass the work on to app-wide managers. Some wait for the outcome, while
 * others hand back a running request, so a caller has to choose whether to wait.
 */
#include "setup/common/setup_steps.h"

#include "server/device/device_messages.h"
#include "server/graphql/friend_errors.h"
#include "server/graphql/friend_requests.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "ui/sound/sound_manager.h"
#include "ui/widgets/robot_setting_header.h"

namespace Setup {

Task<bool> ask(Dialog dialog)
{
    return SimplePopupSquareFitManager::Instance().Ask(std::move(dialog));
}

Task<> tell(Dialog dialog)
{
    co_await SimplePopupSquareFitManager::Instance().Tell(std::move(dialog));
}

Task<> leaveFor(int screen, bool hasChanges)
{
    // Without changes the question is skipped; a refusal leaves the owner where she is.
    if (!hasChanges || co_await SimplePopupSquareFitManager::Instance().AskDiscardChange())
        Util::Utility::GoToScene(screen);
}

void bindHeader(Hontai_setting_menu_header_Canvas &header, std::function<void()> home, std::function<void()> back)
{
    using Header = Hontai_setting_menu_header_Canvas;
    // Wraps an action so that its sound plays first. The action is captured by value, because the
    // button calls it long after this function has returned.
    const auto sounding = [](std::function<void()> action) {
        return [action] {
            Util::Utility::Play_SE(SE::No);
            action();
        };
    };
    header.setHomeButton(Header::E_LEFT_BUTTON_KIND::Home, sounding(std::move(home)));
    header.setCloseButton(Header::E_RIGHT_BUTTON_KIND::Close, sounding(std::move(back)));
}

Task<LegacyResult> sendMessage(QString cdid, QString path, QString attributes)
{
    return quorProcessor::GetInstance().call(
        quorProcessor::post_devices_message,
        {.cdid = cdid, .devices_message_msg = path, .devices_message_attr = attributes});
}

ApiProc SendStartSetUpNoWait(const QString &cdid)
{
    using Message = quorAPIRequest_DevicesMessageUserSetup;
    // The request is already under way when it is returned; a caller may drop it or wait for its
    // end.
    return quorAPIController::Instance().Request(Message(cdid, Message::START));
}

Task<QString> readBodyColor(QString cdid)
{
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncFriendQueryRobot(cdid));
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    // An unreadable answer, a reported failure and a missing robot all become the same empty
    // value.
    const auto robot =
        answer && Util::APIUtility::IsFriendOperationSuccess(*answer) ? answer->data->robot : std::nullopt;
    co_return robot && robot->body ? robot->body->bodyColor : "";
}

} // namespace Setup
