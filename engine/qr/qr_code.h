#pragma once

#include <QImage>

// Any thread may call these.
namespace QrCode {

// Black on white with its quiet zone, in whole pixels a module and at most `pixels` wide where that is possible.
// Null for a text that fits no code.
QImage write(const QString &text, int pixels = 600);
// The text of a code in the picture; null when there is none.
QString read(const QImage &picture);

} // namespace QrCode
