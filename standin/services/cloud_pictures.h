#pragma once

#include <QImage>

namespace standin {

// The cloud's photos, portraits and banners are drawn when asked for, at any size. The motifs are "ball", "window",
// "garden", "night", "snack", "gift", "person", "boy", "elder" and "puppy"; the last three take a
// coat colour: "puppy-<rrggbb>". One can stand before another: "puppy@garden". Any other is null.
QImage drawPicture(const QString &motif, QSize size);

// As the photo service takes a format: "png" or "jpeg".
QByteArray encoded(const QImage &picture, const QString &format);

} // namespace standin
