/*
 * Repeats a step sound while the robot moves, with a pause that shrinks as speed grows.
 */
#include "robot3d/robot/ozle_foot_step.h"

#include "engine/scene/world.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {
namespace {

constexpr double INTERVAL_TIME_MIN = 0.2;
constexpr double INTERVAL_TIME_MAX = 1.2;

} // namespace

void OZLEFootStep::PlaySE()
{
    audioSource->setVolume(soundManager::GetVoiceVolume());
    audioSource->playOneShot(m_clip);
}

void OZLEFootStep::update()
{
    if (!m_clip || !movement)
        return;
    const float speed = movement->GetSpeedForFootStep();
    // Any change of speed restarts the wait, so steps sound only while the speed holds steady.
    if (std::exchange(m_speedNow, speed) != speed)
        m_time = 0;
    if (speed <= 0)
        return;
    m_time += world().clock().delta();
    // Speed 0.5 waits 0.7; from speed 1 upwards the wait stays at 0.2.
    if (m_time > std::max(INTERVAL_TIME_MAX - speed, INTERVAL_TIME_MIN)) {
        PlaySE();
        m_time = 0;
    }
}

} // namespace quor_06_play

#include "moc_ozle_foot_step.cpp"
