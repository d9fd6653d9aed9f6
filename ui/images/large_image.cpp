/*
 * Draws an image as one textured node of the scene graph. A new image makes the next frame rebuild
 * node and texture, while a new size only moves the node's rectangle.
 */
#include "ui/images/large_image.h"

#include <QQuickWindow>
#include <QSGImageNode>

LargeImage::LargeImage(QQuickItem *parent) : QQuickItem(parent)
{
    // Without this flag Qt Quick doesn't call updatePaintNode.
    setFlag(ItemHasContents);
    connect(this, &LargeImage::widthChanged, this, &LargeImage::update);
    connect(this, &LargeImage::heightChanged, this, &LargeImage::update);
}

void LargeImage::setImage(const QImage &image)
{
    m_image = image;
    m_isNew = true;
    setImplicitSize(image.width(), image.height());
    update();
    emit changed();
}

QSGNode *LargeImage::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    // The texture belongs to the old node, so a new image needs a new node.
    if (std::exchange(m_isNew, false))
        delete std::exchange(old, nullptr);
    if (m_image.isNull())
        return nullptr;

    auto *node = static_cast<QSGImageNode *>(old);
    if (!node) {
        node = window()->createImageNode();
        node->setTexture(window()->createTextureFromImage(m_image, QQuickWindow::TextureHasMipmaps));
        // Deleting the node then frees its texture too.
        node->setOwnsTexture(true);
        node->setSourceRect(QRectF({}, node->texture()->textureSize()));
        node->setFiltering(QSGTexture::Linear);
        node->setMipmapFiltering(QSGTexture::Linear);
    }
    // An image of 400 by 200 in an item of 100 by 100 is drawn 100 by 50, starting at y 25.
    QRectF target({}, QSizeF(m_image.size()).scaled(size(), Qt::KeepAspectRatio));
    target.moveCenter(boundingRect().center());
    node->setRect(target);
    return node;
}

#include "moc_large_image.cpp"
