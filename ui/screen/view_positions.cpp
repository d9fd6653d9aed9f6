/*
 * Turns positions between a Flickable's content, the screen, the 3D world and a canvas. To bring
 * an item to the middle, travelToCentre() works out the distance for both axes, the getters give
 * it the sign of their axis, and the setters write it to contentY or contentX. Canvas positions
 * pass through ViewportPosToCanvasPos().
 */
#include "ui/screen/view_positions.h"

#include "engine/scene/scroll.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine3d/space/camera_3d.h"

namespace {

qreal read(const QQuickItem *view, const char *property)
{
    return view->property(property).toReal();
}

// How far the content must have moved, along each axis, for the item to be in the middle.
QPointF travelToCentre(QQuickItem *view, const QQuickItem &item)
{
    // Sizes and positions may still be pending, so the layout is settled before they are read.
    SceneTree::layOut(view);
    const auto *content = view->property("contentItem").value<QQuickItem *>();
    const QPointF origin(read(view, "originX"), read(view, "originY"));
    const QPointF wanted =
        item.mapToItem(content, item.boundingRect().center()) - origin - view->boundingRect().center();
    // Content smaller than the view gives a negative room, and std::clamp() needs an upper bound
    // that is not below its lower one, hence the max with 0.
    const auto within = [](qreal travel, qreal room) { return std::clamp(travel, 0.0, std::max(0.0, room)); };
    return {within(wanted.x(), read(view, "contentWidth") - view->width()),
            within(wanted.y(), read(view, "contentHeight") - view->height())};
}

} // namespace

namespace Util::Utility {

void ResetScrollRectVerticalPos(QQuickItem *scrollView)
{
    Scroll::setVerticalPosition(scrollView, 1);
}

void SetScrollRectVerticalPos(QQuickItem *scrollView, qreal target)
{
    // A flick still under way would carry the content away from the position set here.
    QMetaObject::invokeMethod(scrollView, "cancelFlick");
    scrollView->setProperty("contentY", read(scrollView, "originY") + target);
}

void SetScrollRectVerticalPos(QQuickItem *scrollView, const QQuickItem &item)
{
    SetScrollRectVerticalPos(scrollView, GetScrollRectVerticalPos(scrollView, item));
}

qreal GetScrollRectVerticalPos(QQuickItem *scrollView, const QQuickItem &item)
{
    return travelToCentre(scrollView, item).y();
}

void SetScrollRectHorizonalPos(QQuickItem *scrollView, qreal target)
{
    // Targets are negative to the left: -400 with an origin of 0 sets contentX to 400.
    scrollView->setProperty("contentX", read(scrollView, "originX") - target);
}

void SetScrollRectHorizonalPos(QQuickItem *scrollView, const QQuickItem &item)
{
    SetScrollRectHorizonalPos(scrollView, GetScrollRectHorizonalPos(scrollView, item));
}

qreal GetScrollRectHorizonalPos(QQuickItem *scrollView, const QQuickItem &item)
{
    return -travelToCentre(scrollView, item).x();
}

QPointF ViewportPosToCanvasPos(const QQuickItem *canvas, QPointF position)
{
    // 0.5 is the middle of the view, so 0.75 on a canvas 800 wide gives 200.
    return {(position.x() - 0.5) * canvas->width(), (position.y() - 0.5) * canvas->height()};
}

QPointF WorldPosToCanvasPos(const QQuickItem *canvas, QVector3D position)
{
    for (const Camera3D *camera : SceneTree::all<Camera3D>(world().root())) {
        if (camera->isEnabled())
            return ViewportPosToCanvasPos(canvas, camera->worldToViewportPoint(position).toPointF());
    }
    // Without a camera that is on, the answer is the middle of the canvas.
    return {};
}

QPointF ScreenPosToCanvasPos(const QQuickItem *canvas, QPointF position)
{
    const QSizeF screen = world().stage().screenSize();
    return ViewportPosToCanvasPos(canvas, {position.x() / screen.width(), position.y() / screen.height()});
}

} // namespace Util::Utility
