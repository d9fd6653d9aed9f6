#pragma once

#include "server/packages/package_archive.h"

namespace quorAssetBundles {

// A content directory as it is put on the server.
struct BuiltDirectory {
    PackageArchive::Files files; // The packages and their master, by their path below the platform's folder.
    QStringList problems;        // With any of these, the files are not fit to be published.
};

// Every folder below `sourceFolder` that holds files becomes a package, named by its path. See README.md.
BuiltDirectory buildDirectory(const QString &sourceFolder);
// The same from packages that are in memory, by name.
PackageArchive::Files packDirectory(const QMap<QString, PackageArchive::Files> &packages);

} // namespace quorAssetBundles
