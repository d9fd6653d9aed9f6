#pragma once

#include "engine/tasks/task.h"
#include "server/packages/asset_bundle_master.h"
#include "server/static/server_data_utility.h"

namespace quorAssetBundles {

namespace AssetBundleUtility {

enum class Platform { Android, iOS, OSX, Windows, Other };

constexpr auto AssetBundleMasterFileName = AssetBundleMaster::fileName;
constexpr int AssetBundleDownloadTimeoutDefaultSec = 30;

// Empty for a platform that has no packages.
QString GetPlatformForAssetBundles(Platform platform);
QString GetPlatformName();
QString GetFixAssetBundlePath(ServerDirectory directory);
QString GetBaseUrl(ServerDirectory directory);
QString GetAssetBundleUrl(ServerDirectory directory, const QString &name);

// Once, at start-up. The cache tidies itself and is ready a moment later.
void SetupCacheConfig();
bool IsCacheReady();
void ClearCache();

} // namespace AssetBundleUtility

// Which version of each package was loaded last: the one to fall back on when a newer one can't be had.
namespace CachedAssetBundleInfo {

struct Info {
    QString hash;
    quint32 crc = 0;
    JSON_RECORD(hash, crc)
};

QMap<QString, Info> Load();
std::optional<Info> GetAssetBundleCacheInfo(const QString &name);
Task<> SetAssetBundleCacheInfo(QString name, QString hash, quint32 crc);

} // namespace CachedAssetBundleInfo

} // namespace quorAssetBundles
