#pragma once

#include "engine/scene/component.h"

// When a finger on the switch between the usual view and the camera's means it: a tap does, and so does a good push
// towards the other side. Positions are units of the stage. See FloatingSwitch.qml.
class ArModeSlider : public Component {
    Q_OBJECT
    QML_ELEMENT
    // The switch in the camera view, which is pushed to the left.
    SCENE_FIELD(bool, nowARMode, false)
    // How far the finger has gone to the right, while it is down.
    VIEW_STATE(qreal, push, 0)

public:
    Q_INVOKABLE void PointerDownARModeSlider(qreal x);
    // Also once the finger has left the switch.
    Q_INVOKABLE void DragARModeSlider(qreal x);
    // Whichever of these comes first ends the press.
    Q_INVOKABLE void PointerUpARModeSlider() { release(-8); }
    Q_INVOKABLE void EndDragARModeSlider() { release(64); }
    Q_INVOKABLE void letGo();

signals:
    // After its sound.
    void flipped();

private:
    void release(qreal pushNeeded);

    std::optional<qreal> m_pushBeginDragPos;
};
