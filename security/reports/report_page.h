#pragma once

#include "security/pages/patrol_page.h"
#include "security/reports/report_detail.h"

// The days of one month, newest first, and over them the day that the owner has picked. All in the robot's own time.
class quor_1063_hontai_security_report : public PatrolPage {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolReportPage)
    SCENE_REF(SimplePopup_Manager, m_missionDetailPopup)
    SCENE_REF(quor_1063_hontai_security_report_ReportDetailCanvasController, detail)
    VIEW_STATE(QString, monthText, {})
    VIEW_STATE(QString, notConnectedText, {})
    VIEW_STATE(bool, hasPreviousMonth, false)
    VIEW_STATE(bool, hasNextMonth, false)
    VIEW_ROWS(days)

public:
    quor_1063_hontai_security_report() : PatrolPage(10630002) {}

    // Then today isn't marked as a day without a patrol.
    bool IsPatrolOn = false;

    Task<bool> Show() override;
    void goBack() override { Hide(); }

    Q_INVOKABLE void OnClick_ToNextMonth() { begin(listMonth(m_month.addMonths(1))); }
    Q_INVOKABLE void OnClick_ToPrevMonth() { begin(listMonth(m_month.addMonths(-1))); }
    Q_INVOKABLE void OnClick_ToFinishedMissionDetail(int dayOfMonth)
    {
        begin(showDay(m_month.addDays(dayOfMonth - 1)));
    }
    Q_INVOKABLE void OnClick_ToFinishMissionDetailNext() { begin(showDay(detail->date().addDays(1))); }
    Q_INVOKABLE void OnClick_ToFinishMissionDetailPrev() { begin(showDay(detail->date().addDays(-1))); }

private:
    Task<> open();
    void clear();
    Task<> listMonth(QDate month);
    Task<> showDay(QDate day);
    Task<bool> haveMonth(QDate date);
    QDate today() const { return service->DateTimeNowRobotLocal().date(); }
    QDate earliestDay() const;

    QDate m_month; // Its first day.
};
