/*
 * Keeps the code of the current text as a small image, remade only when the text changes, and lets
 * the scene graph stretch it to the item.
 */
#include "engine/qr/qr_code_view.h"

#include "engine/qr/qr_code.h"
#include "engine/scene/image_node.h"

QrCodeView::QrCodeView(QQuickItem *parent) : QQuickItem(parent)
{
    setFlag(ItemHasContents);
    connect(this, &QQuickItem::widthChanged, this, &QQuickItem::update);
}

void QrCodeView::setText(const QString &text)
{
    if (std::exchange(m_text, text) == text)
        return;
    // A width of 1 makes write() fall back to one pixel a module.
    m_modules = text.isEmpty() ? QImage() : QrCode::write(text, 1);
    update();
    emit textChanged();
}

QSGNode *QrCodeView::updatePaintNode(QSGNode *node, UpdatePaintNodeData *)
{
    return imageNode(node, *this, m_modules, m_modules.rect(), QSGTexture::Nearest);
}

#include "moc_qr_code_view.cpp"
