#pragma once

#include <QRectF>

// Where the map's image lies in its viewport, and how buttons, fingers and time move it.
// Both have y up; the viewport's origin is its lower left corner, and angles are degrees counter-clockwise.
class MapNavigation {
public:
    static constexpr double ZoomRatio = 0.34;
    static constexpr double RotAngle = 10;
    static constexpr double RotPollingThreshold = 5;
    static constexpr double RotFittingThreshold = 5;
    static constexpr double MaxScale = 1;

    // The least and the most that an easing moves, in units of the easing fraction.
    struct StepLimits {
        double least, most;
    };
    static constexpr StepLimits scaleSteps{0.001, 1}, positionSteps{3, 1000}, headingSteps{1, 100};
    static double MoveLerpRatio(double frameSeconds) { return std::clamp(5 * frameSeconds, 0.0, 1.0); }
    static double ease(double from, double to, double fraction, StepLimits limits);

    QSizeF viewport;
    QRectF extent; // Of the padded grid, in image units.

    QPointF position() const { return m_position; }
    double scale() const { return m_scale; }
    double targetScale() const { return m_destScale; }
    double minimumScale() const;
    double targetMagnification() const { return m_destScale / minimumScale(); }
    double GetRotate() const;
    QPointF toViewport(QPointF imagePoint) const;
    QPointF toImage(QPointF viewportPoint) const;
    // The upright bounds of the turned map, in the viewport.
    QRectF mapRect() const;

    // With `focus`, an image point, as near the middle as leaves no empty edge.
    void reset(double rotation, double scale, QPointF focus);
    // A new map or another viewport, which may come in the middle of a zoom. Who sees the whole map goes on seeing it.
    void fit(QSizeF newViewport, QRectF newExtent);
    void MulZoom(bool isZoomIn);
    bool canZoom(bool isZoomIn) const;
    void SetRotate(double angle);
    void AddRotate(bool isRight) { SetRotate(GetRotate() + (isRight ? -RotAngle : RotAngle)); }
    void tick(double fraction);

    // Fingers that pinch don't turn the map until they clearly twist.
    void beginGesture(bool turnsAtOnce);
    void transform(QPointF centre, QPointF move, double zoom, double twist);

private:
    QPointF middle() const { return {viewport.width() / 2, viewport.height() / 2}; }
    QRectF turnedExtent() const;
    QRectF validRect(QSizeF mapSize) const;
    QPointF gapOf(const QRectF &rect) const;
    QRectF zoomed(const QRectF &rect, QPointF focus, double factor) const;
    void turn(QPointF centre, double twist);
    void apply(const QRectF &rect);

    QPointF m_position;
    double m_scale = 1, m_destScale = 1;
    double m_rotation = 0;
    double m_innerRot = 0;          // Before snapping.
    bool m_isScalePolling = false;  // Until then.
    double m_scalePollingValue = 0; // Their twist so far.
};
