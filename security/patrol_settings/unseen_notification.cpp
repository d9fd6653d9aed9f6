/*
 * Runs the sheet for the notification about people not seen. Show reads the owner's list and sets
 * the sheet up from this robot's entry, taps go through show, and Apply writes the whole list
 * back, other robots included. m_appliedDays is the value to fall back to, and canApply tells
 * whether the sheet differs from it.
 */
#include "security/patrol_settings/unseen_notification.h"

#include "core/state/global_params.h"
#include "security/service/patrol_dialogs.h"
#include "server/queue/api_controller.h"
#include "server/rest/user_requests.h"
#include "ui/navigation/screens.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/message_popup.h"

using namespace Security;
using enum eStringID;

QString UnseenNotification::textOf(int intervalDays)
{
    // One text more than PERIOD has numbers: 3 is found at index 1, while 0 isn't found, gives
    // index 4 and so reads as off.
    constexpr std::array texts{QUOR_STR_STU_CONFIG_NOTICE_PATROL_1DAY, QUOR_STR_STU_CONFIG_NOTICE_PATROL_3DAY,
                               QUOR_STR_STU_CONFIG_NOTICE_PATROL_1WEEK, QUOR_STR_STU_CONFIG_NOTICE_PATROL_2WEEK,
                               QUOR_STR_STU_CONFIG_NOTICE_PATROL_OFF};
    return text(texts[size_t(std::ranges::find(PERIOD, intervalDays) - PERIOD.begin())]);
}

int UnseenNotification::PeriodToIdx(int days)
{
    const auto found = std::ranges::find(PERIOD, days);
    return found == PERIOD.end() ? 0 : int(found - PERIOD.begin());
}

Task<> UnseenNotification::Show(std::function<void(int)> onApplied)
{
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetUsersSettingsPatrol(app().cuid()));
    const auto settings = proc->read<UserPatrolSettings>();
    if (!settings) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }

    m_onApplied = std::move(onApplied);
    m_entries = settings->patrolSetting.unseenPersonNotificationIntervals;
    // Apply looks for this robot's entry without checking that there is one, so it has to be here.
    if (std::ranges::count(m_entries, currentRobot(), &Entry::cdid) == 0)
        m_entries.append({currentRobot(), 0});
    for (const Entry &entry : std::as_const(m_entries)) {
        if (entry.cdid == currentRobot())
            show(entry.intervalDays != 0, PeriodToIdx(entry.intervalDays.value_or(0)));
    }
    // show has compared with the value of an earlier opening, so the mark and canApply are set
    // anew.
    m_appliedDays = intervalDays();
    canApply = false;
    QStringList texts;
    for (const int days : PERIOD)
        texts.append(textOf(days));
    periods = texts;

    const BackEntry back(Screens::Patrol, [this] { Hide(); });
    popup->Show();
    co_await untilClosed(popup.data());
}

void UnseenNotification::Hide()
{
    run([this]() -> Task<> {
        if (!canApply || co_await SimplePopupSquareManager::Instance().AskDiscardChange())
            popup->Hide();
    });
}

void UnseenNotification::show(bool isOn, int period)
{
    isEnable = isOn;
    idxPeriod = period;
    // Compares days, not controls: if off was applied, choosing a period while off still gives 0,
    // and there is nothing to apply.
    canApply = intervalDays() != m_appliedDays;
}

Task<> UnseenNotification::Apply()
{
    std::ranges::find(m_entries, currentRobot(), &Entry::cdid)->intervalDays = intervalDays();
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_PutUsersSettingsPatrol(app().cuid(), m_entries));
    if (!proc->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        // Puts the sheet back to the applied value. The entry in m_entries keeps the refused one
        // until the next Apply or Show replaces it.
        co_return show(m_appliedDays != 0, PeriodToIdx(m_appliedDays));
    }
    m_appliedDays = intervalDays();
    canApply = false;
    m_onApplied(m_appliedDays);
    MessagePopupManager::Instance().TellDone(::textOf(QUOR_STR_STU_GENERAL_SET));
}

#include "moc_unseen_notification.cpp"
