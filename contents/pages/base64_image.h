#pragma once

#include <QImage>
#include <QtQml/qqmlregistration.h>

// A content's icon, which comes as text. A list's rows each hold one, so only those in sight are ever decoded.
class Base64Image : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)
    // Null when the text is no picture.
    Q_PROPERTY(QImage image READ image NOTIFY changed)

public:
    QImage image() const;

signals:
    void changed();

private:
    QString m_text;
};
