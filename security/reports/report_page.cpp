/*
 * Lists the days of a month and shows a chosen one in a popup. Show() appears at once and leaves
 * the loading to open(), which goes on to listMonth() for the current month. Both listMonth() and
 * showDay() call haveMonth() before they read ReportManager, and keep to the days from
 * earliestDay() to today().
 */
#include "security/reports/report_page.h"

#include "core/time/date_utility.h"
#include "security/service/patrol_dialogs.h"
#include "ui/loading/loading_icon.h"

using ReportPage = quor_1063_hontai_security_report;

Task<bool> ReportPage::Show()
{
    monthText = QString();
    clear();
    appear();
    begin(open());
    co_return true;
}

void ReportPage::clear()
{
    days.reset();
    notConnectedText = QString();
    hasPreviousMonth = false;
    hasNextMonth = false;
}

Task<> ReportPage::open()
{
    const LoadingGuard loading;
    if (co_await service->loadRecentReports())
        co_await listMonth(today());
    else
        notConnectedText = Security::text(eStringID::QUOR_STR_ERR_GENERAL_CLOUD_ERR);
}

QDate ReportPage::earliestDay() const
{
    const QDate firstPatrolEver(2019, 3, 18);
    const auto &birth = service->RobotDateOfBirth;
    // The later day wins. Without a known birth, the fixed day alone ends the leafing back.
    return birth ? std::max(firstPatrolEver, service->UTCtoRobotLocal(*birth).date()) : firstPatrolEver;
}

// Also fetches ahead, for an owner who is leafing back.
Task<bool> ReportPage::haveMonth(QDate date)
{
    if (!service->IsExistReports(date)) {
        const LoadingGuard loading;
        if (!co_await service->AddPatrolReports(date))
            co_return false;
    }
    // Showing May fetches March. It isn't awaited, so a failure here doesn't hold up the month
    // asked for.
    if (!service->IsExistReports(date.addMonths(-2)))
        run(service->AddPatrolReports(date.addMonths(-2), true));
    co_return true;
}

Task<> ReportPage::listMonth(QDate month)
{
    clear();
    m_month = service->ReportManager.firstOfMonth(month);
    monthText = Util::DateUtility::ToYYYYMM(m_month.year(), m_month.month());
    if (!co_await haveMonth(m_month)) {
        notConnectedText = Security::text(eStringID::QUOR_STR_ERR_GENERAL_CLOUD_ERR);
        co_return;
    }
    // With the earliest day on 10 April, 1 April isn't later, so April has no previous month.
    hasPreviousMonth = m_month > earliestDay();
    hasNextMonth = m_month.addMonths(1) <= today();

    QList<RowModel::Row> rows;
    // The current month ends today: on the 20th the rows run from 20 down to 1.
    const QDate last = std::min(today(), m_month.addMonths(1).addDays(-1));
    for (QDate day = last; day >= std::max(m_month, earliestDay()); day = day.addDays(-1)) {
        // Today's patrol may be on before there is a report of it.
        const bool hasPatrolled = service->ReportManager.GetReport(day) || (IsPatrolOn && day == today());
        rows.append({{"day", day.day()},
                     {"dateText", Util::DateUtility::ToMMDD(day.month(), day.day())},
                     {"hasPatrolled", hasPatrolled}});
    }
    days.reset(rows);
}

Task<> ReportPage::showDay(QDate day)
{
    // Moves date() before the loading, so the next step counts from this day even if the loading
    // fails.
    detail->SetDate(day);
    if (!co_await haveMonth(day)) {
        detail->notConnectedText = Security::text(eStringID::QUOR_STR_ERR_GENERAL_CLOUD_ERR);
        co_return;
    }
    detail->SetReport(service->ReportManager.GetReport(day));
    detail->hasPreviousDay = day > earliestDay();
    detail->hasNextDay = day < today();
    // Stepping between days comes here with the popup already open.
    if (!m_missionDetailPopup->IsOpen())
        run(m_missionDetailPopup->Ask(Screens::Patrol));
}

#include "moc_report_page.cpp"
