/*
 * Fills the lines of one day. SetDate() empties the view, then SetReport() appends the lines and
 * starts a look-up for each line with a person, which adds the name and later the face. Look-ups
 * address their line by its number.
 */
#include "security/reports/report_detail.h"

#include "core/time/date_utility.h"
#include "security/reports/report_lines.h"
#include "security/service/patrol_dialogs.h"

void ReportDetail::SetDate(QDate day)
{
    // A look-up left running would write into a line of the next day.
    stopTasks();
    lines.reset();
    m_date = day;
    dateText = Util::DateUtility::ToMMDD(day.month(), day.day());
    notConnectedText = QString();
    hasPreviousDay = false;
    hasNextDay = false;
}

void ReportDetail::SetReport(const std::optional<PatrolRecord::PatrolReport> &report)
{
    for (const auto &line : ReportLines::detailOf(report, m_date == service->DateTimeNowRobotLocal().date())) {
        lines.append({{{"time", line.time ? service->UTCtoRobotLocal(*line.time).toString("HH:mm") : ""},
                       {"message", line.message ? Security::text(*line.message) : ""},
                       {"isLoading", line.personId.has_value()}}});
        if (line.personId)
            run(fillInPerson(lines.count() - 1, *line.personId));
    }
}

Task<> ReportDetail::fillInPerson(int line, QString personId)
{
    constexpr int faceSize = 256;
    const auto person = co_await PatrolService::findPersonToVisit(personId);
    // Comes before the check, so that the line stops loading even if nobody is found and keeps its
    // first words.
    lines.change(line, {{"isLoading", false}});
    if (!person)
        co_return;
    const QString message = Security::textAbout(eStringID::QUOR_STR_STU_SECURITY_LOG_KNOWN_PERSON, person->name);
    lines.change(line, {{"message", message}, {"hasFace", true}});
    const QImage face = co_await PatrolService::LoadFaceImage(person->photoETag, faceSize);
    lines.change(line, {{"face", face}});
}

#include "moc_report_detail.cpp"
