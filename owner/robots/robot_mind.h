#pragma once

#include "engine/tasks/task.h"

#include <QString>
#include <memory>

struct blain_memory;

namespace RobotMind {

// Tells a robot to put its brain memory on the server.
constexpr auto startMessage = "/zr/brain/memory/start";

// Keeps a brain memory, and the personality that follows from it, in the robot's record.
// None for a text that can't be read, which changes nothing.
std::shared_ptr<const blain_memory> store(const QString &cdid, const QString &memoryText);

// Reads the memory without any error popup, and stores it. False when none came.
Task<bool> SetRobotPersonalityCroutine(QString cdid);

} // namespace RobotMind
