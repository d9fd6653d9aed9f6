#include "ui/images/bitmap.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

#include <QPainter>

Bitmap::Bitmap(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    connect(&world().stage(), &Stage::fitted, this, &Bitmap::redraw);
    connect(this, &Bitmap::widthChanged, this, &Bitmap::redraw);
    connect(this, &Bitmap::heightChanged, this, &Bitmap::redraw);
    connect(this, &Bitmap::changed, this, &Bitmap::redraw);
}

void Bitmap::setImage(const QImage &image)
{
    m_image = image;
    setImplicitSize(image.width(), image.height());
    emit changed();
}

void Bitmap::redraw()
{
    setTextureSize((size() * world().stage().scale()).toSize());
    update();
}

void Bitmap::paint(QPainter *painter)
{
    QRectF target({},
                  QSizeF(m_image.size()).scaled(size(), m_crop ? Qt::KeepAspectRatioByExpanding : Qt::KeepAspectRatio));
    target.moveCenter(boundingRect().center());
    const QSize pixels = painter->deviceTransform().mapRect(target).size().toSize();
    if (m_image.isNull() || pixels.isEmpty())
        return;

    // The painter's own scaling skips pixels, which makes a photo's thumbnail grainy.
    QBrush brush(m_image.scaled(pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    brush.setTransform(QTransform::fromTranslate(target.x(), target.y())
                           .scale(target.width() / pixels.width(), target.height() / pixels.height()));
    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(Qt::NoPen);
    painter->setBrush(brush);
    painter->drawRoundedRect(target & boundingRect(), m_radius, m_radius);
}

#include "moc_bitmap.cpp"
