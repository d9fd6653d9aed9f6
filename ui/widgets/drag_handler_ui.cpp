/*
 * The event filter only records where the pointer is, and update() turns the way from one frame to
 * the next into the delta, so several moves within a frame count as one.
 */
#include "ui/widgets/drag_handler_ui.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

void DragHandlerUI::awake()
{
    item()->setAcceptedMouseButtons(Qt::LeftButton);
    // Keeps a Flickable around the item from taking over the drag.
    item()->setKeepMouseGrab(true);
    item()->installEventFilter(this);
}

void DragHandlerUI::update()
{
    if (m_isDragging)
        m_dragDelta = currentDragPosition - std::exchange(previousFrameDragPosition, currentDragPosition);
}

bool DragHandlerUI::eventFilter(QObject *, QEvent *event)
{
    const auto position = [&] { return world().stage().flipped(static_cast<QMouseEvent *>(event)->scenePosition()); };
    if (!isEnabled())
        return false;
    switch (event->type()) {
    case QEvent::MouseButtonPress:
        m_isDragging = true;
        // Both start equal: a press at x 100 and a move to 130 give 30, not a jump from the last
        // drag's end.
        previousFrameDragPosition = currentDragPosition = position();
        event->accept();
        return true;
    case QEvent::MouseMove: currentDragPosition = position(); return true;
    case QEvent::MouseButtonRelease:
    case QEvent::UngrabMouse: m_isDragging = false; return false;
    default: return false;
    }
}

#include "moc_drag_handler_ui.cpp"
