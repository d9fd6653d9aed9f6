#pragma once

#include <QImage>
#include <QQuickItem>

// The picture of a flat template, over the whole item. Qt's own Image would keep its texture for good wherever the
// window is drawn without a graphics driver.
class FlatPicture : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant image MEMBER m_image NOTIFY imageChanged)

public:
    explicit FlatPicture(QQuickItem *parent = nullptr);

signals:
    void imageChanged();

protected:
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    QVariant m_image;
};
