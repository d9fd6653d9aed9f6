/*
 * Picks a turn with enough room and swings towards it. Both follow and cut let choose set m_goal;
 * follow then approaches it with limited speed and acceleration, while cut jumps there.
 */
#include "robot3d/camera/free_side.h"

#include "engine3d/space/space.h"

#include <algorithm>
#include <cmath>

namespace quor_06_play {
namespace {

constexpr float tooNear = 0.55f, farEnough = 1;
constexpr float secondsBeforeReturn = 1; // The robot may only be passing a gap.
constexpr int sides = 24;
constexpr float topSpeed = 150, acceleration = 800, slowingDown = 5;

} // namespace

void FreeSide::follow(const Room &room, float seconds)
{
    choose(room, seconds);
    // Beyond 30 degrees from the goal the top speed holds; at 10 degrees it is down to 50, so the
    // swing eases out.
    const float speed = std::clamp(Space::wrap180(m_goal - m_turn) * slowingDown, -topSpeed, topSpeed);
    m_speed += std::clamp(speed - m_speed, -acceleration * seconds, acceleration * seconds);
    m_turn = Space::wrap180(m_turn + m_speed * seconds);
}

void FreeSide::cut(const Room &room)
{
    // Passing the whole waiting time lets a free owner's side win at once.
    choose(room, secondsBeforeReturn);
    m_turn = m_goal;
    m_speed = 0;
}

void FreeSide::choose(const Room &room, float seconds)
{
    m_secondsOwnIsFree = room(0) < farEnough ? 0 : m_secondsOwnIsFree + seconds;
    if (m_secondsOwnIsFree >= secondsBeforeReturn)
        m_goal = 0;

    float most = room(m_goal);
    if (most >= tooNear)
        return;
    const auto away = [this](float turn) { return std::abs(Space::wrap180(turn - m_turn)); };
    for (int side = 0; side < sides; ++side) {
        const float turn = 360.0f / sides * float(side);
        const float here = room(turn);
        // Equal sides go to the one nearest the present turn, for the shortest swing.
        if (here > most || (here == most && away(turn) < away(m_goal))) {
            most = here;
            m_goal = turn;
        }
    }
}

} // namespace quor_06_play
