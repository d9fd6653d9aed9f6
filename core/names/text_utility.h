#pragma once

#include "engine/scene/component.h"

// A text box is any item with a `text` property.
namespace Util::Utility {

// Makes the box end in an ellipsis when the text doesn't fit, and gives the text back.
QString CheckTextNum(QQuickItem *box, const QString &checkText);
QString RemoveNewLineFromText(QString text, bool needSpace);
QString TrimStartEndText(const QString &text);

} // namespace Util::Utility

namespace Util::TextUtility {

// The box has its new size when this returns.
QString SetText(QQuickItem *box, const QString &text);
// Lays out the text boxes at and below `target`, procCountLimit + 1 of them a frame.
TaskHandle ForceMeshUpdateWithChildren(Component &host, QQuickItem *target, int procCountLimit);

} // namespace Util::TextUtility
