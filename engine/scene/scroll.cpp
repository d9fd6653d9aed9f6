#include "engine/scene/scroll.h"

#include "engine/scene/scene_tree.h"

#include <QQuickItem>

namespace Scroll {
namespace {

struct Axis {
    const char *position, *origin, *contentSize, *viewSize, *leadingMargin, *trailingMargin;
};
constexpr Axis vertical{"contentY", "originY", "contentHeight", "height", "topMargin", "bottomMargin"};
constexpr Axis horizontal{"contentX", "originX", "contentWidth", "width", "leftMargin", "rightMargin"};

struct Travel {
    Travel(const QQuickItem *view, const Axis &axis)
    {
        const auto read = [view](const char *name) { return view->property(name).toDouble(); };
        const double margins = read(axis.leadingMargin) + read(axis.trailingMargin);
        start = read(axis.origin) - read(axis.leadingMargin);
        length = std::max(0.0, read(axis.contentSize) + margins - read(axis.viewSize));
    }
    double start, length;
};

double progress(const QQuickItem *view, const Axis &axis)
{
    const Travel travel(view, axis);
    return travel.length > 0 ? (view->property(axis.position).toDouble() - travel.start) / travel.length : 0;
}

void setProgress(QQuickItem *view, const Axis &axis, double progress)
{
    SceneTree::layOut(view);
    QMetaObject::invokeMethod(view, "cancelFlick");
    const Travel travel(view, axis);
    view->setProperty(axis.position, travel.start + travel.length * progress);
}

} // namespace

double verticalPosition(const QQuickItem *view)
{
    return 1 - progress(view, vertical);
}

void setVerticalPosition(QQuickItem *view, double position)
{
    setProgress(view, vertical, 1 - position);
}

double horizontalPosition(const QQuickItem *view)
{
    return progress(view, horizontal);
}

void setHorizontalPosition(QQuickItem *view, double position)
{
    setProgress(view, horizontal, position);
}

} // namespace Scroll
