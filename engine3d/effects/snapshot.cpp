/*
 * Pictures the stage at pixel resolution: it grabs each visible layer, waits until the window has
 * delivered the grabs, and paints them over black in list order. Layers that are gone or hidden
 * are skipped. One grab that doesn't arrive in time makes the whole picture empty. Encoding is a
 * separate step, done on a worker.
 */
#include "engine3d/effects/snapshot.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/tasks/answer.h"

#include <QBuffer>
#include <QPainter>
#include <QQuickItemGrabResult>

namespace {

constexpr double drawTimeout = 3;
constexpr int jpegQuality = 90;

struct Grab {
    QSharedPointer<QQuickItemGrabResult> result;
    QRectF place;
};

} // namespace

Task<QImage> Snapshot::take(QList<QPointer<QQuickItem>> layers)
{
    const Stage *screen = &world().stage();
    const double pixelsPerUnit = screen->pixelsPerUnit();
    const QTransform toPixels = QTransform::fromScale(pixelsPerUnit, pixelsPerUnit);
    QImage picture((screen->size() * pixelsPerUnit).toSize(), QImage::Format_RGB32);

    QList<Grab> grabs;
    for (QQuickItem *layer : std::as_const(layers)) {
        if (!layer || !layer->isVisible())
            continue;
        // At 2 pixels a unit, a layer at (10, 20) that measures 100 by 50 is grabbed at 200 by 100
        // and painted at (20, 40).
        const QRectF place = toPixels.mapRect(layer->mapRectToItem(screen, layer->boundingRect()));
        grabs.append({layer->grabToImage(place.size().toSize()), place});
        // The window draws in real time.
        if (const auto *result = grabs.last().result.get()) {
            QObject::connect(result, &QQuickItemGrabResult::ready, result,
                             [drawing = std::make_shared<OutsideWork>()]() mutable { drawing.reset(); });
        }
    }

    // A grab that couldn't start has no result and doesn't count as drawn, so the wait runs out.
    const auto isDrawn = [](const Grab &grab) { return grab.result && !grab.result->image().isNull(); };
    if (!co_await until([&] { return std::ranges::all_of(grabs, isDrawn); }, drawTimeout))
        co_return QImage();

    picture.fill(Qt::black);
    QPainter painter(&picture);
    for (const Grab &grab : std::as_const(grabs))
        painter.drawImage(grab.place, grab.result->image());
    painter.end();
    co_return picture;
}

Task<QByteArray> Snapshot::toJpeg(QImage picture)
{
    return onWorker([picture] {
        QBuffer file;
        picture.save(&file, "JPEG", jpegQuality);
        return file.data();
    });
}
