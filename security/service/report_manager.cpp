/*
 * Files dated reports under their day in the robot's zone. Undated ones are skipped, and the last
 * of several on one day stays.
 */
#include "security/service/report_manager.h"

void quor_1063_hontai_security_report_ReportManager::AddReports(QDate month, const Reports &reports)
{
    m_listDate.insert(firstOfMonth(month));
    AddReports(reports);
}

void quor_1063_hontai_security_report_ReportManager::AddReports(const Reports &reports)
{
    for (const auto &container : reports) {
        if (const auto date = Patrol::PatrolReportContainerDateExact(container))
            m_dictReport.insert(date->toUTC().addSecs(m_hoursOfst * 3600).date(), container);
    }
}
