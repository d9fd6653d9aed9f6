/*
 * Turns an item's place into a scroll position, and holds two components that return a view to its
 * top. Both watch for a change and act on it in a later update or frame, not at the moment it
 * happens.
 */
#include "ui/widgets/scrolling.h"

#include "engine/scene/scene_tree.h"
#include "engine/scene/scroll.h"

namespace ScrollRectExtension {

double ScrollToCore(QQuickItem *scrollRect, const QQuickItem *item, double align)
{
    // The heights read below must be those of the finished layout.
    SceneTree::layOut(scrollRect);
    const auto read = [&](const char *name) { return scrollRect->property(name).toDouble(); };
    const double content = read("topMargin") + read("contentHeight") + read("bottomMargin");
    const double view = scrollRect->height();
    // Also keeps the divisor below above zero.
    if (content <= view)
        return 0;

    // The y of the content's top edge, margin included, as seen from the view: 0 at the top, -50
    // after scrolling down by 50.
    const double contentTop = read("originY") - read("topMargin") - read("contentY");
    const double lowerEdge = contentTop - item->mapToItem(scrollRect, {0, item->height()}).y();
    // Content 1000, view 400, an item of 100 whose lower edge is at 500: align 0 gives 500 / 600 =
    // 0.83, and align 1 gives (500 - 300) / 600 = 0.33.
    const double position = (content + lowerEdge + (item->height() - view) * align) / (content - view);
    const double reachable = std::clamp(position, 0.0, 1.0);
    Scroll::setVerticalPosition(scrollRect, reachable);
    return reachable;
}

double ScrollToBeBottom(QQuickItem *scrollRect, const QQuickItem *item)
{
    return ScrollToCore(scrollRect, item, 0);
}

double ScrollToBeTop(QQuickItem *scrollRect, const QQuickItem *item)
{
    return ScrollToCore(scrollRect, item, 1);
}

double ScrollToCentering(QQuickItem *scrollRect, const QQuickItem *item)
{
    return ScrollToCore(scrollRect, item, 0.5);
}

double GetPosY(const QQuickItem *rect)
{
    return -(rect->y() + rect->height());
}

} // namespace ScrollRectExtension

void ResetScrollRectVerticalPos::update()
{
    const bool isShown = m_canvas->isVisible();
    // Goes on only in the update that first finds the canvas visible; a hidden one arms it again.
    if (std::exchange(m_isReset, isShown) || !isShown)
        return;
    run([this]() -> Task<> {
        co_await nextFrame(); // The screen fills the view in the frame in which it shows it.
        Scroll::setVerticalPosition(m_scrollRect, 1);
    });
}

void RichTextHeightAdjuster::awake()
{
    const QMetaObject *type = object()->metaObject();
    connect(object(), type->property(type->indexOfProperty("text")).notifySignal(), this,
            metaObject()->method(metaObject()->indexOfSlot("noteChange()")));
    // A new width can wrap the lines differently while the text stays the same.
    connect(item(), &QQuickItem::implicitHeightChanged, this, &RichTextHeightAdjuster::noteChange);
}

void RichTextHeightAdjuster::update()
{
    if (!std::exchange(needUpdate, false))
        return;
    item()->setHeight(item()->implicitHeight());
    if (scrollRectNeedToTop)
        Scroll::setVerticalPosition(scrollRectNeedToTop, 1);
}

#include "moc_scrolling.cpp"
