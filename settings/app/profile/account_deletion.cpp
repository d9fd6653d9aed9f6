/*
 * Runs the deletion of an account as one task, from the first question to the sign-out. Each stage
 * either lets the next begin or ends the task. The robots are checked before the last question,
 * and a refusal by the server is read for the same two obstacles, so both ways lead to one error
 * popup. The sign-in and the kept pictures go only once the server has agreed.
 */
#include "settings/app/profile/account_deletion.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "engine/tasks/answer.h"
#include "owner/session/session_helpers.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/rest/user_requests.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/message_popup.h"

#include <QDir>

using enum eStringID;
using Robots = quorAPIRequest_GetUsersRobots;

namespace {

// What still holds the account.
struct Obstacles {
    bool isPelkLinked = false;
    bool isMivoUninitialized = false; // Set up, and not reset since.

    explicit operator bool() const { return isPelkLinked || isMivoUninitialized; }
};

QString cuid()
{
    return app().cuid();
}

Task<> ShowDeleteAccountErrorPopup(Obstacles obstacles)
{
    // Expects at least one obstacle. Both flags give the OZLE_PELK text, a linked pelk alone gives
    // PELK, and everything else falls to OZLE, which would be shown even if neither flag were set.
    const eStringID headline = !obstacles.isPelkLinked         ? QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_OZLE
                               : obstacles.isMivoUninitialized ? QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_OZLE_PELK
                                                               : QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_PELK;
    const QString text = textOf(headline) + "\n\n" + textOf(QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_NOTE);
    co_await tellError(text);
}

// Nothing after a failure, which the owner has been told of.
Task<std::optional<Robots::ResponseBody>> listDevices(Robots::DEVICE_CATEGORY category)
{
    const ApiProc proc = co_await send(Robots(cuid(), true, category));
    const auto devices = proc->read<Robots::ResponseBody>();
    if (!devices)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return devices;
}

Task<bool> isWayFree()
{
    const LoadingGuard loading;
    const auto pelks = co_await listDevices(Robots::ovtr);
    // No answer is not the same as an empty list: taken as empty, a failed request would clear the
    // way.
    if (!pelks)
        co_return false;
    const auto mivos = co_await listDevices(Robots::mivo);
    if (!mivos)
        co_return false;

    // The two kinds are judged differently: a listed ovtr device blocks by being there, a mivo
    // only while its setup is complete. Two reset mivos and no ovtr give {false, false}, and the
    // way is free.
    const auto isSetUp = [](const auto &robot) { return robot.systemStatus.userSetupCompleted == true; };
    const Obstacles obstacles{!pelks->isEmpty(), std::ranges::any_of(*mivos, isSetUp)};
    if (obstacles)
        co_await ShowDeleteAccountErrorPopup(obstacles);
    co_return !obstacles;
}

Obstacles obstaclesNamedIn(const ApiProc &refused)
{
    using Summary = quorAPIRequest_DeleteUsersRelation::ErrorSummery;
    // Only a conflict names obstacles. Any other status gives none, and the caller then shows the
    // general error.
    if (refused->status() != 409)
        return {};
    // A description that cannot be parsed counts as an empty summary. Unknown kinds are passed
    // over: ["ovtr", "toaster"] gives {true, false}.
    const QStringList kinds = refused->GetErrorResponse().ParseDescription<Summary>().value_or(Summary()).category;
    return {kinds.contains("ovtr"), kinds.contains("mivo")};
}

Task<bool> deleteOnServer()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("DeleteAccount");
    const auto [proc, isDone] = co_await deleteWithLoadingIcon(quorAPIRequest_DeleteUsersRelation(cuid()));
    if (isDone)
        co_return true;
    if (const Obstacles obstacles = obstaclesNamedIn(proc))
        co_await ShowDeleteAccountErrorPopup(obstacles);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return false;
}

// The pictures that the screens of photos and friends keep on the phone.
Task<> forgetPictures()
{
    // The path is put together here and moves into the worker's function by value, so the other
    // thread shares no string with this one. The result is not looked at: a folder that stays does
    // not stop the sign-out's last steps.
    for (const char *folder : {"photo_thumbnail", "photo_detail_thumbnail", "friend_icon"})
        co_await onWorker([path = phone().cacheFolder() + '/' + folder] { return QDir(path).removeRecursively(); });
}

} // namespace

void AccountDeletion::OnDeleteAccountButton()
{
    // A second tap during a run is ignored, so two deletions never overlap.
    if (!m_deleting.isRunning())
        m_deleting = run(DeleteAccount());
}

Task<> AccountDeletion::DeleteAccount()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("OnDeleteAccountEnter");
    if (UserRegion::GetCurrRegion() == UserRegion::JP) {
        // This answer only shapes the first popup. A failure reads as no device, which does no
        // harm, because isWayFree() asks again and stops on a failure.
        const ApiProc proc = co_await sendWithLoadingIcon(Robots(cuid(), true, Robots::ovtr));
        linkedPelk = !proc->read<Robots::ResponseBody>().value_or(Robots::ResponseBody()).isEmpty();
    }
    if (!co_await priorConfirmPopup->Ask(Screens::OwnerProfile) || !co_await isWayFree())
        co_return;
    // The order matters: the request is sent only after a yes, since && skips it otherwise.
    if (!co_await confirmAccountDeletionPopup->Ask(Screens::OwnerProfile) || !co_await deleteOnServer())
        co_return;

    // Before the message: the account is gone, even if the app is closed while that shows.
    Util::Utility::SignOut(true);
    co_await forgetPictures();
    co_await Util::Utility::ShowMessagePopupCoroutine(finishedPopup.data());
    Util::Utility::GoToScene(Screens::Home);
}

#include "moc_account_deletion.cpp"
