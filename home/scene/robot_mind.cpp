/*
 * Turns a memory text into the stored mind of one robot, and derives its personality from openness
 * and extroversion.
 */
#include "home/scene/robot_mind.h"

#include "core/json/json.h"
#include "core/state/global_params.h"
#include "server/rest/brain_memory.h"

std::shared_ptr<const blain_memory> RobotMind::store(const QString &cdid, const QString &memoryText)
{
    GlobalParams &app = GlobalParams::GetInstance();
    const auto robot = app.FindRobotInfo(cdid);
    auto read = Json::read<blain_memory>(memoryText);
    // Checked before anything is written, so an unknown robot or unreadable text changes nothing.
    if (!robot || !read)
        return nullptr;

    const auto memory = std::make_shared<const blain_memory>(std::move(*read));
    // Passes the known details back as they are; the personality alone is new.
    app.SetRobotInfo(cdid, robot->name, robot->gender, robot->birthDay, robot->userSetupCompleted, robot->modelNumber,
                     robot->bodyColor, robot->firmwareVersion,
                     RobotInfo::GetPersonality(memory->characteristics.openness, memory->characteristics.extroversion));
    app.SetRobotBrainMemory(cdid, memory);
    return memory;
}
