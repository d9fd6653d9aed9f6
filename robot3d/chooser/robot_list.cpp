/*
 * Rebuilds the rows of the robot chooser from a list of robots and passes their clicks on as
 * picked.
 */
#include "robot3d/chooser/robot_list.h"

#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "robot3d/robot/mivo_utility.h"

void RobotList::fill(Row &row, int id, const RobotInfo &robot)
{
    const std::optional<QDateTime> birthday = robot.GetBirthDay();
    row.Setup(robot.cdid, id, robot.name, GlobalParams::GetGenderString(robot.gender),
              birthday ? Util::DateUtility::ToYYYYMMDD(*birthday) : "", "", robot.cdid == app().cdid(),
              robot.hospitalized, robot.patrolling, robot.brovanMode(), robot.developmentMode(), robot.primMode());
    row.portrait = Util::MivoUtility::GetMivoModelIconSprite(shared<quor_06_play::OZLEIconConfig>(), robot.bodyColor);
}

void RobotList::show(const QList<RobotInfo> &robots)
{
    // Empties m_rows before the rows are destroyed, so no dead pointer stays in it and the ids
    // below start at 0 again.
    for (const Row *row : std::exchange(m_rows, {}))
        world().destroy(row->object());
    for (const RobotInfo &robot : robots) {
        Row *row = world().spawn<Row>("RobotRow", object());
        // The row isn't in m_rows yet, so the size is its index.
        fill(*row, int(m_rows.size()), robot);
        connect(row, &Row::m_OnClick, this, &RobotList::picked);
        m_rows.append(row);
    }
}

#include "moc_robot_list.cpp"
