/*
 * Converts between a patrol window's index, its text and its start in UTC. Window 0 is 7 o'clock
 * in the robot's time, and each further one starts an hour later.
 */
#include "security/patrol_settings/patrol_hours.h"

namespace PatrolHours {
namespace {

using enum eStringID;
constexpr int firstHour = 7;
constexpr eStringID texts[count] = {
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0700, QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0800,
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_0900, QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1000,
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1100, QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1200,
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1300, QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1400,
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1500, QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1600,
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1700, QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1800,
    QUOR_STR_STU_SECURITY_CONF_PATROL_TIME_1900,
};

} // namespace

eStringID textOf(int window)
{
    return texts[window];
}

QTime startUtcOf(int window, int robotOffsetHours)
{
    // Wraps at midnight: window 0 at an offset of 9 gives 22:00.
    return QTime(firstHour + window, 0).addSecs(-robotOffsetHours * 3600);
}

std::optional<int> windowOf(const QString &occurrenceUtc, int robotOffsetHours)
{
    // Takes minute and hour only: "0 4 * * *" is 04:00, which at an offset of 9 is window 6. Other
    // minutes match no window.
    const QTime start = QTime::fromString(occurrenceUtc.section(' ', 0, 1), "m H");
    for (int window = 0; window < count; ++window) {
        if (startUtcOf(window, robotOffsetHours) == start)
            return window;
    }
    return std::nullopt;
}

} // namespace PatrolHours
