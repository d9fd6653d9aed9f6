/*
 * Keeps downloaded packages as files whose names are hashes of address path and version, and whose
 * modification times tell when they were last used. read() and admit() both open the archive
 * against the expected version before handing it out, and both renew that time. trim() relies on
 * it to drop what is old or beyond the size limit. Paths, limits and the clock are taken before a
 * job goes to the worker, which works on copies only.
 */
#include "server/packages/package_cache.h"

#include "core/files/file_utility.h"
#include "core/files/text_encoding.h"
#include "engine/tasks/answer.h"

namespace quorAssetBundles {
namespace {

const QString packageEnding = ".package";

QDir cacheFolder()
{
    return phone().cacheFolder() + "/AssetBundles";
}

// The server's name doesn't count: the stand-in may get another port at each start.
QString pathOf(const QString &address, const AssetBundleInfo &version)
{
    // The hash is part of the key, so a new version gets a file of its own and the old one stays
    // readable until it is trimmed.
    const QString key = QUrl(address).path() + '\n' + version.Hash;
    return cacheFolder().filePath(Util::Utility::GetSHA256TextString(key) + packageEnding);
}

// A file's time is that of its last use.
void markUsed(const QString &path, const QDateTime &now)
{
    if (QFile file(path); file.open(QIODevice::ReadOnly))
        file.setFileTime(now, QFileDevice::FileModificationTime);
}

// Goes from the latest used to the oldest and sums up sizes, removed files included. With a limit
// of 100 and sizes 60, 50 and 10, the sums are 60, 110 and 120, so the last two go.
void trim(const QDir &folder, PackageCache::Limits limits, const QDateTime &now)
{
    qint64 bytes = 0;
    for (const QFileInfo &file : folder.entryInfoList({'*' + packageEnding}, QDir::Files, QDir::Time)) {
        bytes += file.size();
        if (bytes > limits.bytes || file.lastModified().secsTo(now) > limits.unusedSeconds)
            QFile::remove(file.filePath());
    }
}

} // namespace

void PackageCache::configure(const Limits &limits)
{
    m_limits = limits;
    // Listed here and not on the worker, which could meet a download that is being written.
    QFileInfoList leftovers = cacheFolder().entryInfoList(QDir::AllEntries | QDir::NoDotAndDotDot);
    // Packages are left to trim(), and the folder that this run unpacks into is still in use.
    leftovers.removeIf([&](const QFileInfo &entry) {
        return entry.fileName().endsWith(packageEnding) || (m_unpacked && entry.filePath() == m_unpacked->path());
    });
    m_tidying = run(onWorker([leftovers, limits, folder = cacheFolder(), now = world().clock().utc()] {
        for (const QFileInfo &entry : leftovers)
            entry.isDir() ? QDir(entry.filePath()).removeRecursively() : QFile::remove(entry.filePath());
        trim(folder, limits, now);
        return true;
    }));
}

void PackageCache::clear()
{
    // Even an empty file brings the sum to 0, which is more than -1, so each package goes.
    trim(cacheFolder(), {.bytes = -1}, world().clock().utc());
}

bool PackageCache::holds(const QString &address, const AssetBundleInfo &version) const
{
    const QFileInfo file(pathOf(address, version));
    // A size of 0 means that it isn't known; then it is enough that the file exists.
    return file.exists() && (version.Size == 0 || file.size() == version.Size);
}

Task<std::optional<PackageArchive>> PackageCache::read(QString address, AssetBundleInfo version)
{
    return onWorker([version, path = pathOf(address, version), now = world().clock().utc()] {
        QFile file(path);
        auto archive = file.open(QIODevice::ReadOnly) ? PackageArchive::open(file.readAll(), version) : std::nullopt;
        if (archive)
            markUsed(path, now);
        else
            file.remove();
        return archive;
    });
}

Task<std::optional<PackageArchive>> PackageCache::admit(QString address, AssetBundleInfo version, QByteArray bytes)
{
    const bool hasRoom = bytes.size() <= phone().freeBytes();
    return onWorker([=, path = pathOf(address, version), limits = m_limits, now = world().clock().utc()] {
        auto archive = hasRoom ? PackageArchive::open(bytes, version) : std::nullopt;
        if (!archive)
            return archive;
        Util::Utility::SaveFile(path, bytes); // One that can't be kept still serves this once.
        // Must come before the trim, which would otherwise judge the new file by another time than
        // the world's clock.
        markUsed(path, now);
        trim(QFileInfo(path).dir(), limits, now);
        return archive;
    });
}

QString PackageCache::folder()
{
    return cacheFolder().path();
}

QString PackageCache::unpackFolder()
{
    // QTemporaryDir doesn't create missing parent folders.
    cacheFolder().mkpath(".");
    if (!m_unpacked || !QFileInfo::exists(m_unpacked->path())) // The system may empty the cache at any time.
        m_unpacked.emplace(cacheFolder().filePath("unpacked"));
    return m_unpacked->path();
}

} // namespace quorAssetBundles
