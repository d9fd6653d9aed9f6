/*
 * Measures a WAV file by walking its chunk headers and leaves the samples unread. Resource names
 * are turned into a path first, then take the same way as plain files. A clip gets its path only
 * together with a length, so one that tests true has been measured.
 */
#include "engine/sound/sound_clip.h"

#include "engine/support/resources.h"

#include <QFile>
#include <QFileInfo>
#include <QtEndian>

#include <optional>

namespace {

std::optional<double> secondsOfWav(QFile &file)
{
    const QByteArray riff = file.read(12);
    if (!riff.startsWith("RIFF") || !riff.endsWith("WAVE"))
        return std::nullopt;

    quint32 bytesPerSecond = 0;
    for (QByteArray chunk = file.read(8); chunk.size() == 8; chunk = file.read(8)) {
        const qint64 size = qFromLittleEndian<quint32>(chunk.constData() + 4);
        // A cut file counts the bytes it still has: 1000 left of 1500, at 1000 a second, last 1
        // second.
        if (chunk.startsWith("data") && bytesPerSecond > 0)
            return double(std::min(size, file.bytesAvailable())) / bytesPerSecond;
        if (const QByteArray format = file.peek(12); chunk.startsWith("fmt ") && format.size() == 12)
            bytesPerSecond = qFromLittleEndian<quint32>(format.constData() + 8);
        // Chunks are padded to an even size: one of 3 bytes takes up 4.
        file.skip(size + size % 2);
    }
    return std::nullopt;
}

} // namespace

SoundClip SoundClip::fromResource(const QString &name)
{
    return fromFile(Resources::find(name, {"wav"}));
}

SoundClip SoundClip::fromFile(const QString &path)
{
    SoundClip clip;
    QFile file(path);
    if (path.isEmpty() || !file.open(QIODevice::ReadOnly))
        return clip;
    if (const auto seconds = secondsOfWav(file)) {
        clip.m_path = path;
        clip.m_seconds = *seconds;
    }
    return clip;
}

QString SoundClip::name() const
{
    return QFileInfo(m_path).completeBaseName();
}
