#pragma once

class QQuickItem;

// The scroll position of any Flickable as a fraction. Setting one ends the motion.
namespace Scroll {

// 1 is the top and 0 the bottom; content that fits is at the top.
double verticalPosition(const QQuickItem *view);
void setVerticalPosition(QQuickItem *view, double position);

} // namespace Scroll
