#include "engine3d/space/view_rest.h"

#include "engine/scene/frame_rate.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"

#include <QQuick3DGeometry>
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

// Qt names a view's scene manager only to the objects that join its scene.
struct Newcomer : QQuick3DGeometry {
    QObject *sceneManager = nullptr;

    void itemChange(ItemChange change, const ItemChangeData &data) override
    {
        if (change == ItemSceneChange)
            sceneManager = reinterpret_cast<QObject *>(data.sceneManager);
    }
};

} // namespace

void ViewRest::awake()
{
    Newcomer newcomer;
    newcomer.setParentItem(item()->property("scene").value<QQuick3DObject *>());
    m_sceneManager = newcomer.sceneManager;
}

// The scene manager gathers the changes, and asks the view for a new picture by a signal. Hiding the view wouldn't
// stop that, and clearing its ItemHasContents makes Qt 6.4 free a node that the view goes on using.
void ViewRest::lateUpdate()
{
    rests = !item()->isVisible() || isCovered(item());
    if (!rests && world().stage().isDrawnBySoftware())
        shared<FrameRate>().isHardToDraw = true;
    if (m_sceneManager && m_sceneManager->blockSignals(rests) && !rests)
        item()->update();
}

#include "moc_view_rest.cpp"
