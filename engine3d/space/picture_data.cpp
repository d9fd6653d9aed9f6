#include "engine3d/space/picture_data.h"

#include "engine/support/resources.h"

void PictureData::setName(const QString &name)
{
    m_name = name;
    setImage(QImage(Resources::find(name, Resources::pictureEndings)));
}

void PictureData::setImage(QImage image)
{
    setHasTransparency(image.hasAlphaChannel());
    // A texture's first row is its bottom one. A floor has megabytes of them, so they are turned where they lie.
    const QImage rows = std::move(image).convertToFormat(QImage::Format_RGBA8888).mirrored();
    QByteArray pixels(reinterpret_cast<const char *>(rows.constBits()), rows.sizeInBytes());
    // Smoothing mixes in the colour of unseen pixels, which is black.
    for (char *pixel = pixels.data(), *end = pixel + pixels.size(); pixel != end; pixel += 4) {
        if (pixel[3] == 0)
            std::fill_n(pixel, 3, '\xff');
    }
    setSize(rows.size());
    setFormat(RGBA8);
    setTextureData(pixels);
}

#include "moc_picture_data.cpp"
