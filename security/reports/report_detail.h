/*
 * Holds one day's lines for the view; its user calls SetDate(), then SetReport() once the data is
 * there, and sets the two day arrows itself.
 */
#pragma once

#include "security/service/patrol_service.h"
#include "ui/lists/row_model.h"

// What happened on one day, a line for each event.
class quor_1063_hontai_security_report_ReportDetailCanvasController : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolReportDetail)
    SCENE_REF(quor_1063_hontai_security_SM, service)
    VIEW_STATE(QString, dateText, {})
    VIEW_STATE(QString, notConnectedText, {})
    VIEW_STATE(bool, hasPreviousDay, false)
    VIEW_STATE(bool, hasNextDay, false)
    VIEW_ROWS(lines)

public:
    QDate date() const { return m_date; }
    // Also empties it.
    void SetDate(QDate day);
    // Appends without emptying, so SetDate() has to come before each call. No report is valid
    // input.
    void SetReport(const std::optional<PatrolRecord::PatrolReport> &report);

private:
    Task<> fillInPerson(int line, QString personId);

    QDate m_date;
};

using ReportDetail = quor_1063_hontai_security_report_ReportDetailCanvasController;
