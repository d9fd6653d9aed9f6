/*
 * Paints an image held in memory at the exact pixel size it has on the screen. A change of the
 * image, the item's size or the stage's scale sets a new texture size and asks for a repaint,
 * which fits or crops the image and scales that part smoothly.
 */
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
    // At a stage scale of 3, an item 100 wide gets a texture 300 wide.
    setTextureSize((size() * world().stage().scale()).toSize());
    update();
}

void Bitmap::paint(QPainter *painter)
{
    // An image of 400 by 200 in an item of 100 by 100 becomes 100 by 50 when fitted and 200 by 100
    // when cropped.
    QRectF target({},
                  QSizeF(m_image.size()).scaled(size(), m_crop ? Qt::KeepAspectRatioByExpanding : Qt::KeepAspectRatio));
    target.moveCenter(boundingRect().center());
    const QRectF shown = target & boundingRect();
    const QSize pixels = painter->deviceTransform().mapRect(shown).size().toSize();
    // Also keeps the divisions below from a zero width or height.
    if (m_image.isNull() || pixels.isEmpty())
        return;

    // Cropped first: a long, thin picture would be huge at the scale that covers the item.
    const qreal scale = m_image.width() / target.width();
    // In the cropped example the target starts at -50 and the scale is 2, so the source starts at
    // 100 and is 200 wide.
    const QRectF source((shown.topLeft() - target.topLeft()) * scale, shown.size() * scale);
    const QImage part = shown == target ? m_image : m_image.copy(source.toAlignedRect() & m_image.rect());
    // The painter's own scaling skips pixels, which makes a photo's thumbnail grainy.
    QBrush brush(part.scaled(pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    // Moves the brush to the shown part and turns its pixels back into item units.
    brush.setTransform(QTransform::fromTranslate(shown.x(), shown.y())
                           .scale(shown.width() / pixels.width(), shown.height() / pixels.height()));
    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(Qt::NoPen);
    painter->setBrush(brush);
    painter->drawRoundedRect(shown, m_radius, m_radius);
}

#include "moc_bitmap.cpp"
