#pragma once

#include <QImage>

// Textures and sprites are both a QImage, which a Bitmap shows. What is no PNG or JPEG gives a null image.
// Any thread may call these.
namespace Util::Utility {

// Whether a PNG or JPEG goes on to its end. Qt reads half a JPEG without complaint.
bool isWholePicture(const QByteArray &data);

// The name is the image's text "name".
QImage MakeTexture(const QByteArray &data, const QString &name = {});
QImage ReadTextureFromFile(const QString &path);

inline QImage MakeSprite(const QByteArray &image)
{
    return MakeTexture(image);
}

inline QImage MakeSpriteFromBase64(const QString &image)
{
    return MakeSprite(QByteArray::fromBase64(image.toLatin1()));
}

inline void DestroySprite(QImage &sprite)
{
    sprite = {};
}

} // namespace Util::Utility
