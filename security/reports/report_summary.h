#pragma once

#include "security/service/patrol_service.h"
#include "ui/lists/row_model.h"

// Today and the two days before, a line each, with the faces of those whom the robot met.
class ReportSummary : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolReportSummary)
    SCENE_REF(quor_1063_hontai_security_SM, service)
    VIEW_STATE(QString, notConnectedText, {})
    VIEW_ROWS(days)

public:
    static constexpr int REPORT_NUM = 3;

    // `missionsRead` is what finds out whether the patrol is on.
    Task<> SetupReportCoroutine(TaskHandle missionsRead);
    // Today's line changes with the switch, unless it already tells of a patrol.
    void followSwitch(bool isOn);

private:
    void addDay(QDate day, bool isToday);
    Task<> ApplyFindTargetPerson(int row, QString personId, TaskHandle before);
    Task<> loadFace(int row, int place, QString photoETag);
};
