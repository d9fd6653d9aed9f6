#include "core/files/image_utility.h"

#include "core/files/file_utility.h"

#include <QFileInfo>

namespace Util::Utility {

QImage MakeTexture(const QByteArray &data, const QString &name)
{
    // Left to guess, Qt would hand a server's bytes to every decoder it has.
    QImage texture;
    if (data.startsWith("\x89PNG"))
        texture.loadFromData(data, "png");
    else if (data.startsWith("\xFF\xD8"))
        texture.loadFromData(data, "jpeg");
    if (!name.isNull())
        texture.setText("name", name);
    return texture;
}

QImage ReadTextureFromFile(const QString &path)
{
    return MakeTexture(ReadFile(path).value_or(QByteArray()), QFileInfo(path).completeBaseName());
}

} // namespace Util::Utility
