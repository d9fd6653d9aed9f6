#include "robot3d/camera/feed_mode_camera.h"

namespace quor_06_play {

void FeedModeCameraGestureController::switched(bool on)
{
    if (on) {
        m_position = camera()->position();
        lateUpdate();
    }
    listenToGestures(on);
}

void FeedModeCameraGestureController::lateUpdate()
{
    camera()->setPose({m_position, Space::lookRotation(target() - m_position)});
}

void FeedModeCameraGestureController::OnTranslate(float h, float v)
{
    // The turn about the vertical comes last: after it, this axis would no longer be the one to tilt about.
    const QVector3D axis = Space::euler(0, Space::yaw(Space::lookRotation(target() - m_position)), 0) * Space::right;
    const float pitchStep = std::clamp(-verticalRotationFactor * v, -focusAngularVelocityMax, focusAngularVelocityMax);
    QVector3D offset = Space::angleAxis(pitchStep, axis) * (m_position - target());

    // One more step from either limit still stays clear of the floor and of straight above.
    const float margin = focusAngularVelocityMax + 1;
    const float elevation = Space::wrap180(Space::eulerAngles(Space::lookRotation(-offset)).x());
    offset = Space::angleAxis(std::clamp(elevation, margin, 90 - margin) - elevation, axis) * offset;
    m_position = target() + Space::angleAxis(horizontalRotationFactor * h, Space::up) * offset;
}

void FeedModeCameraGestureController::OnScale(float s)
{
    float move = (s - 1) * forwardMoveFactor;
    if (std::abs(move) >= forwardMoveActiveMinDistance)
        move = forwardMoveActiveMinDistance * 0.99f;
    const QVector3D direction = Space::normalized(target() - m_position);
    m_position += direction * move;

    const float distance = m_position.distanceToPoint(target());
    if (distance < forwardMoveActiveMinDistance)
        m_position = target() - direction * forwardMoveActiveMinDistance * 1.01f;
    else if (distance > forwardMoveActiveMaxDistance)
        m_position = target() - direction * forwardMoveActiveMaxDistance * 1.01f;
}

} // namespace quor_06_play

#include "moc_feed_mode_camera.cpp"
