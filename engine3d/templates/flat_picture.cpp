/*
 * Hands the whole of the held image to imageNode() for painting, with linear filtering, and asks
 * for a new paint whenever the image changes.
 */
#include "engine3d/templates/flat_picture.h"

#include "engine/scene/image_node.h"

FlatPicture::FlatPicture(QQuickItem *parent) : QQuickItem(parent)
{
    setFlag(ItemHasContents);
    connect(this, &FlatPicture::imageChanged, this, &QQuickItem::update);
}

QSGNode *FlatPicture::updatePaintNode(QSGNode *node, UpdatePaintNodeData *)
{
    const auto image = m_image.value<QImage>();
    return imageNode(node, *this, image, image.rect(), QSGTexture::Linear);
}

#include "moc_flat_picture.cpp"
