#pragma once

#include <QPointF>
#include <QVector3D>

class QQuickItem;

namespace Util::Utility {

// A scroll view is any Flickable. Its vertical position grows from 0 as the content moves up, and its horizontal
// position falls below 0 as the content moves left. Given an item of the content, it is brought to the middle.
void ResetScrollRectVerticalPos(QQuickItem *scrollView);
void SetScrollRectVerticalPos(QQuickItem *scrollView, qreal target);
void SetScrollRectVerticalPos(QQuickItem *scrollView, const QQuickItem &item);
qreal GetScrollRectVerticalPos(QQuickItem *scrollView, const QQuickItem &item);
void SetScrollRectHorizonalPos(QQuickItem *scrollView, qreal target);
void SetScrollRectHorizonalPos(QQuickItem *scrollView, const QQuickItem &item);
qreal GetScrollRectHorizonalPos(QQuickItem *scrollView, const QQuickItem &item);

// From the middle of a canvas that fills the camera's view, with y up, as Stage::setLocalPosition() takes it.
QPointF ViewportPosToCanvasPos(const QQuickItem *canvas, QPointF position);
// Through the first camera of the scene that is on.
QPointF WorldPosToCanvasPos(const QQuickItem *canvas, QVector3D position);
QPointF ScreenPosToCanvasPos(const QQuickItem *canvas, QPointF position);

} // namespace Util::Utility
