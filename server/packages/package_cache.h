#pragma once

#include "engine/scene/world.h"
#include "server/packages/package_archive.h"

#include <QTemporaryDir>

namespace quorAssetBundles {

// The downloaded packages on the phone, by address and version. Files are read, checked and written on a worker.
class PackageCache : public Service<PackageCache> {
public:
    struct Limits {
        qint64 bytes = 1'073'741'824;
        qint64 unusedSeconds = 2'592'000;
    };

    // Also throws out what is beyond the limits, and what an earlier run has left half done.
    void configure(const Limits &limits);
    bool isReady() const { return !m_tidying.isRunning(); }
    void clear();
    static QString folder();

    // A quick look, by size: only read() finds damage inside a file.
    bool holds(const QString &address, const AssetBundleInfo &version) const;
    // A damaged file is deleted and counts as missing.
    Task<std::optional<PackageArchive>> read(QString address, AssetBundleInfo version);
    // Checks a download and keeps it. Nothing for one that is corrupt or that the phone has no room for.
    Task<std::optional<PackageArchive>> admit(QString address, AssetBundleInfo version, QByteArray bytes);

    // Where loaded packages put those of their files that Qt opens only by path.
    QString unpackFolder();

private:
    Limits m_limits;
    TaskHandle m_tidying;
    std::optional<QTemporaryDir> m_unpacked;
};

} // namespace quorAssetBundles
