#pragma once

#include "server/queue/api_proc.h"

// Each of the tasks that show a popup ends when it has closed.
namespace Util::APIUtility {

struct MaintenanceInfo {
    bool isSuccess = false; // The shop said the one or the other.
    bool isMaintenance = false;
    ApiProc proc;
};

// Asks once a second for up to 20 seconds.
Task<MaintenanceInfo> InitGetMaintenanceInfoCoroutine(bool showLoadingIcon);
// Whether the shop may open. If not, the owner has been told why.
Task<bool> CheckNoMaintenanceWithErrorPopup();

// For the use of an item; `replaceText` is its name. Nothing is shown for a request that succeeded.
Task<> ShowPurchaseOperationError(ApiProc proc, QString replaceText);
Task<> ShowPurchaseOperationError(quorAPIResponse_Error error, QString replaceText);

} // namespace Util::APIUtility
