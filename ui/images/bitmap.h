#pragma once

#include <QImage>
#include <QQuickPaintedItem>
#include <QtQml/qqmlregistration.h>

// Lets qmllint know the type of a property that holds an image.
struct ImageForQml {
    Q_GADGET
    QML_FOREIGN(QImage)
    QML_ANONYMOUS
};

// Shows an image that logic holds in memory. Built-in pictures are a Picture.
class Bitmap : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QImage image READ image WRITE setImage RESET clear NOTIFY changed)
    // Covers the whole item, cutting off what is over, instead of fitting inside it.
    Q_PROPERTY(bool crop MEMBER m_crop NOTIFY changed)
    Q_PROPERTY(qreal radius MEMBER m_radius NOTIFY changed)

public:
    explicit Bitmap(QQuickItem *parent = nullptr);

    QImage image() const { return m_image; }
    void setImage(const QImage &image);
    void clear() { setImage({}); }

    void paint(QPainter *painter) override;

signals:
    void changed();

private:
    void redraw();

    QImage m_image;
    bool m_crop = false;
    qreal m_radius = 0;
};
