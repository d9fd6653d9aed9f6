/*
 * Finds out whether the shop is under maintenance and words the failures of its operations. The
 * maintenance request is repeated until the shop gives a clear answer or time runs out, and the
 * entry check turns the outcome into a popup and a yes or no. For a failed operation, only a 404
 * is searched for an error code; other failures go to the general dialog.
 */
#include "server/shop/shop_errors.h"

#include "core/texts/text_manager.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "server/shop/shop_requests.h"
#include "ui/loading/loading_icon.h"

namespace Util::APIUtility {
namespace {

constexpr double maintenanceLimit = 20;
constexpr double maintenancePause = 1;
constexpr auto errorTooFewItems = "ZRCRG-E0404002";

} // namespace

Task<MaintenanceInfo> InitGetMaintenanceInfoCoroutine(bool showLoadingIcon)
{
    // Lives as long as the coroutine, so the icon stays through the pauses and is released on
    // either return.
    std::optional<LoadingGuard> loading;
    if (showLoadingIcon)
        loading.emplace();

    ApiProc proc;
    // The limit is tested only before a request, so the last answer may come after it. The first
    // test passes, so `proc` is set when the loop ends.
    for (const double deadline = world().clock().now() + maintenanceLimit; world().clock().now() < deadline;) {
        proc = co_await send(quorAPIRequest_PurchaseGetMaintenanceInfo());
        // The shop has a notice to give only during maintenance, and fails otherwise.
        if (proc->status() == 200 || proc->status() == 500)
            co_return {true, proc->status() == 200, proc};
        co_await seconds(maintenancePause);
    }
    co_return {.proc = proc};
}

Task<bool> CheckNoMaintenanceWithErrorPopup()
{
    const MaintenanceInfo info = co_await InitGetMaintenanceInfoCoroutine(true);
    if (!info.isSuccess)
        co_await quorAPIController::ProcGeneralErrorDialog(info.proc);
    else if (auto *popup = Utility::GetErrorPopupManager(); popup && info.isMaintenance)
        co_await popup->Tell(ErrorPopup_Manager::eGeneric, textOf(eStringID::QUOR_STR_ERR_GENERAL_503_ERR));
    co_return info.isSuccess && !info.isMaintenance;
}

Task<> ShowPurchaseOperationError(ApiProc proc, QString replaceText)
{
    if (proc->status() == 404)
        co_await ShowPurchaseOperationError(proc->GetErrorResponse(), replaceText);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
}

Task<> ShowPurchaseOperationError(quorAPIResponse_Error error, QString replaceText)
{
    // The text for a shortage needs a name to put in place of [FEED_NAME]; without one the general
    // popup is shown.
    if (error.error != errorTooFewItems || replaceText.isEmpty()) {
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eUnknown);
        co_return;
    }
    QString text = textOf(eStringID::QUOR_STR_ERR_FOOD_FUN_CONF_FEED_SHORTAGE);
    co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eGeneric, {}, {},
                                                                     text.replace("[FEED_NAME]", replaceText));
}

} // namespace Util::APIUtility
