/*
 * Turns Qt's touch, mouse and wheel events into calls on a TouchRouter, with positions changed to
 * screen points. A press looks up the object under it and collects the gestures there; later moves
 * and the release pass on only the finger's id and place. The wheel skips the lookup and goes to
 * the gestures on the background.
 */
#include "engine3d/touch/touch_layer.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine3d/space/camera_3d.h"

#include <QQuick3DObject>

namespace {
constexpr int mouseFinger = -1;
constexpr float pickDistance = 30;
// Raised to the number of notches: two give 1.1664, and two back give its inverse, so the zoom
// returns to where it was.
constexpr float scalePerNotch = 1.08f;
constexpr float degreesPerNotch = 6;
} // namespace

TouchLayer::TouchLayer(QQuickItem *parent) : QQuickItem(parent)
{
    setAcceptTouchEvents(true);
    setAcceptedMouseButtons(Qt::LeftButton);
}

// The router exists only from here on, and the event handlers rely on it.
void TouchLayer::componentComplete()
{
    QQuickItem::componentComplete();
    m_router = world().add<TouchRouter>(this);
}

void TouchLayer::touchEvent(QTouchEvent *event)
{
    if (event->type() == QEvent::TouchCancel)
        return m_router->cancel();
    bool isTaken = false;
    for (const QEventPoint &point : event->points())
        isTaken |= take(point.id(), point);
    event->setAccepted(isTaken);
}

void TouchLayer::mousePressEvent(QMouseEvent *event)
{
    event->setAccepted(take(mouseFinger, event->point(0)));
}

void TouchLayer::mouseMoveEvent(QMouseEvent *event)
{
    take(mouseFinger, event->point(0));
}

void TouchLayer::mouseReleaseEvent(QMouseEvent *event)
{
    take(mouseFinger, event->point(0));
}

void TouchLayer::wheelEvent(QWheelEvent *event)
{
    const auto watchers = TouchRouter::gesturesOn({m_background});
    event->setAccepted(!watchers.isEmpty());
    const QPointF at = world().stage().toScreen(this, event->position());
    // Both axes are added because some platforms report the wheel sideways while Shift is held. A
    // delta of 240 makes two notches, one of 60 half a notch.
    const float notches =
        float(event->angleDelta().x() + event->angleDelta().y()) / int(QWheelEvent::DefaultDeltasPerStep);
    if (event->modifiers() & Qt::ShiftModifier)
        m_router->turnWheel(at, watchers, 1, notches * degreesPerNotch);
    else
        m_router->turnWheel(at, watchers, std::pow(scalePerNotch, notches), 0);
}

bool TouchLayer::take(int id, const QEventPoint &point)
{
    const QPointF at = world().stage().toScreen(this, point.position());
    if (point.state() != QEventPoint::Pressed) {
        // The move goes ahead of the release, so the gestures see where the finger was lifted.
        m_router->move(id, at);
        if (point.state() == QEventPoint::Released)
            m_router->release(id);
        return true;
    }

    const RaycastHit hit = pick(at);
    QObjectList touched;
    // Climbs from the object hit to its parents until one isn't a 3D object. With no hit the loop
    // doesn't run, and only the background is asked.
    for (QObject *node = hit.object(); qobject_cast<QQuick3DObject *>(node); node = SceneTree::parent(node))
        touched.append(node);
    const auto watchers = TouchRouter::gesturesOn(touched << m_background);
    m_router->press(id, at, watchers, hit);
    return !watchers.isEmpty();
}

RaycastHit TouchLayer::pick(QPointF at) const
{
    const Camera3D *camera = m_camera ? SceneTree::get<Camera3D>(m_camera) : nullptr;
    if (!camera || !camera->isEnabled())
        return {};
    const PhysicsSpace *space = PhysicsSpace::around(m_camera);
    // A solid collider takes the touch or a touchable trigger does, whichever comes first; other
    // triggers let it through.
    for (const RaycastHit &hit :
         space->raycastAll(camera->screenPointToRay(at), pickDistance, PhysicsSpace::HitTriggers)) {
        if (!hit.collider->isTrigger || hit.collider->isTouchable)
            return hit;
    }
    return {};
}

#include "moc_touch_layer.cpp"
