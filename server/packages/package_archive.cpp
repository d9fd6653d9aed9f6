/*
 * Writes and reads the package format: the magic, the length of the index as 32 little-endian
 * bits, the index as JSON, then the files' contents end to end. The index stores only sizes; open
 * adds them up into offsets and refuses bytes that don't fit exactly. It first compares hash and
 * CRC with the expected entry, using the same describe that makes such entries.
 */
#include "server/packages/package_archive.h"

#include "core/json/json.h"

#include <QRegularExpression>
#include <QtEndian>

#include <openssl/sha.h>
#include <zlib.h>

namespace quorAssetBundles {
namespace {

constexpr QByteArrayView magic = "MIVOPKG1";
constexpr qsizetype headerSize = magic.size() + sizeof(quint32);
// Half of the SHA-256 digest is kept, which makes 32 hex digits.
constexpr int hashBytes = 16;

// File name to size, in the order in which the files follow.
using Index = Json::OrderedMap<qint64>;

} // namespace

bool PackageArchive::isFileName(const QString &name)
{
    // Each part has to begin with a word character, so "../a.png" and "/a.png" don't match. This
    // matters because LoadedAssetBundle unpacks files under these names. Without a match the
    // captured ending is empty and isn't in the list.
    static const QRegularExpression form(R"(\A(?:\w[\w .-]*/)*\w[\w .-]*\.(\w+)\z)");
    return endings.contains(form.match(name).captured(1));
}

QByteArray PackageArchive::pack(const Files &files)
{
    Index index;
    // Index and contents both follow the map's key order; open relies on that to find each file.
    // Names aren't checked here, only in open.
    for (const auto &[name, content] : files.asKeyValueRange())
        index.append({name, content.size()});
    const QByteArray indexText = Json::write(index);

    QByteArray bytes = magic.toByteArray();
    bytes.resize(headerSize);
    qToLittleEndian(quint32(indexText.size()), bytes.data() + magic.size());
    return bytes + indexText + files.values().join();
}

AssetBundleInfo PackageArchive::describe(const QString &name, const QByteArray &bytes)
{
    // OpenSSL's SHA-256 uses the processor's own instructions, which makes it several times as fast as Qt's.
    const auto *data = reinterpret_cast<const uchar *>(bytes.constData());
    QByteArray digest(SHA256_DIGEST_LENGTH, 0);
    SHA256(data, bytes.size(), reinterpret_cast<uchar *>(digest.data()));
    return {name, digest.first(hashBytes).toHex(), quint32(crc32_z(0, data, bytes.size())), bytes.size()};
}

std::optional<PackageArchive> PackageArchive::open(const QByteArray &bytes, const AssetBundleInfo &expected)
{
    const AssetBundleInfo actual = describe(expected.Name, bytes);
    if (actual.Hash != expected.Hash || actual.Crc != expected.Crc)
        return std::nullopt;
    if (bytes.size() < headerSize || !bytes.startsWith(magic))
        return std::nullopt;

    // A length beyond the end is cut short by mid; the offset then lies past the end and the
    // checks below refuse it.
    const qint64 indexSize = qFromLittleEndian<quint32>(bytes.constData() + magic.size());
    const auto index = Json::read<Index>(bytes.mid(headerSize, indexSize));
    if (!index)
        return std::nullopt;

    PackageArchive archive;
    archive.m_bytes = bytes;
    qint64 offset = headerSize + indexSize;
    for (const auto &[name, size] : *index) {
        // Comparing with what is left, instead of adding size to offset, can't overflow on a huge
        // size.
        if (!isFileName(name) || size < 0 || size > bytes.size() - offset)
            return std::nullopt;
        archive.m_places.insert(name, {offset, size});
        offset += size;
    }
    // Bytes left over after the last file make the archive invalid too.
    return offset == bytes.size() ? std::optional(archive) : std::nullopt;
}

QString PackageArchive::find(const QString &path) const
{
    // Drops leading folders one by one: "room/Spring/garden.txt", "Spring/garden.txt",
    // "garden.txt". The longest match wins.
    for (QString tail = path; !tail.isEmpty(); tail = tail.section('/', 1)) {
        if (m_places.contains(tail))
            return tail;
    }
    // Here the whole path has to match, so "garden.txt" finds "Spring/garden.txt" but
    // "Winter/garden.txt" doesn't. Among several, the first in key order is taken.
    const auto deeper = std::find_if(m_places.keyBegin(), m_places.keyEnd(),
                                     [&](const QString &file) { return file.endsWith('/' + path); });
    return deeper == m_places.keyEnd() ? QString() : *deeper;
}

QByteArray PackageArchive::read(const QString &fileName) const
{
    // An unknown name gives a place of offset 0 and size 0, and so empty bytes.
    const Place place = m_places.value(fileName);
    return m_bytes.sliced(place.offset, place.size);
}

} // namespace quorAssetBundles
