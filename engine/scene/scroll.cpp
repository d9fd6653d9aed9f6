/*
 * Reads and sets how far a flickable view is scrolled, as a share in which 1 is the top and 0 the
 * bottom.
 */
#include "engine/scene/scroll.h"

#include "engine/scene/scene_tree.h"

#include <QQuickItem>

namespace Scroll {
namespace {

struct Travel {
    explicit Travel(const QQuickItem *view)
    {
        const auto read = [view](const char *name) { return view->property(name).toDouble(); };
        start = read("originY") - read("topMargin");
        // With originY 0, margins of 10, content of 500 and a height of 220, start is -10 and
        // length 300; position 0.5 is then contentY 140.
        length = std::max(0.0, read("contentHeight") + read("topMargin") + read("bottomMargin") - read("height"));
    }
    double start, length;
};

} // namespace

double verticalPosition(const QQuickItem *view)
{
    const Travel travel(view);
    // Content that fits counts as at the top, which also avoids dividing by zero.
    return travel.length > 0 ? 1 - (view->property("contentY").toDouble() - travel.start) / travel.length : 1;
}

void setVerticalPosition(QQuickItem *view, double position)
{
    // First, so that contentHeight is up to date when Travel reads it. A flick still running would
    // carry the content away from the new position.
    SceneTree::layOut(view);
    QMetaObject::invokeMethod(view, "cancelFlick");
    const Travel travel(view);
    view->setProperty("contentY", travel.start + travel.length * (1 - position));
}

} // namespace Scroll
