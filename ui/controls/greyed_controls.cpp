/*
 * Keeps a press on a disabled control from reaching what lies beneath it. An event filter on the
 * window sees each press before the items do, looks for the topmost grey control there, and lays
 * an invisible Cover over it that takes the press. The filter itself lets every event go on, so
 * the window finds the Cover in the usual way. A release takes it away again.
 */
#include "ui/controls/greyed_controls.h"

#include "engine/scene/world.h"
#include "ui/screen/focus_group.h"

#include <QQuickWindow>

namespace {

// Lies over the control, which gets no touches, nor does anything in it. It has no size, or a row would make room.
class Cover : public QQuickItem {
public:
    explicit Cover(QQuickItem *control) : m_control(control)
    {
        setAcceptedMouseButtons(Qt::LeftButton);
        // In a disabled parent the cover would be disabled too and get nothing, so it goes beside
        // the outermost disabled one. m_control stays the control itself, whose shape counts.
        while (!control->parentItem()->isEnabled())
            control = control->parentItem();
        setParentItem(control->parentItem());
        setZ(control->z());
        stackAfter(control);
    }

    bool contains(const QPointF &point) const override
    {
        return m_control && m_control->contains(mapToItem(m_control, point));
    }

protected:
    // Qt's own handlers ignore the event, which would send it on to the item below.
    void mousePressEvent(QMouseEvent *) override {}
    void mouseDoubleClickEvent(QMouseEvent *) override {}

private:
    QPointer<QQuickItem> m_control;
};

bool isGreyAt(const QQuickItem *control, QPointF place)
{
    // Tab stops tell controls from disabled words, which let a touch through.
    if (control->isEnabled() || !control->activeFocusOnTab() || !control->isVisible()
        || !control->contains(control->mapFromScene(place)))
        return false;
    // An item's own opacity says nothing of its parents', and any of them may also clip this place
    // away.
    for (const QQuickItem *item = control; item; item = item->parentItem()) {
        if (item->opacity() == 0 || (item->clip() && !item->contains(item->mapFromScene(place))))
            return false;
    }
    return true;
}

QQuickItem *greyControlAt(QPointF place)
{
    QList<QQuickItem *> found = SceneTree::all<QQuickItem>(world().root());
    found.removeIf([=](const QQuickItem *item) { // A screen inside a 3D room has places of its own.
        return !world().root()->isAncestorOf(item) || !isGreyAt(item, place);
    });
    // The order counts one as less when the other is drawn over it, so the greatest is on top.
    const auto top = std::ranges::max_element(found, [](auto *a, auto *b) { return isDrawnOver(b, a); });
    return top == found.end() ? nullptr : *top;
}

} // namespace

void GreyedControls::start()
{
    world().root()->window()->installEventFilter(this);
}

bool GreyedControls::eventFilter(QObject *, QEvent *event)
{
    if (!event->isPointerEvent())
        return false;
    for (const QEventPoint &finger : static_cast<QPointerEvent *>(event)->points()) {
        if (finger.state() == QEventPoint::Released)
            m_cover.reset();
        if (finger.state() != QEventPoint::Pressed)
            continue;
        QQuickItem *control = greyControlAt(finger.scenePosition());
        m_cover.reset(control ? new Cover(control) : nullptr);
    }
    return false;
}

#include "moc_greyed_controls.cpp"
