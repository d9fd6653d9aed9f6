/*
 * Converts points between world, view and screen, and chooses the camera that a view looks
 * through. The conversions all rest on viewSizeAt(), the extent of the view in metres at a depth;
 * the screen versions wrap the viewport ones and add the item's pixels. Sizes and camera
 * properties are read at each call, so nothing has to be refreshed.
 */
#include "engine3d/space/camera_3d.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine3d/space/axes.h"

#include <QQmlProperty>
#include <QtMath>

QQuickItem *Camera3D::view() const
{
    QObject *outer = object();
    while (outer && !outer->inherits("QQuick3DViewport"))
        outer = SceneTree::parent(outer);
    return static_cast<QQuickItem *>(outer);
}

float Camera3D::fieldOfView() const
{
    return object()->property("fieldOfView").toFloat();
}

void Camera3D::setFieldOfView(float degrees)
{
    object()->setProperty("fieldOfView", degrees);
}

QVector3D Camera3D::worldToViewportPoint(QVector3D point) const
{
    const QVector3D seen = transform()->inverseTransformDirection(point - transform()->position());
    const QVector2D size = viewSizeAt(seen.z());
    // A view without pixels, or a point in a perspective camera's own plane, leaves nothing to
    // divide by, so the middle stands in. Behind such a camera the sizes are negative and the
    // point comes out mirrored, so callers should look at z.
    if (size.x() == 0 || size.y() == 0)
        return {0.5f, 0.5f, seen.z()};
    return {seen.x() / size.x() + 0.5f, seen.y() / size.y() + 0.5f, seen.z()};
}

QVector3D Camera3D::viewportToWorldPoint(QVector3D point) const
{
    const QVector2D across = (point.toVector2D() - QVector2D(0.5f, 0.5f)) * viewSizeAt(point.z());
    return transform()->position() + transform()->transformDirection({across, point.z()});
}

QVector3D Camera3D::worldToScreenPoint(QVector3D point) const
{
    const QVector3D seen = worldToViewportPoint(point);
    const QQuickItem *item = view();
    // Items count y downwards and viewport points upwards, hence 1 - y.
    const QPointF inView(seen.x() * item->width(), (1 - seen.y()) * item->height());
    return {QVector2D(world().stage().toScreen(item, inView)), seen.z()};
}

QVector3D Camera3D::screenToWorldPoint(QVector3D point) const
{
    const QQuickItem *item = view();
    const QPointF inView = world().stage().fromScreen(item, point.toPointF());
    return viewportToWorldPoint({float(inView.x() / item->width()), float(1 - inView.y() / item->height()), point.z()});
}

Ray Camera3D::screenPointToRay(QPointF point) const
{
    // At depth 0 a perspective view has no extent, so its rays start at the camera itself.
    // Orthographic rays start across the camera's plane and run parallel.
    const QVector3D origin = screenToWorldPoint({QVector2D(point), 0});
    return {origin, Space::normalized(screenToWorldPoint({QVector2D(point), 1}) - origin)};
}

void Camera3D::switched(bool on)
{
    // Set before the search below, so that a camera going off can't choose itself.
    m_isOn = on;
    QQuickItem *item = view();
    if (!item)
        return;
    // A camera going on takes the view over at once; one going off hands it to the first other
    // that is on.
    const Camera3D *chosen = on ? this : nullptr;
    for (const Camera3D *other : SceneTree::all<Camera3D>(item)) {
        if (!chosen && other->m_isOn)
            chosen = other;
    }
    if (chosen)
        QQmlProperty::write(item, "camera", QVariant::fromValue(chosen->object()));
    SceneObject::setShown(item, chosen);
}

// How many metres the view is wide and high at that distance.
QVector2D Camera3D::viewSizeAt(float depth) const
{
    const QQuickItem *item = view();
    const QVector2D pixels(float(item->width()), float(item->height()));
    if (object()->inherits("QQuick3DOrthographicCamera")) {
        const QVector2D magnification(object()->property("horizontalMagnification").toFloat(),
                                      object()->property("verticalMagnification").toFloat());
        // The same at any depth: 800 pixels at a magnification of 2 are 400 cm, so 4 m.
        return pixels / magnification / Axes::unitsPerMetre;
    }
    // A field of 60 degrees at 2 m is 2 * 2 * tan(30°) = 2.31 m high; the width follows from the
    // item's proportions.
    const float height = 2 * depth * std::tan(qDegreesToRadians(fieldOfView() / 2));
    return pixels.y() > 0 ? pixels * height / pixels.y() : QVector2D();
}

#include "moc_camera_3d.cpp"
