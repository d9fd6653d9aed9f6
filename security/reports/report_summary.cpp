/*
 * Builds the short report of up to REPORT_NUM days, today first. SetupReportCoroutine() waits for
 * the reports and the missions, then addDay() appends each row with provisional words and starts a
 * look-up for each person found. Look-ups write by row number and are chained, so that names and
 * faces follow the order of the report. followSwitch() touches today's row alone.
 */
#include "security/reports/report_summary.h"

#include "core/time/date_utility.h"
#include "security/reports/report_lines.h"
#include "security/service/patrol_dialogs.h"

using enum eStringID;

Task<> ReportSummary::SetupReportCoroutine(TaskHandle missionsRead)
{
    stopTasks(); // The look-ups of the old rows.
    days.reset();
    notConnectedText = QString();
    if (!co_await service->loadRecentReports()) {
        notConnectedText = Security::text(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
        co_return;
    }
    // Today's row needs the missions: its words depend on IsNowMissionGetError and LatestMission.
    co_await missionsRead;

    const QDate today = service->DateTimeNowRobotLocal().date();
    const auto &birth = service->RobotDateOfBirth;
    addDay(today, true);
    // A robot born yesterday gets two rows, today's and yesterday's, as the day before is earlier
    // than its birth.
    for (QDate day = today.addDays(-1); days.count() < REPORT_NUM; day = day.addDays(-1)) {
        if (birth && day < service->UTCtoRobotLocal(*birth).date())
            break;
        addDay(day, false);
    }
}

void ReportSummary::followSwitch(bool isOn)
{
    const QString on = Security::text(QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_ON);
    const QString off = Security::text(QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_OFF);
    // Only the exact opposite text is swapped, so a find or an unknown state stays. The rows may
    // also not be there yet.
    if (days.count() > 0 && days.at(0)["message"] == (isOn ? off : on))
        days.change(0, {{"message", isOn ? on : off}});
}

void ReportSummary::addDay(QDate day, bool isToday)
{
    // What a day without a report says, unless one of the cases below replaces it.
    ReportLines::Summary summary{!isToday                        ? QUOR_STR_STU_SECURITY_LOG_NORECORD_NOT_WORKSET
                                 : service->IsNowMissionGetError ? QUOR_STR_STU_GENERAL_UNKNOWN
                                                                 : QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_OFF};
    if (const auto report = service->ReportManager.GetReport(day))
        summary = ReportLines::summaryOf(*report);
    else if (isToday && !service->IsNowMissionGetError && !service->ReportManager.hasEntry(day)
             && service->LatestMission && service->LatestMission->active)
        summary = {QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_ON};

    const QString dateText =
        isToday ? Security::text(QUOR_STR_LBL_SECURITY_TODAY) : Util::DateUtility::ToMMDD(day.month(), day.day());
    days.append({{{"dateText", dateText},
                  {"message", Security::text(summary.message)},
                  {"isLoading", !summary.personIds.isEmpty()},
                  {"faceCount", 0}}});
    TaskHandle last;
    // For A, B and C, B gets the handle of A, and C that of B.
    for (const QString &id : summary.personIds)
        last = run(ApplyFindTargetPerson(days.count() - 1, id, last));
}

Task<> ReportSummary::ApplyFindTargetPerson(int row, QString personId, TaskHandle before)
{
    // The request goes out at once; only the writing waits for its turn.
    const auto person = co_await PatrolService::findPersonToVisit(personId);
    co_await before; // The line names the first whom the robot found, whoever's answer is the first.
    days.change(row, {{"isLoading", false}});
    if (!person)
        co_return;
    // Also the index of the next face. If A isn't on the list but B and C are, B takes place 0 and
    // the words for one person. C then finds a count of 1, takes place 1 and changes the words to
    // those for several, still with B's name.
    const int place = days.at(row)["faceCount"].toInt();
    const QString firstName = days.at(row).value("firstName", person->name).toString();
    const eStringID message =
        place == 0 ? QUOR_STR_STU_SECURITY_LOG_KNOWN_PERSON : QUOR_STR_STU_SECURITY_LOG_KNOWN_PERSONS;
    days.change(
        row,
        {{"firstName", firstName}, {"message", Security::textAbout(message, firstName)}, {"faceCount", place + 1}});
    // Runs on its own, so that the next person doesn't wait for this picture.
    run(loadFace(row, place, person->photoETag));
}

Task<> ReportSummary::loadFace(int row, int place, QString photoETag)
{
    constexpr int size = 64;
    const QImage face = co_await PatrolService::LoadFaceImage(photoETag, size);
    days.change(row, {{"face" + QString::number(place), face}});
}

#include "moc_report_summary.cpp"
