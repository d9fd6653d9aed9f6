/*
 * Moves values and angles towards a goal by limited steps and fits sizes under a limit. Both kinds
 * of step share one rule for snapping and capping.
 */
#include "core/util/approach.h"

namespace Util::Utility {
namespace {

float advance(float from, float goal, float step, float minMove, float maxMove)
{
    // The step, not the distance left, is compared with minMove. From 0 to 10 with t 0.5 and a cap
    // of 3, the step of 5 becomes 3.
    return std::abs(step) < minMove ? goal : from + std::max(-maxMove, std::min(step, maxMove));
}

} // namespace

float AdjustLeap(float a, float b, float t, float minMove, float maxMove)
{
    return advance(a, b, (b - a) * t, minMove, maxMove);
}

QVector2D AdjustLeap(QVector2D a, QVector2D b, float t, float minMove, float maxMove)
{
    return {AdjustLeap(a.x(), b.x(), t, minMove, maxMove), AdjustLeap(a.y(), b.y(), t, minMove, maxMove)};
}

float AdjustAngleLeap(float a, float b, float t, float minMove, float maxMove)
{
    return advance(a, b, NearLeapAngle(a, b) * t, minMove, maxMove);
}

float NearLeapAngle(float a, float b)
{
    const float turn = std::remainder(b - a, 360.0f);
    // std::remainder can give -180 for a half turn, so both signs are made 180.
    return turn == -180 ? 180 : turn;
}

QSizeF AdjustWidthWithinMaxSize(QSizeF size, qreal max)
{
    return size.width() > max ? QSizeF(max, size.height() * max / size.width()) : size;
}

QSizeF AdjustHeightWithinMaxSize(QSizeF size, qreal max)
{
    return AdjustWidthWithinMaxSize(size.transposed(), max).transposed();
}

} // namespace Util::Utility
