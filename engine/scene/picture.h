#pragma once

#include <QColor>
#include <QQuickPaintedItem>
#include <QtQml/qqmlregistration.h>

// A built-in picture by name, fitted into the item and sharp at any window size.
class Picture : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString name MEMBER m_name NOTIFY changed)
    // When set, only the picture's shape is kept, in this colour.
    Q_PROPERTY(QColor tint MEMBER m_tint NOTIFY changed)

public:
    explicit Picture(QQuickItem *parent = nullptr);

    void paint(QPainter *painter) override;

signals:
    void changed();

protected:
    void geometryChange(const QRectF &now, const QRectF &before) override;

private:
    void resizeTexture();

    QString m_name;
    QColor m_tint;
};
