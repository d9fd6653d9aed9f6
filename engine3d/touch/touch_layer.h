#pragma once

#include "engine3d/touch/touch_router.h"

#include <QQuickItem>

// Brings the touches on its area to the gestures. It is an item like any other: controls and layers above it are
// asked first, and a touch that none of its gestures sees goes on to what lies below.
//
// A touch is seen by the gestures on the object whose collider it hits through `camera`, on the 3D objects around
// that one, and on `background`. Without settings it serves the gestures placed in the layer itself.
class TouchLayer : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QObject *camera MEMBER m_camera)
    Q_PROPERTY(QObject *background MEMBER m_background)
public:
    explicit TouchLayer(QQuickItem *parent = nullptr);

protected:
    void componentComplete() override;
    void touchEvent(QTouchEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;
    void touchUngrabEvent() override { m_router->cancel(); }
    void mouseUngrabEvent() override { m_router->cancel(); }

private:
    bool take(int id, const QEventPoint &point);
    RaycastHit pick(QPointF at) const;

    QPointer<QObject> m_camera;
    QPointer<QObject> m_background = this;
    TouchRouter *m_router = nullptr;
};
