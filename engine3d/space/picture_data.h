#pragma once

#include <QImage>
#include <QQuick3DTextureData>
#include <QtQml/qqmlregistration.h>

// A picture as a texture's pixels. Qt's own loading gives an SVG dark edges wherever it is see-through:
//     Texture { textureData: PictureData { name: "particle_heart" } }
class PictureData : public QQuick3DTextureData {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString name READ name WRITE setName)
public:
    using QQuick3DTextureData::QQuick3DTextureData;

    // Of a built-in picture.
    QString name() const { return m_name; }
    void setName(const QString &name);
    void setImage(QImage image);

private:
    QString m_name;
};
