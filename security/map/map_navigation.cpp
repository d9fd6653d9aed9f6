/*
 * Keeps where the map lies in the viewport, as a position, a scale and a rotation, and converts
 * points both ways. Buttons only set the goal m_destScale, which tick eases toward; fingers act at
 * once through beginGesture and then transform. Zooming and moving work on mapRect, the box around
 * the turned map, which apply turns back into scale and position. The limits rest on viewport and
 * extent, so these must be set first.
 */
#include "security/map/map_navigation.h"

#include <QTransform>

#include <cmath>

namespace {

QPointF rotated(QPointF point, double degrees)
{
    return QTransform().rotate(degrees).map(point);
}

// Snaps to the nearest quarter turn: 93 becomes 90 if the threshold is above 3, and stays 93
// otherwise.
double fitted(double angle)
{
    const double square = std::round(angle / 90) * 90;
    return std::abs(angle - square) < MapNavigation::RotFittingThreshold ? square : angle;
}

// A rectangle along one axis.
struct Span {
    double low, high;
};

// Applies a rule for one axis to the horizontal spans of all the rectangles, then to the vertical
// ones, and joins the results to a point.
template <class Rule, class... Rects> QPointF perAxis(Rule rule, const Rects &...rects)
{
    return {rule(Span{rects.left(), rects.right()}...), rule(Span{rects.top(), rects.bottom()}...)};
}

} // namespace

double MapNavigation::ease(double from, double to, double fraction, StepLimits limits)
{
    // Both limits shrink with the fraction. With limits of 1 and 20 and a fraction of 0.1, going
    // from 0 to 500 moves by 2 instead of 50, and going from 0 to 0.5 arrives at once, so that the
    // easing ends.
    const double step = (to - from) * fraction;
    if (std::abs(step) < limits.least * fraction)
        return to;
    return from + std::clamp(step, -limits.most * fraction, limits.most * fraction);
}

double MapNavigation::minimumScale() const
{
    const QSizeF size = turnedExtent().size();
    // The whole turned map fits at this scale. The cap at MaxScale keeps the bounds of the clamps
    // elsewhere in order.
    return std::min({viewport.width() / size.width(), viewport.height() / size.height(), MaxScale});
}

double MapNavigation::GetRotate() const
{
    // fmod keeps the sign, hence the second round: -90 becomes 270, and 450 becomes 90.
    return std::fmod(std::fmod(m_rotation, 360) + 360, 360);
}

QPointF MapNavigation::toViewport(QPointF imagePoint) const
{
    return m_position + rotated(imagePoint, m_rotation) * m_scale;
}

QPointF MapNavigation::toImage(QPointF viewportPoint) const
{
    return rotated((viewportPoint - m_position) / m_scale, -m_rotation);
}

QRectF MapNavigation::turnedExtent() const
{
    return QTransform().rotate(m_rotation).mapRect(extent);
}

QRectF MapNavigation::mapRect() const
{
    const QRectF turned = turnedExtent();
    return {m_position + turned.topLeft() * m_scale, turned.size() * m_scale};
}

// Undoes mapRect. Only the width sets the scale, so the rectangle must have the proportions of the
// turned extent.
void MapNavigation::apply(const QRectF &rect)
{
    const QRectF turned = turnedExtent();
    m_scale = rect.width() / turned.width();
    m_position = rect.topLeft() - turned.topLeft() * m_scale;
}

// What a map of that size must cover: the viewport, or its middle where the map is smaller.
QRectF MapNavigation::validRect(QSizeF mapSize) const
{
    // In a viewport of 400 by 800, a map of 1000 by 600 must cover x from 0 to 400 and y from 100
    // to 700.
    QRectF valid({}, mapSize.boundedTo(viewport));
    valid.moveCenter(middle());
    return valid;
}

// The move that closes the gap: a map from 50 to 1050 over a valid 0 to 400 gives -50, one from
// -700 to 300 gives 100, and a covering one gives 0.
QPointF MapNavigation::gapOf(const QRectF &rect) const
{
    const auto gap = [](Span map, Span valid) {
        return map.low > valid.low ? valid.low - map.low : std::max(0.0, valid.high - map.high);
    };
    return perAxis(gap, rect, validRect(rect.size()));
}

void MapNavigation::reset(double rotation, double scale, QPointF focus)
{
    // Comes first, because minimumScale depends on the rotation. Current value and goal are set
    // together, so nothing is left to ease.
    m_rotation = m_innerRot = rotation;
    m_scale = m_destScale = std::clamp(scale, minimumScale(), MaxScale);
    m_position = middle() - rotated(focus, rotation) * m_scale;
    apply(mapRect().translated(gapOf(mapRect())));
}

void MapNavigation::fit(QSizeF newViewport, QRectF newExtent)
{
    // Asked before the sizes change, so that a map that was shown whole is shown whole in the new
    // viewport too.
    const bool showsAll = !canZoom(false);
    viewport = newViewport;
    extent = newExtent;
    m_destScale = showsAll ? minimumScale() : std::clamp(m_destScale, minimumScale(), MaxScale);
}

void MapNavigation::MulZoom(bool isZoomIn)
{
    const double least = minimumScale();
    m_destScale = std::clamp(m_destScale + (MaxScale - least) * (isZoomIn ? ZoomRatio : -ZoomRatio), least, MaxScale);
}

bool MapNavigation::canZoom(bool isZoomIn) const
{
    constexpr double noticeable = 0.001;
    return isZoomIn ? m_destScale < MaxScale - noticeable : m_destScale > minimumScale() + noticeable;
}

void MapNavigation::SetRotate(double angle)
{
    // Needs the old rotation for the difference, so it must run before the next line.
    m_position = middle() + rotated(m_position - middle(), angle - m_rotation);
    m_rotation = m_innerRot = angle;
}

void MapNavigation::tick(double fraction)
{
    QRectF rect = mapRect();
    if (std::abs(m_destScale - m_scale) > 0.0001)
        rect = zoomed(rect, middle(), ease(m_scale, m_destScale, fraction, scaleSteps) / m_scale);
    // Measured after the zoom, so that a gap opened by it starts closing in the same tick.
    const QPointF gap = gapOf(rect);
    apply(rect.translated(ease(0, gap.x(), fraction, positionSteps), ease(0, gap.y(), fraction, positionSteps)));
}

QRectF MapNavigation::zoomed(const QRectF &rect, QPointF focus, double factor) const
{
    const double fullWidth = turnedExtent().width();
    const double least = fullWidth * minimumScale() / rect.width(), most = fullWidth * MaxScale / rect.width();
    // The limit is clamped between the factor and 1, so zooming out never turns into zooming in:
    // for a factor of 0.5, a least of 0.8 gives 0.8 and a least of 1.2 gives 1.
    factor = factor < 1 ? std::clamp(least, factor, 1.0) : std::clamp(most, 1.0, factor);
    const QRectF result(focus + (rect.topLeft() - focus) * factor, rect.size() * factor);
    if (factor >= 1)
        return result;

    // Zooming out opens no gap at an edge, and leaves one that was there to the easing.
    const auto low = [](Span now, Span valid, Span before, Span validBefore) {
        const bool hasLowGap = now.low > valid.low, hasHighGap = now.high < valid.high;
        // With gaps on both sides or on neither, the zoomed place stands.
        if (hasLowGap == hasHighGap)
            return now.low;
        if (hasLowGap)
            return valid.low + std::max(0.0, before.low - validBefore.low);
        return valid.high + std::min(0.0, before.high - validBefore.high) - (now.high - now.low);
    };
    return {perAxis(low, result, validRect(result.size()), rect, validRect(rect.size())), result.size()};
}

void MapNavigation::beginGesture(bool turnsAtOnce)
{
    m_isScalePolling = !turnsAtOnce;
    m_scalePollingValue = 0;
    // Starts from the angle on show, so nothing is carried over from the last gesture.
    m_innerRot = GetRotate();
}

void MapNavigation::turn(QPointF centre, double twist)
{
    if (m_isScalePolling) {
        // The twist gathered up to the threshold is not made up for later, so the map doesn't jump
        // when turning begins.
        m_scalePollingValue += twist;
        m_isScalePolling = std::abs(m_scalePollingValue) < RotPollingThreshold;
        return;
    }
    m_innerRot += twist;
    // m_innerRot keeps the unsnapped angle. Adding to the snapped one would let slow fingers never
    // get away from a quarter turn.
    m_rotation = fitted(m_innerRot);
    m_position = centre + rotated(m_position - centre, twist);
}

void MapNavigation::transform(QPointF centre, QPointF move, double zoom, double twist)
{
    // Before mapRect, whose box depends on the rotation.
    if (twist != 0)
        turn(centre, twist);
    QRectF rect = mapRect();
    if (zoom != 1) {
        rect = zoomed(rect, centre, zoom);
        // Or the easing would pull against the fingers.
        const double scale = rect.width() / turnedExtent().width(), rounding = 1e-9;
        if (scale >= minimumScale() - rounding && scale <= MaxScale + rounding)
            m_destScale = scale;
    }
    const auto allowed = [](Span map, Span valid, Span wish) {
        // With the map from -100 to 500 over a valid 0 to 400, a move of 30 passes and one of 150
        // is cut to 100. An existing gap can't be widened.
        return std::clamp(wish.low, std::min(0.0, valid.high - map.high), std::max(0.0, valid.low - map.low));
    };
    apply(rect.translated(perAxis(allowed, rect, validRect(rect.size()), QRectF(move, QSizeF(0, 0)))));
}
