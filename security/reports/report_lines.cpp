/*
 * Turns a report into message ids without asking the service: detailOf() gives the events of a
 * day, summaryOf() one line for all of it. Both pass on the ids of people, not names, so a caller
 * can show the words for an unknown person until a look-up succeeds. The order of the checks
 * matters, as early returns pick out the special cases.
 */
#include "security/reports/report_lines.h"

using namespace Patrol;
using enum eStringID;

namespace ReportLines {
namespace {

Line lineOf(const Record::Task &task)
{
    const auto time = TaskTimeEnded(task);
    // Of the three goals, this one alone carries a person id and so makes the caller look up a
    // name.
    if (is(task.goalType, GOAL_TYPE::find_target_person))
        return {QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON, time, task.objectiveID};
    if (is(task.goalType, GOAL_TYPE::find_person))
        return {QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON, time};
    if (is(task.goalType, GOAL_TYPE::move_to_marker))
        return {QUOR_STR_STU_SECURITY_LOG_POINT_01_ARRIVAL, time};
    // Another goal still gets a line, with its time but no words.
    return {std::nullopt, time};
}

} // namespace

QList<Line> detailOf(const std::optional<Record::PatrolReport> &report, bool isToday)
{
    if (!report)
        return {
            {isToday ? QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_OFF : QUOR_STR_STU_SECURITY_LOG_NORECORD_NOT_WORKSET}};
    const auto state = enumFromName<PATROL_STATE>(report->patrolState);
    const bool wasStopped = !report->canceledTasks.isEmpty();
    if (state == PATROL_STATE::BEFORE_PATROL)
        return {{QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_ON}};
    if (state == PATROL_STATE::PREPARING_FOR_PATROL)
        return {{QUOR_STR_STU_SECURITY_LOG_PATROL_IDLE, report->startedAt}};
    // A stopped patrol goes on even with no task done: it gets a start line at startedAt and a
    // stop line at endedAt.
    if (state == PATROL_STATE::NO_COMPLETED_TASKS && !wasStopped)
        return {{QUOR_STR_STU_SECURITY_LOG_NORECORD_NOT_START}};

    QList<Line> lines{{QUOR_STR_STU_SECURITY_LOG_PATROL_START, report->startedAt}};
    for (const auto &[time, task] : SortedTasks(*report, true)) {
        if (state != PATROL_STATE::NO_COMPLETED_TASKS && is(task.state, TASK_STATE::COMPLETED))
            lines.append(lineOf(task));
    }
    // A stop outweighs completion, so one canceled task is enough for the stop line. A patrol
    // still under way without any gets no closing line.
    if (wasStopped)
        lines.append({QUOR_STR_STU_SECURITY_LOG_PATROL_STOP, report->endedAt});
    else if (state == PATROL_STATE::PATROL_COMPLETED)
        lines.append({QUOR_STR_STU_SECURITY_LOG_PATROL_END, report->endedAt});
    return lines;
}

Summary summaryOf(const Record::PatrolReport &report)
{
    // Finds come before the patrol's state, so a patrol under way that has met somebody is summed
    // up by the find.
    const auto found = enumFromName<FIND_PERSON_STATE>(report.findPersonState);
    if (found == FIND_PERSON_STATE::FOUND_SOMEONE)
        return {QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON};
    if (found == FIND_PERSON_STATE::FOUND_MANY_KNOWN_PERSON || found == FIND_PERSON_STATE::FOUND_ONE_KNOWN_PERSON) {
        Summary summary{QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON};
        // The order of the ids decides whose name the summary line shows.
        for (const auto &[time, task] : SortedTasks(report, false)) {
            if (is(task.goalType, GOAL_TYPE::find_target_person))
                summary.personIds.append(task.objectiveID);
        }
        return summary;
    }

    const auto state = enumFromName<PATROL_STATE>(report.patrolState);
    if (state == PATROL_STATE::BEFORE_PATROL)
        return {QUOR_STR_STU_SECURITY_LOG_BEFORE_PATROL_ON};
    if (state == PATROL_STATE::PREPARING_FOR_PATROL)
        return {QUOR_STR_STU_SECURITY_LOG_PATROL_IDLE};
    if (state == PATROL_STATE::ON_PATROL)
        return {QUOR_STR_STU_SECURITY_LOG_PATROL_START};
    if (state == PATROL_STATE::NO_COMPLETED_TASKS && report.canceledTasks.isEmpty())
        return {QUOR_STR_STU_SECURITY_LOG_NORECORD_NOT_START};
    // Left over are, for example, a completed patrol that found nobody and one stopped before any
    // task was done.
    return {QUOR_STR_STU_SECURITY_LOG_UNDISCOVERED};
}

} // namespace ReportLines
