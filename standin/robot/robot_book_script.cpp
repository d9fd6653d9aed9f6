/*
 * Shows a book's pages one by one, as timed steps that publish each page through the "brain"
 * record.
 */
#include "standin/cloud.h"

namespace standin {

// Nothing for a behaviour that is no book.
void ScriptedRobot::readAloud(const QString &appId, const QString &behaviorId) const
{
    constexpr int stepsPerPage = 4;
    const QString reading = m_cloud->newId("reading");
    data("reading").set(reading);
    // A second call overwrites the id, so the older reading's next step returns false and its
    // remaining pages are dropped.
    const Step goesOn = [reading](const ScriptedRobot &robot) { return robot.data("reading").text() == reading; };

    QList<Step> steps;
    for (const Data &page : m_cloud->data("readings")[appId][behaviorId].children()) {
        // With 4 steps per page, the first page appears at step 4, the second at step 8.
        steps += QList<Step>(stepsPerPage - 1, goesOn);
        steps.append([goesOn, option = page.text()](const ScriptedRobot &robot) {
            if (!goesOn(robot))
                return false;
            robot.data("mind/behavior/execution").set(Object{{"action", "reading"}, {"option", option}});
            robot.data("brain").set(robot.data("mind").value());
            robot.report("brain");
            return true;
        });
    }
    play(steps);
}

} // namespace standin
