#pragma once

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "server/legacy/legacy_call.h"
#include "server/queue/api_proc.h"
#include "server/rest/robot_records.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

class Hontai_setting_menu_header_Canvas;

// The small steps that the screens of set-up share.
namespace Setup {

using Status = get_robots_systemStatus_Data_response;

// The app-wide popup, which the back key closes.
Task<bool> ask(Dialog dialog);
Task<> tell(Dialog dialog);
// With unsaved changes, only when the owner lets them go.
Task<> leaveFor(int screen, bool hasChanges);

// Home on the left, and on the right the way back.
void bindHeader(Hontai_setting_menu_header_Canvas &header, std::function<void()> home, std::function<void()> back);

// Through the legacy processor, which tells the owner of a failure.
Task<LegacyResult> sendMessage(QString cdid, QString path, QString attributes = "");
// Tells the robot that its owner has begun to set it up.
ApiProc SendStartSetUpNoWait(const QString &cdid);
// Empty when the friend service doesn't say.
Task<QString> readBodyColor(QString cdid);

} // namespace Setup
