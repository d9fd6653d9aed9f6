#include "core/files/image_utility.h"

#include "core/files/file_utility.h"

#include <QFileInfo>
#include <QtEndian>

namespace Util::Utility {

namespace {

// The headers may hold a small picture with an end of its own, so the search begins behind them.
bool hasEnd(QByteArrayView jpeg)
{
    constexpr char scan = '\xDA', end[] = "\xFF\xD9";
    for (qsizetype at = 2; at + 4 <= jpeg.size() && jpeg[at] == '\xFF';) {
        const char marker = jpeg[at + 1];
        if (marker == '\xFF') { // A marker may have fill bytes before it.
            ++at;
            continue;
        }
        at += 2 + qFromBigEndian<quint16>(jpeg.data() + at + 2);
        if (marker == scan)
            return at < jpeg.size() && jpeg.sliced(at).indexOf(end) >= 0;
    }
    return false;
}

} // namespace

bool isWholePicture(const QByteArray &data)
{
    return data.startsWith("\xFF\xD8") ? hasEnd(data) : data.startsWith("\x89PNG") && data.contains("IEND");
}

QImage MakeTexture(const QByteArray &data, const QString &name)
{
    // Left to guess, Qt would hand a server's bytes to every decoder it has.
    QImage texture;
    if (isWholePicture(data))
        texture.loadFromData(data, data.startsWith("\x89PNG") ? "png" : "jpeg");
    if (!name.isNull())
        texture.setText("name", name);
    return texture;
}

QImage ReadTextureFromFile(const QString &path)
{
    return MakeTexture(ReadFile(path).value_or(QByteArray()), QFileInfo(path).completeBaseName());
}

} // namespace Util::Utility
