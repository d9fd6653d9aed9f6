#pragma once

#include <functional>

namespace quor_06_play {

// How far the camera turns away from the owner's own angle, so that no wall behind it pushes it into the robot.
class FreeSide {
public:
    // How far from the robot the camera can stand after a turn, up to a metre.
    using Room = std::function<float(float turn)>;

    void follow(const Room &room, float seconds);
    void cut(const Room &room);
    float turn() const { return m_turn; }

private:
    void choose(const Room &room, float seconds);

    float m_turn = 0;
    float m_speed = 0;
    float m_goal = 0;
    float m_secondsOwnIsFree = 0;
};

} // namespace quor_06_play
