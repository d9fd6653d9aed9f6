#pragma once

#include <QSizeF>
#include <QVector2D>

namespace Util::Utility {

// One step from a towards b: the share `t` of the way, but `maxMove` at most. A step below `minMove` arrives.
float AdjustLeap(float a, float b, float t, float minMove, float maxMove);
QVector2D AdjustLeap(QVector2D a, QVector2D b, float t, float minMove, float maxMove);
// In degrees, the shorter way round. The result isn't brought into a range.
float AdjustAngleLeap(float a, float b, float t, float minMove, float maxMove);
// The shortest turn from a to b: above -180, up to 180.
float NearLeapAngle(float a, float b);

// Shrinks a size, keeping its shape.
QSizeF AdjustWidthWithinMaxSize(QSizeF size, qreal max);
QSizeF AdjustHeightWithinMaxSize(QSizeF size, qreal max);

} // namespace Util::Utility
