#pragma once

#include "security/service/patrol_helpers.h"

// The patrol reports by the robot's own days, and which months have been loaded.
class quor_1063_hontai_security_report_ReportManager {
public:
    using Reports = QList<PatrolRecord::PatrolReportContainer>;

    void ClearReports() { *this = {}; }
    void SetHoursOffset(int hours) { m_hoursOfst = hours; }
    // A month without reports counts as loaded too.
    void AddReports(QDate month, const Reports &reports);
    void AddReports(const Reports &reports);
    void forget(QDate day) { m_dictReport.remove(day); }

    bool IsExistReports(QDate date) const { return m_listDate.contains(firstOfMonth(date)); }
    int GetReportCount() const { return int(m_dictReport.size()); }
    // Nothing also when the day's entry is empty.
    std::optional<PatrolRecord::PatrolReport> GetReport(QDate day) const { return m_dictReport.value(day).report; }
    bool hasEntry(QDate day) const { return m_dictReport.contains(day); }

    static QDate firstOfMonth(QDate date) { return {date.year(), date.month(), 1}; }

private:
    QMap<QDate, PatrolRecord::PatrolReportContainer> m_dictReport;
    QSet<QDate> m_listDate;
    int m_hoursOfst = 0;
};
