/*
 * Makes up sensor readings from the keys that are held. The event filter keeps the set of keys,
 * update() turns m_roll a little each frame, and read() derives both vectors from these unless a
 * test has set `scripted`.
 */
#include "engine/phone/motion_sensors.h"

#include <QKeyEvent>
#include <QQuaternion>
#include <QQuickWindow>

namespace {

constexpr float degreesPerSecond = 180;
constexpr double swingsPerSecond = 8;
constexpr float swingStrength = 2.5f;

} // namespace

MotionSensors::Readings MotionSensors::read() const
{
    if (scripted)
        return *scripted;
    const QQuaternion roll = QQuaternion::fromAxisAndAngle(0, 0, 1, m_roll);
    Readings readings{true, roll * QVector3D(0, -1, 0), roll * phone().acceleration()};
    // The sign changes eight times a second: at 0.1 s the factor is -1.25, at 0.2 s it is 2.5.
    if (m_heldKeys.contains(Qt::Key_S))
        readings.acceleration *=
            qint64(world().clock().now() * swingsPerSecond) % 2 ? swingStrength : -swingStrength / 2;
    return readings;
}

void MotionSensors::awake()
{
    world().root()->window()->installEventFilter(this);
}

void MotionSensors::update()
{
    const int side = int(m_heldKeys.contains(Qt::Key_Right)) - int(m_heldKeys.contains(Qt::Key_Left));
    const float most = float(world().clock().delta()) * degreesPerSecond;
    // A frame of 0.02 s turns at most 3.6 degrees, and the clamp stops exactly at the target. Both
    // arrows together cancel out and lead back to 0.
    m_roll += std::clamp(float(side) * 180 - m_roll, -most, most);
}

bool MotionSensors::eventFilter(QObject *, QEvent *event)
{
    if (event->type() == QEvent::KeyPress)
        m_heldKeys.insert(static_cast<QKeyEvent *>(event)->key());
    else if (event->type() == QEvent::KeyRelease && !static_cast<QKeyEvent *>(event)->isAutoRepeat())
        m_heldKeys.remove(static_cast<QKeyEvent *>(event)->key());
    else if (event->type() == QEvent::FocusOut)
        m_heldKeys.clear();
    return false;
}
