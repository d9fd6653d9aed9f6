/*
 * Draws a built-in picture at the resolution that it gets on the screen. resizeTexture() derives
 * the texture's size from the item's size and the stage's scale, and runs again when either
 * changes. paint() then takes an image decoded for that many pixels from the shared DrawnPictures
 * and centres it in the item. A new name or tint only asks for another painting.
 */
#include "engine/scene/picture.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/support/resources.h"

#include <QCache>
#include <QGuiApplication>
#include <QImageReader>
#include <QPainter>

namespace {

// A screen shows the same icons many times, and the next screen shows them again.
class DrawnPictures {
public:
    QImage fittedInto(QSize box, const QString &name)
    {
        // The size is part of the key, so each size of a picture is decoded and kept by itself.
        const QString key = QString("%1 %2 %3").arg(name).arg(box.width()).arg(box.height());
        if (const QImage *drawn = m_latest.object(key))
            return *drawn;
        QImageReader reader(Resources::find(name, Resources::pictureEndings));
        if (reader.fileName().isEmpty())
            return {};
        // Set before reading, so that the image is decoded at its final size: 100 x 50 in a box of
        // 40 x 40 gives 40 x 20.
        reader.setScaledSize(reader.size().scaled(box, Qt::KeepAspectRatio));
        const QImage image = reader.read();
        // The cache owns the copy and may delete it at once if it is over the limit, so the local
        // image is returned.
        m_latest.insert(key, new QImage(image), image.sizeInBytes());
        return image;
    }

private:
    static constexpr qsizetype mostBytes = 16'000'000;
    QCache<QString, QImage> m_latest{mostBytes};
};

} // namespace

Picture::Picture(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    connect(&world().stage(), &Stage::fitted, this, &Picture::resizeTexture);
    connect(this, &Picture::changed, this, [this] {
        if (!m_name.isEmpty() && Resources::picture(m_name).isEmpty())
            qWarning("There is no picture %s", qUtf8Printable(m_name));
        update();
    });
}

void Picture::geometryChange(const QRectF &now, const QRectF &before)
{
    QQuickPaintedItem::geometryChange(now, before);
    if (now.size() != before.size())
        resizeTexture();
}

void Picture::resizeTexture()
{
    // Qt multiplies by the display's pixel ratio itself. Where pixels are coarse, a texture of just the item's size
    // blurs as soon as it lies between two of them.
    const qreal scale = world().stage().scale();
    // At a scale of 0.5 and a pixel ratio of 1, an item of 200 x 100 gets a texture of 200 x 100
    // instead of 100 x 50.
    const bool isCoarse = scale * qGuiApp->devicePixelRatio() < 1;
    setTextureSize((size() * scale * (isCoarse ? 2 : 1)).toSize());
    update();
}

void Picture::paint(QPainter *painter)
{
    // In the texture's pixels, whereas the target below is in the item's own units.
    const QSize box = painter->deviceTransform().mapRect(boundingRect()).size().toSize();
    const QImage image = shared<DrawnPictures>().fittedInto(box, m_name);
    QRectF target({}, QSizeF(image.size()).scaled(size(), Qt::KeepAspectRatio));
    target.moveCenter(boundingRect().center());

    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    painter->drawImage(target, image);
    if (m_tint.isValid()) {
        // Keeps the opacity of what is already painted and replaces its colour, so this must
        // follow drawImage().
        painter->setCompositionMode(QPainter::CompositionMode_SourceIn);
        painter->fillRect(boundingRect(), m_tint);
    }
}

#include "moc_picture.cpp"
