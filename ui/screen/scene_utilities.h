#pragma once

#include <QPointF>
#include <QVector3D>

#include <optional>

class QObject;
class QQuickItem;

namespace MathUtility {

// On the line through `a` with direction `d`; `a` itself when `d` has no length.
QVector3D GetNearestPointInLine(QVector3D a, QVector3D d, QVector3D p);

} // namespace MathUtility

namespace RectTransformHelper {

// The screen position of corner 0 to 3: bottom left, top left, top right, bottom right.
QPointF GetWorldCorner(const QQuickItem *rectTransform, int index);

} // namespace RectTransformHelper

namespace Util::LayerUtility {

void NameToLayerRecursive(QObject *target, const QString &name);

} // namespace Util::LayerUtility

namespace Util::TouchUtility {

// Where the first finger is, in the canvas's units from its centre with y up. None without a touch.
std::optional<QPointF> GetTouchScreenPos(const QQuickItem *canvas);

} // namespace Util::TouchUtility
