/*
 * Keeps the square in which the round photo is drawn. Showing a picture, a new fit of the stage
 * and each gesture all set it through transformed, which limits both size and position. Gestures
 * build on the last square, while fit starts afresh and so drops the zoom.
 */
#include "photos/viewers/fisheye_viewer.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

using Viewer = PhotoDetailFishEyeViewerManager;

void Viewer::awake()
{
    connect(&world().stage(), &Stage::fitted, this, &Viewer::fit);
    connect(m_TransGesture, &ScreenTransformGesture::transformed, this, [this] {
        const Stage &stage = world().stage();
        const QPointF now = stage.fromScreen(item(), m_TransGesture->screenPosition());
        // Both ends of the movement are converted before subtracting, so the shift is in units,
        // not in screen pixels.
        const QPointF before =
            stage.fromScreen(item(), m_TransGesture->screenPosition() - m_TransGesture->deltaPosition());
        place = transformed(place, stage.safeArea(), now, m_TransGesture->deltaScale(), now - before);
    });
}

void Viewer::Show(const QImage &picture)
{
    image = picture;
    fit();
    SceneObject::setShown(object(), true);
}

void Viewer::fit()
{
    // The tiny square is clamped up to MinScale. In an area of 400 by 800 at the origin it becomes
    // 400 wide and is centred at y = 200.
    place = transformed({0, 0, 1, 1}, world().stage().safeArea(), {}, 1, {});
}

void Viewer::Hide()
{
    SceneObject::setShown(object(), false);
    image = QImage();
}

QRectF Viewer::transformed(const QRectF &place, const QRectF &area, QPointF centre, qreal scale, QPointF shift)
{
    const qreal fitted = std::min(area.width(), area.height());
    const qreal side = std::clamp(place.width() * scale, fitted * MinScale, fitted * MaxScale);
    // Uses the ratio really reached instead of scale, so the picture doesn't drift once a limit
    // stops the zoom. With a width of 400 from 0, a centre at 100 and a doubling, the start moves
    // to 100 - 100 * 2 = -100. The old width must not be 0.
    const QPointF wished = centre - (centre - place.topLeft()) * (side / place.width()) + shift;
    const auto within = [side](qreal start, qreal areaStart, qreal areaLength) {
        const qreal spare = areaLength - side;
        // For a side of 800 in a length of 400 from 0, spare is -400 and the start may lie from
        // -400 to 0, which leaves no gap at either end.
        return spare >= 0 ? areaStart + spare / 2 : std::clamp(start, areaStart + spare, areaStart);
    };
    return {within(wished.x(), area.x(), area.width()), within(wished.y(), area.y(), area.height()), side, side};
}

#include "moc_fisheye_viewer.cpp"
