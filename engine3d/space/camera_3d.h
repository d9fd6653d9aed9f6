#pragma once

#include "engine3d/space/component_3d.h"

// The logic's view of a PerspectiveCamera or OrthographicCamera; `SceneCamera` brings one along. The view that the
// camera stands in looks through it while it is on, and is not drawn while none of its cameras is.
//
// A viewport point counts from 0 to 1 across the view, a screen point in pixels of the whole screen. Both start at
// the bottom left, and their z is the distance in metres in front of the camera.
class Camera3D : public Component3D {
    Q_OBJECT
    QML_ELEMENT
public:
    using Component3D::Component3D;

    QQuickItem *view() const;
    // In degrees, from bottom to top.
    float fieldOfView() const;
    void setFieldOfView(float degrees);

    QVector3D worldToViewportPoint(QVector3D point) const;
    QVector3D viewportToWorldPoint(QVector3D point) const;
    QVector3D worldToScreenPoint(QVector3D point) const;
    QVector3D screenToWorldPoint(QVector3D point) const;
    Ray screenPointToRay(QPointF point) const;

protected:
    void switched(bool on) override;

private:
    QVector2D viewSizeAt(float depth) const;

    bool m_isOn = false;
};
