#pragma once

#include <QQuickItem>
#include <QQuickWindow>
#include <QSGImageNode>

// For an item's updatePaintNode(): that part of the image, over the whole item.
inline QSGNode *imageNode(QSGNode *old, const QQuickItem &item, const QImage &image, const QRectF &part,
                          QSGTexture::Filtering filtering)
{
    if (image.isNull()) {
        delete old;
        return nullptr;
    }
    auto *node = old ? static_cast<QSGImageNode *>(old) : item.window()->createImageNode();
    node->setOwnsTexture(true);
    node->setTexture(item.window()->createTextureFromImage(image));
    node->setFiltering(filtering);
    node->setSourceRect(part);
    node->setRect(item.boundingRect());
    return node;
}
