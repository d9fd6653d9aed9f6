#pragma once

#include <QImage>
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// A text as a QR code, with sharp edges at any size:  QrCodeView { width: 600; height: width; text: manager.code }
class QrCodeView : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)

public:
    explicit QrCodeView(QQuickItem *parent = nullptr);

    QString text() const { return m_text; }
    void setText(const QString &text);

signals:
    void textChanged();

protected:
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    QString m_text;
    QImage m_modules;
};
