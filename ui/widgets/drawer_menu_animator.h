#pragma once

#include "engine/scene/component.h"

#include <QEasingCurve>

// Slides a drawer up to the lower edge of its parent, and down out of it. Input is blocked while it moves.
class DrawerMenuAnimator : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, animateRectTransform)
    // Hidden while the drawer is closed.
    SCENE_REF(QQuickItem, drawerMenuCanvas)
    SCENE_FIELD(int, animationCurve, QEasingCurve::OutCubic)
    SCENE_FIELD(double, duration, 0.35)

public:
    Q_INVOKABLE void Show();
    Q_INVOKABLE void Hide(bool noEffect = false);

protected:
    void awake() override { Hide(true); }
    void lateUpdate() override { place(m_openness); } // The window may change its shape.

private:
    Task<> slide(bool open);
    void place(double openness);

    TaskHandle m_sliding;
    double m_openness = 0;
};
