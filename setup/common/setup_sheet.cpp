/*
 * Shows and hides a popup; its back key entry exists exactly while it counts as open.
 */
#include "setup/common/setup_sheet.h"

void SetupSheetController::open()
{
    popup->Show();
    m_backEntry.emplace(backKeyId, [this] { hide(); });
}

TaskHandle SetupSheetController::hide()
{
    if (!isOpen())
        return {};
    m_backEntry.reset();
    return popup->Hide();
}

#include "moc_setup_sheet.cpp"
