/*
 * Paints a gradient with a face and a wordmark over the whole window, and takes on the window's
 * size whenever that changes. Both pictures are placed in design units around the centre, so a
 * single scale fits them to any window.
 */
#include "app/launcher/greeting.h"

#include "engine/scene/stage.h"
#include "engine/support/resources.h"

#include <QImageReader>
#include <QPainter>
#include <QQuickWindow>

namespace {

void drawFitted(QPainter &painter, const QString &picture, const QRectF &box)
{
    QImageReader reader(Resources::find(picture, Resources::pictureEndings));
    QRectF target({}, QSizeF(reader.size()).scaled(box.size(), Qt::KeepAspectRatio));
    target.moveCenter(box.center());
    // The painter's scale is counted in, so the picture is decoded at the size it has in device
    // pixels, not scaled a second time while it's drawn.
    reader.setScaledSize(painter.deviceTransform().mapRect(target).size().toSize());
    painter.drawImage(target, reader.read());
}

} // namespace

Greeting::Greeting(QQuickWindow &window) : QQuickPaintedItem(window.contentItem())
{
    const auto fill = [this, &window] { setSize(window.size()); };
    connect(&window, &QWindow::widthChanged, this, fill);
    connect(&window, &QWindow::heightChanged, this, fill);
    fill();
}

void Greeting::paint(QPainter *painter)
{
    QLinearGradient backdrop(0, 0, 0, height());
    backdrop.setStops({{0.25, QColor(0xfdf6ec)}, {1, QColor(0xfbe8d3)}});
    painter->fillRect(boundingRect(), backdrop);

    // The smaller ratio wins. A window twice as wide as the design but just as high gives 1, and
    // only the backdrop fills the sides.
    const qreal unit = std::min(width() / Stage::designSize.width(), height() / Stage::designSize.height());
    painter->translate(boundingRect().center());
    painter->scale(unit, unit);
    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    drawFitted(*painter, "mivo_face", {-230, -381, 460, 460});
    drawFitted(*painter, "mivo_wordmark", {-160, 111, 320, 110});
}
