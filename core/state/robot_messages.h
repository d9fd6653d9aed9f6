#pragma once

#include "core/state/robot_info.h"
#include "core/texts/string_id.h"

namespace Util::Utility {

// Why a robot in a special state can't share a trick, play, start the security view, or do anything else.
// Nothing for a robot that is in none.
std::optional<QString> GetErrActShareMessage(const RobotInfo &ri);
std::optional<QString> GetGudOzleScrnMessage(const RobotInfo &ri);
std::optional<QString> GetErrBrovanMessage(const RobotInfo &ri);
std::optional<QString> GetErrNotNormalModeMessage(const RobotInfo &ri);

// The label of the field for how a name is read, by the robot's language.
eStringID GetHowToReadStringId(const QString &lang);

} // namespace Util::Utility
