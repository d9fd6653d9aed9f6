/*
 * Takes the owner through a factory reset, from the checks to a newly read robot list. The time of
 * an earlier reset is kept as a mark, the message is sent, and the status is polled until a newer
 * report tells success or failure, or the time is up. The back key is off from before the message
 * until the polling popup is hidden, so a way out in between has to turn it on again.
 */
#include "settings/robot/resets/factory_reset.h"

#include "core/state/robot_messages.h"
#include "core/texts/text_manager.h"
#include "owner/robots/status_pollers.h"
#include "owner/signin/sign_in.h"
#include "server/device/device_messages.h"
#include "server/polling/robot_reads.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/shop/shop_errors.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"

using FactoryReset = quor_1028_hontai_setting_initalize_SM;

Task<> FactoryReset::ExecInitalizeButtonCoroutine()
{
    // The first check that fails ends it. The robot's state is read after the question, so a
    // change that came while the owner was deciding is still noticed.
    if (!co_await isShopAtWork() || !co_await ask(m_CheckPopup) || !co_await isRobotFree()
        || !co_await noteEarlierReset())
        co_return;

    const auto result = co_await reset();
    if (result == ePollingResult::Success) {
        // Comes before the popup, so that the home screen opened below finds the new list.
        co_await SetupRobotList();
        co_await ask(m_CompletePopup);
        GoToScene(Screens::Home);
    } else if (result) {
        co_await ask(result == ePollingResult::TimeOut ? m_TimeOutPopup : m_FailedPopup);
    }
}

void FactoryReset::FailedInitalize()
{
    // Once its task is stopped, reset() no longer gets to hide its popup or free the back key, so
    // both are done here.
    stopTasks();
    for (const auto &popup : {m_CheckPopup, m_PollingPopup, m_CompletePopup, m_FailedPopup, m_TimeOutPopup}) {
        if (!popup->IsHideComplete())
            popup->Hide();
    }
    BackKeyManager::SetEnableForTutorial(true);
}

// The reset also deletes what the shop keeps of the robot.
Task<bool> FactoryReset::isShopAtWork()
{
    const auto shop = co_await Util::APIUtility::InitGetMaintenanceInfoCoroutine(true);
    if (!shop.isSuccess) {
        co_await quorAPIController::ProcGeneralErrorDialog(shop.proc);
    } else if (shop.isMaintenance) {
        co_await tellError(eStringID::QUOR_STR_ERR_GENERAL_503_ERR);
    }
    co_return shop.isSuccess && !shop.isMaintenance;
}

Task<bool> FactoryReset::isRobotFree()
{
    const LoadingGuard loading;
    // Brings the robot's state up to date, for the notice below is worked out from it.
    co_await PollingDeviceShadowStateManager::Instance().StartPollingAndApplyImmediately();
    const auto notice = Util::Utility::GetGudOzleScrnMessage(app().GetCurrentRobotInfo());
    if (notice)
        co_await SimplePopupNormalManager::Instance().Tell({.desc = *notice});
    co_return !notice;
}

Task<bool> FactoryReset::noteEarlierReset()
{
    // A 404 counts as no earlier reset: the mark stays as it is, which is 0 on a new screen.
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsInitializeStatus(cdid));
    if (const auto earlier = proc->read<get_init_robots_status_Data_response>()) {
        m_UpdateAt_OldInit = earlier->updatedAt;
    } else if (proc->status() != 404) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return false;
    }
    co_return true;
}

Task<std::optional<FactoryReset::ePollingResult>> FactoryReset::reset()
{
    // Whoever left now would keep the robot as it was before.
    BackKeyManager::SetEnableForTutorial(false);
    co_await m_PollingPopup->Show();
    const ApiProc proc = co_await send(quorAPIRequest_DevicesMessageInitialize(cdid));
    std::optional<ePollingResult> result;
    if (proc->IsSuccess() || proc->hasLostAnswer()) // Without an answer, the robot may be at it all the same.
        result = co_await PollingInitalizeCoroutine();
    co_await m_PollingPopup->Hide();
    BackKeyManager::SetEnableForTutorial(true);

    // Empty only when the message failed with a known answer, for then nothing was polled.
    if (!result)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return result;
}

Task<FactoryReset::ePollingResult> FactoryReset::PollingInitalizeCoroutine()
{
    const double end = world().clock().real() + CONST_INITALIZE_TIME_OUT;
    for (;;) {
        // Taken before the request. If the clock leaps past the end while one is under way, the
        // status is still read once more before the poll gives up.
        const bool isLastTry = world().clock().real() > end;
        const ApiProc proc = co_await send(quorAPIRequest_GetRobotsInitializeStatus(cdid));
        const auto report = proc->read<get_init_robots_status_Data_response>();
        // A report no newer than the mark counts as no status, so the "success" of an earlier
        // reset can't end this poll. With a mark of 500, a report from 500 is passed over and one
        // from 501 is read.
        const QString status = report && report->updatedAt > m_UpdateAt_OldInit ? report->status : QString();
        if (status == "success")
            co_return ePollingResult::Success;
        if (status == "failure")
            co_return ePollingResult::Failed;
        if (isLastTry) {
            Log::debug(QString("初期化タイムアウト処理 status=%1, m_UpdateAt_OldInit=%2")
                           .arg(status, QString::number(m_UpdateAt_OldInit, 'f')));
            co_return ePollingResult::TimeOut;
        }
        co_await seconds(1);
    }
}

Task<> FactoryReset::SetupRobotList()
{
    const LoadingGuard loading;
    const auto robots = co_await Util::APIUtility::GetUserRobotsWithSystemStatusSafety(app().cuid());
    app().isRobotListUnread = true; // The home screen tries again, unless all goes well here.
    // Returning before the list is cleared keeps the robots that the app already has.
    if (!robots || robots->isEmpty())
        co_return;

    app().InitRobotInfoList();
    StatusPollers::Clear();
    if (!co_await RiRode::SignIn::addRobots(*robots))
        co_return;
    app().isRobotListUnread = false;
    co_await StatusPollers::StartPollingAndApplyImmediately();
    app().SetDefaultCdid();
    co_await app().GetInitialStateCdid();
}

#include "moc_factory_reset.cpp"
