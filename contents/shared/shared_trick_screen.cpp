/*
 * Takes a shared trick from a link to one of the owner's robots. start passes the link's ids to
 * showTrick, which checks the sharing, loads the content and fills the view. The clicks then
 * settle on a robot and run install, which asks for permission, leaves the wish, waits for the
 * robot and opens the trick. The steps share DetailResponse and m_candidates, so showTrick has to
 * succeed before a click is handled.
 */
#include "contents/shared/shared_trick_screen.h"

#include "contents/tricks/tricks_screen.h"
#include "core/state/global_params.h"
#include "core/state/robot_messages.h"
#include "owner/links/deep_link_manager.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/session/session_helpers.h"
#include "server/behaviours/shared_behavior_util.h"
#include "server/queue/api_controller.h"
#include "server/queue/forbidden.h"
#include "server/rest/content_requests.h"
#include "ui/errors/tell_error.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/loading/loading_icon.h"

using SharedTrickScreen = quor_1062_install_shared_behavior_SM;
using SharedBehaviorUtil::Content;
using enum eStringID;

namespace {

// The robot isn't switched here, but in the callback handed to the guidance, which holds its own
// copy of the id.
void ShowGuidanceSysemUpdatePopup(const QString &cdid)
{
    GuidanceSystemUpdateManager::Instance().Show(Screens::Home, {}, [cdid] { app().setCdid(cdid); });
}

} // namespace

void SharedTrickScreen::start()
{
    BackKeyManager::BackKeySetAction(MainMenuId, [this] { leave(); });
    // The link is forgotten at once: an error popup can leave for home by itself, and would be led here again.
    DeepLinkManager &links = DeepLinkManager::Instance();
    // Both ids are copied into the lambda, because Clear runs before showTrick uses them.
    run([this, cdid = links.SharedBehaviorCdid, cmid = links.SharedBehaviorCmid]() -> Task<> {
        DeepLinkManager::Instance().Clear();
        if (!co_await showTrick(cdid, cmid))
            leave();
    });
}

void SharedTrickScreen::leave()
{
    Util::Utility::GoToHomeOrGuidanceScene();
}

// False when the owner has been told why there is nothing to show.
Task<bool> SharedTrickScreen::showTrick(QString sharerCdid, QString cmid)
{
    // Kept for the whole visit, as the robot list and SelectedIdx both refer to positions in it.
    m_candidates = DeepLinkManager::GetSetupCompletedRobotInfoList();
    if (m_candidates.isEmpty()) {
        co_await tellError(QUOR_STR_ERR_ACT_SHARE_NO_OZLE);
        co_return false;
    }

    const LoadingGuard loading;
    SharedBehaviorUtil::FeedbackResponse feedback;
    if (!cmid.isEmpty())
        feedback = co_await SharedBehaviorUtil::RequestSharedFeedbackInfoForInstall(sharerCdid, cmid);
    // Follows the latest request, so that the error dialog below tells of the one that really
    // failed.
    ApiProc last = feedback.apiProc;
    std::optional<QList<get_contents_Data_response>> found;
    if (feedback.isSuccess) {
        last = co_await send(quorAPIRequest_GetContentsSearch(cmid, {}, true));
        found = last->read<QList<get_contents_Data_response>>();
    }
    // Shared but without a readable list means that a request failed, and the general dialog tells
    // why. What is left for the next check is a content that isn't shared or a list that was read
    // but is empty, and both are told as sharing that has stopped.
    if (feedback.isShared && !found) {
        co_await quorAPIController::ProcGeneralErrorDialog(last);
        co_return false;
    }
    if (!found || found->isEmpty()) {
        co_await tellError(QUOR_STR_ERR_ACT_SHARE_SHARE_STOP);
        co_return false;
    }
    // The cache and this screen hold the same object, so the trick's own screen can find the
    // details in the cache.
    DetailResponse = std::make_shared<get_contents_Data_response>(found->first());
    contentCache().AddContentsDetail(DetailResponse);
    showInformation(feedback.likeCount);
    co_return true;
}

void SharedTrickScreen::showInformation(int likeCount)
{
    const ContentNames names =
        SharedBehaviorUtil::GetContentName(*DetailResponse, quor00_TextManager::GetSystemLanguage())
            .value_or(ContentNames());
    pronunciation = names.pronunciation;
    description = textOf(QUOR_STR_GUD_ACT_SHARE_EXPLANATION) + names.description + "\n\n"
                  + textOf(QUOR_STR_GUD_ACT_SHARE_CREATER) + DetailResponse->author + '\n'
                  + textOf(QUOR_STR_GUD_ACT_DETAIL_NICE) + QString::number(likeCount);
    // value(0) gives an empty behavior, and so no icon, if the content has none.
    icon = DetailResponse->behaviors.value(0).iconBase64;
    showsInformation = true;
}

void SharedTrickScreen::OnClick_BehaviorInfoOk()
{
    // With one candidate there is nothing to choose: SelectedIdx is still 0, which is that robot,
    // and the question is skipped.
    if (m_candidates.size() == 1)
        return OnClick_ConfirmOk();
    // The rows are filled on the first opening only, and reused after that.
    if (robotList->rows().isEmpty())
        robotList->show(m_candidates);
    hontaiListPopup->ShowPopup();
}

void SharedTrickScreen::OnClick_HontaiListItem(int index)
{
    // The index is used unchecked, so it must be a row's position in m_candidates.
    SelectedIdx = index;
    question = textOf(QUOR_STR_GUD_ACT_SHARE_GET_CHECK).replace("[MIVO_NAME]", m_candidates[index].name);
    confirmPopup->ShowPopup();
}

void SharedTrickScreen::OnClick_ConfirmOk()
{
    // Both close at once, before loading starts. With a single candidate neither was open, which
    // hidePopup allows.
    confirmPopup->hidePopup(true);
    hontaiListPopup->hidePopup(true);
    run(install(m_candidates[SelectedIdx].cdid));
}

Task<> SharedTrickScreen::install(QString cdid)
{
    using namespace RobotFirmwareVersion;
    const LoadingGuard loading;
    // A robot that can't be found is checked as a default RobotInfo.
    if (const auto obstacle = Util::Utility::GetErrActShareMessage(app().FindRobotInfo(cdid).value_or(RobotInfo())))
        co_return co_await tellError(*obstacle);
    // The trick already belongs to this robot, so it is opened without permission, wish or wait.
    if (DetailResponse->cdid == cdid)
        co_return GoToBehaviorScene(cdid);
    // No leads to the update guidance and Yes to the installation; with any other result nothing
    // more happens here. Each step after Yes runs only if the one before succeeded, and the steps
    // tell their own failures.
    const Support support = co_await CheckAvailableFirmwareVersion(cdid, eAvailableType::BehaviorLearn, true);
    if (support == Support::No)
        ShowGuidanceSysemUpdatePopup(cdid);
    else if (support == Support::Yes && co_await permitAndDesire(cdid) && co_await waitForRobot(cdid))
        GoToBehaviorScene(cdid);
}

// True once the wish has been answered. The permission must come first, because the wish is sent
// only after a permission could be read.
Task<bool> SharedTrickScreen::permitAndDesire(QString cdid)
{
    const QString cmid = DetailResponse->cmid;
    ApiProc proc = co_await send(quorAPIRequest_PutContentPermission(
        cdid, cmid, quorAPIRequest_ContentPermission::ActionInstallSharedLearned, true));
    // This refusal is told as the end of the sharing and leaves the screen; other failures go to
    // the general dialog below.
    if (Util::APIUtility::IsForbiddenWithoutPatrolling(proc)) {
        co_await tellError(QUOR_STR_ERR_ACT_SHARE_SHARE_STOP);
        leave();
        co_return false;
    }
    if (proc->read<ContentPermission>())
        proc = co_await send(quorAPIRequest_PostDesiredContent(app().cuid(), cdid, cmid));
    // proc holds the wish's request if one was sent, or else the permission's.
    if (!proc->isAnswered()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return false;
    }
    // The result is dropped on purpose: a failed count must not keep the robot from learning the
    // trick.
    co_await send(quorAPIRequest_PostContentDownloadCount(cdid, cmid));
    co_return true;
}

Task<bool> SharedTrickScreen::waitForRobot(QString cdid)
{
    const auto [status, error, lastRead] = co_await SharedBehaviorUtil::WaitUntilInstalled(cdid, DetailResponse->cmid);
    if (status == Content::INSTALLED)
        co_return true;
    // After an installation error the wish is withdrawn, so that it doesn't stay behind with the
    // server. With the other statuses it stays, and the dialog gets the last read.
    if (status == Content::ERROR_INSTALL)
        co_await send(quorAPIRequest_DeleteDesiredContent(app().cuid(), cdid, DetailResponse->cmid));
    else
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(lastRead);

    // Reached by every failure, after the handling above, to choose between the update guidance
    // and an error text.
    if (SharedBehaviorUtil::ShouldSystemUpdate(status, error))
        ShowGuidanceSysemUpdatePopup(cdid);
    else
        co_await tellError(SharedBehaviorUtil::GetErrorText(status, error));
    co_return false;
}

void SharedTrickScreen::GoToBehaviorScene(const QString &cdid)
{
    // The current robot changes only now, so a failed installation leaves the former one selected.
    // It has to change before the scene does.
    app().setCdid(cdid);
    quor_1044_content_behavior_SceneManager::goToTrick(DetailResponse->cmid, DetailResponse->behaviors.value(0).id,
                                                       TrickLists::learn);
}

#include "moc_shared_trick_screen.cpp"
