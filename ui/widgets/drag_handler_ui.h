#pragma once

#include "engine/scene/component.h"

// Measures, frame by frame, a drag that begins on its item. It takes the item's touches for itself.
class DragHandlerUI : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    bool IsDragging() const { return m_isDragging; }
    // In screen pixels since the frame before. It keeps its last value when the finger lifts.
    QPointF DragDelta() const { return m_dragDelta; }

protected:
    void awake() override;
    void switched(bool) override { m_isDragging = false; }
    void update() override;
    bool eventFilter(QObject *, QEvent *event) override;

private:
    QPointF currentDragPosition, previousFrameDragPosition, m_dragDelta;
    bool m_isDragging = false;
};
