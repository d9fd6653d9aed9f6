#include "engine/scene/picture.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/support/resources.h"

#include <QGuiApplication>
#include <QImageReader>
#include <QPainter>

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
    const bool isCoarse = scale * qGuiApp->devicePixelRatio() < 1;
    setTextureSize((size() * scale * (isCoarse ? 2 : 1)).toSize());
    update();
}

void Picture::paint(QPainter *painter)
{
    QImageReader reader(Resources::find(m_name, Resources::pictureEndings));
    if (reader.fileName().isEmpty())
        return;
    QRectF target({}, QSizeF(reader.size()).scaled(size(), Qt::KeepAspectRatio));
    target.moveCenter(boundingRect().center());
    reader.setScaledSize(painter->deviceTransform().mapRect(target).size().toSize());

    painter->setRenderHint(QPainter::SmoothPixmapTransform);
    painter->drawImage(target, reader.read());
    if (m_tint.isValid()) {
        painter->setCompositionMode(QPainter::CompositionMode_SourceIn);
        painter->fillRect(boundingRect(), m_tint);
    }
}

#include "moc_picture.cpp"
