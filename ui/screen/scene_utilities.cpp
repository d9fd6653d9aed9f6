/*
 * Stateless helpers for scene logic: one works on vectors alone, the others go through the stage,
 * the touches or the view layers.
 */
#include "ui/screen/scene_utilities.h"

#include "engine/scene/input.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine3d/space/space.h"
#include "engine3d/space/view_layer.h"
#include "ui/screen/view_positions.h"

QVector3D MathUtility::GetNearestPointInLine(QVector3D a, QVector3D d, QVector3D p)
{
    // With unit length, the dot product is the distance along the line: from (1, 1, 0) along z,
    // the point (7, 7, -2) gives -2, hence (1, 1, -2).
    const QVector3D along = Space::normalized(d);
    return a + along * QVector3D::dotProduct(p - a, along);
}

QPointF RectTransformHelper::GetWorldCorner(const QQuickItem *rectTransform, int index)
{
    const QRectF area({}, rectTransform->size());
    // An item's y grows downwards, so its bottom left is (0, height).
    const std::array corners = {area.bottomLeft(), area.topLeft(), area.topRight(), area.bottomRight()};
    // The cast turns a negative index into a huge one, so one comparison rejects both ends.
    if (size_t(index) < corners.size())
        return world().stage().toScreen(rectTransform, corners[index]);
    Log::error("invalid index for GetWorldCorner");
    return {};
}

void Util::LayerUtility::NameToLayerRecursive(QObject *target, const QString &name)
{
    if (target)
        ViewLayer::put(target, name);
}

std::optional<QPointF> Util::TouchUtility::GetTouchScreenPos(const QQuickItem *canvas)
{
    const auto &touches = world().input().touches();
    if (touches.isEmpty())
        return std::nullopt;
    return Utility::ScreenPosToCanvasPos(canvas, touches.first().position);
}
