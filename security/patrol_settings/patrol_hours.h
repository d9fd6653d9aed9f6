#pragma once

#include "core/texts/string_id.h"

#include <QTime>

// The windows of four hours in which a patrol can take place, by the robot's own clock.
namespace PatrolHours {

constexpr int count = 13;
constexpr int DEFAULT_SCHEDULE_INDEX = 6;

eStringID textOf(int window);
QTime startUtcOf(int window, int robotOffsetHours);
// Of a mission's `occurrenceUTC`; nothing when no window starts then.
std::optional<int> windowOf(const QString &occurrenceUtc, int robotOffsetHours);

} // namespace PatrolHours
