/*
 * Sends off what the owner wants done with a trick and, for learning and forgetting, waits to see
 * it happen. Those two change the robot's desired contents, then poll the content list until the
 * trick's entry shows the outcome or the time is up. Afterwards both have the screen rebuild its
 * lists, so that the catalogue agrees with the cache. Performing is a single message with no wait
 * for the robot.
 */
#include "contents/tricks/trick_actions.h"

#include "contents/cache/desired_contents.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "server/behaviours/shared_behavior_util.h"
#include "server/device/device_messages.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "ui/errors/tell_error.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/message_popup.h"
#include "ui/sound/sound_manager.h"

void TrickActions::BehaviorDetail_btn_Forget_Popup()
{
    // Worked out before the question is shown, so that the view has the right state when it
    // appears.
    forgetsForGood = quor_1022_installable_read::IsLearnedType(manage->m_SelectedBehavior->BehaviorType);
    forget_popup->ShowPopup();
}

void TrickActions::OpenPopup()
{
    Util::Utility::Play_SE(SE::Yes);
    popup->ShowPopup();
}

void TrickActions::onClick_PopupOk(bool neverAgain)
{
    if (neverAgain) {
        PlayerPref_Manager::SetBool("BehaviorInstallCheckPopup", true);
        PlayerPref_Manager::Save();
    }
    BehaviorDetail_btn_Remember_Start();
}

Task<> TrickActions::BehaviorDetail_btn_Remember(Trick trick)
{
    const LoadingGuard loading;
    popup->hidePopup(true);
    if (!co_await DesiredContents::PostUsersRobotsDesiredContents(trick->cmid))
        co_return;
    // InstalleWait_Proc() has told of a failed install, and the lists and the page are renewed all
    // the same; only InstallCategory stays as it was.
    if (co_await InstalleWait_Proc(trick->cmid))
        trick->InstallCategory = eInstallStatus::Latest;
    co_await manage->ReCreateList();
    co_await manage->TransitionToBehaviorDetail(trick, {});
}

Task<bool> TrickActions::InstalleWait_Proc(QString cmid)
{
    SharedBehaviorUtil::Content entry;
    co_await DesiredContents::pollContentList(CONST_INSTALL_TIME_OUT, [&] {
        // An answer without this cmid keeps the last known entry, so that after a time-out the
        // message fits the last status seen.
        entry = contentCache().GetContentListData(cmid).value_or(entry);
        return entry.status == entry.INSTALLED || entry.status == entry.ERROR_INSTALL;
    });
    if (entry.status == entry.INSTALLED)
        co_return true;

    Log::warning("インストールエラー");
    if (SharedBehaviorUtil::ShouldSystemUpdate(entry.status, entry.error))
        GuidanceSystemUpdateManager::Instance().Show(Screens::Contents);
    else
        co_await tellError(SharedBehaviorUtil::GetErrorText(entry.status, entry.error));
    co_return false;
}

Task<> TrickActions::BehaviorDetail_btn_Forget(QString cmid)
{
    {
        // This guard's block ends before InfomationReturn(), so the loading icon isn't held while
        // the page goes away.
        const LoadingGuard loading;
        forget_popup->hidePopup();
        if (!co_await DesiredContents::DeleteUsersRobotsDesiredContents(cmid))
            co_return;
        // A time-out is told in there but doesn't stop the flow: the list is rebuilt from whatever
        // the cache then holds, and the page closes.
        co_await UnInstalleWait_Proc(cmid);
        co_await manage->ReCreateList();
    }
    co_await manage->InfomationReturn();
}

// Whatever its status says, a trick is forgotten only when its entry has gone.
Task<> TrickActions::UnInstalleWait_Proc(QString cmid)
{
    const auto isGone = [cmid] { return !contentCache().GetContentListData(cmid); };
    if ((co_await DesiredContents::pollContentList(CONST_INSTALL_TIME_OUT, isGone)).isOver)
        co_return;
    Log::warning("アンインストールタイムアウト");
    co_await tellError(eStringID::QUOR_STR_ERR_ACT_DETAIL_UPDATE_TIMELAG);
}

Task<std::optional<QList<get_users_robots_Data_response>>> TrickActions::GetUsersRobots()
{
    const LegacyResult result =
        co_await quorProcessor::GetInstance().call(quorProcessor::get_users_robots, {.cuid = app().cuid()});
    co_return result.read<QList<get_users_robots_Data_response>>();
}

// Success here means that the server took the message, not that the robot has performed the trick.
Task<> TrickActions::BehaviorDetail_btn_Run(Trick trick)
{
    const QString attributes = DesiredContents::bodyOf({{"appId", trick->appId}, {"behaviorId", trick->behaviorId}});
    const ApiProc proc = co_await sendWithLoadingIcon(
        QuorAPIRequest_PostDeviceMessage(app().cdid(), attributes, "/zr/application/package/nominated"));
    // The robot may be in another room, and says nothing of its own.
    if (proc->IsSuccess())
        MessagePopupManager::Instance().TellDone(textOf(eStringID::QUOR_STR_GUD_ACT_GET_GET_CHECK));
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
}

#include "moc_trick_actions.cpp"
