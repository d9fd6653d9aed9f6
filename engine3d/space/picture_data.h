#pragma once

#include <QImage>
#include <QQuick3DTextureData>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

// A picture as a texture's pixels. Qt's own loading gives an SVG dark edges wherever it is see-through:
//     Texture { textureData: PictureData { source: "heart.svg" } }
class PictureData : public QQuick3DTextureData {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QUrl source READ source WRITE setSource)
public:
    using QQuick3DTextureData::QQuick3DTextureData;

    QUrl source() const { return m_source; }
    void setSource(const QUrl &source);
    void setImage(const QImage &image);

private:
    QUrl m_source;
};
