#include "engine3d/space/rest_when_covered.h"

#include "engine/scene/world.h"

#include <QQuickWindow>

namespace {

QRectF areaOf(const QQuickItem *item)
{
    return item->mapRectToScene({0, 0, item->width(), item->height()});
}

// Itself, or by one of its children. Only items that span the area are looked into, which are few.
bool hides(const QQuickItem *item, const QRectF &area)
{
    if (!item->isVisible() || item->opacity() < 1 || item->rotation() != 0 || !areaOf(item).contains(area))
        return false;
    if (item->inherits("QQuickRectangle") && item->property("color").value<QColor>().alpha() == 255
        && item->property("radius").toReal() == 0)
        return true;
    return std::ranges::any_of(item->childItems(), [&](const QQuickItem *child) { return hides(child, area); });
}

bool isCovered(const QQuickItem *view)
{
    if (!view->window())
        return false;
    const QRectF area = (areaOf(view) & QRectF({}, view->window()->size())).adjusted(0.5, 0.5, -0.5, -0.5);
    for (const QQuickItem *below = view; below->parentItem(); below = below->parentItem()) {
        bool isLater = false;
        for (const QQuickItem *sibling : below->parentItem()->childItems()) {
            if ((sibling->z() > below->z() || (isLater && sibling->z() == below->z())) && hides(sibling, area))
                return true;
            isLater |= sibling == below;
        }
    }
    return false;
}

} // namespace

void RestWhenCovered::awake()
{
    // Qt crashes over a view that begins to rest undrawn, or with a change pending. Right after a sync it is neither.
    connect(world().root()->window(), &QQuickWindow::afterSynchronizing, this, [this] {
        if (m_isCovered && item()->isVisible())
            rest(true);
    });
    // A new size makes Qt look at the view, and it would throw a resting one's picture and renderer away.
    connect(item(), &QQuickItem::widthChanged, this, [this] { rest(false); });
    connect(item(), &QQuickItem::heightChanged, this, [this] { rest(false); });
}

void RestWhenCovered::lateUpdate()
{
    m_isCovered = isCovered(item());
    if (!m_isCovered)
        rest(false);
}

// Hiding the view wouldn't do: each movement in it would still have the whole window drawn again.
void RestWhenCovered::rest(bool rests)
{
    if (std::exchange(m_isResting, rests) == rests)
        return;
    item()->setFlag(QQuickItem::ItemHasContents, !rests);
    if (!rests)
        item()->update();
}

#include "moc_rest_when_covered.cpp"
