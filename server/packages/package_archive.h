#pragma once

#include "server/packages/asset_bundle_master.h"

#include <QStringList>

namespace quorAssetBundles {

// The file form of a package: a set of data files, none of which can be run. See README.md. Any thread may use it.
class PackageArchive {
public:
    using Files = QMap<QString, QByteArray>;

    static inline const QStringList endings{"json", "png", "jpg", "wav", "mesh", "glb", "txt"};
    // Plain names of folders and a file, with one of those endings.
    static bool isFileName(const QString &name);

    static QByteArray pack(const Files &files);
    // The master's entry for these bytes.
    static AssetBundleInfo describe(const QString &name, const QByteArray &bytes);
    // Nothing unless the bytes have the entry's hash and CRC and are a whole archive.
    static std::optional<PackageArchive> open(const QByteArray &bytes, const AssetBundleInfo &expected);

    // The file whose path ends as this one does, or that this one ends with. Empty when there is none.
    QString find(const QString &path) const;
    QByteArray read(const QString &fileName) const;

private:
    struct Place {
        qint64 offset = 0;
        qint64 size = 0;
    };

    QByteArray m_bytes;
    QMap<QString, Place> m_places;
};

} // namespace quorAssetBundles
