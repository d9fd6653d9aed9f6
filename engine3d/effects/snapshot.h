#pragma once

#include "engine/tasks/task.h"

#include <QImage>
#include <QPointer>
#include <QQuickItem>

namespace Snapshot {

// A picture of the screen that holds only these items, the first at the back: the views of cameras, and whatever
// else belongs in it, but no controls. Hidden ones are left out. Empty when the window doesn't draw.
Task<QImage> take(QList<QPointer<QQuickItem>> layers);
// Encoded off the main thread. Empty for an empty picture.
Task<QByteArray> toJpeg(QImage picture);

} // namespace Snapshot
