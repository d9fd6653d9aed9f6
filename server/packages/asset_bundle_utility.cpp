/*
 * Builds the address of a package from the static server's setting, the environment path, the
 * content directory, the platform and the package name, and passes cache calls on to the shared
 * PackageCache. The second half keeps one map, from package name to hash and CRC, as JSON under a
 * single player preference. Changing one entry there means reading the whole map, inserting and
 * storing it again.
 */
#include "server/packages/asset_bundle_utility.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/support/config.h"
#include "engine/support/log.h"
#include "server/packages/package_cache.h"

namespace quorAssetBundles::AssetBundleUtility {

QString GetPlatformForAssetBundles(Platform platform)
{
    // The enumerator's own spelling becomes a folder in the address, so renaming one changes where
    // its packages are looked for.
    return platform == Platform::Other ? QString() : enumName(platform);
}

QString GetPlatformName()
{
    // The desktop stands in for an Android phone, here as towards every other server.
    return GetPlatformForAssetBundles(Platform::Android);
}

QString GetFixAssetBundlePath(ServerDirectory directory)
{
    return ServerDataUtility::GetFixPathByServerDirectory(directory, "/assetbundles");
}

QString GetBaseUrl(ServerDirectory directory)
{
    return Config::text("servers.QUOR_STATIC_SERVER") + ServerDataUtility::ServerDataEnvPath
           + GetFixAssetBundlePath(directory);
}

QString GetAssetBundleUrl(ServerDirectory directory, const QString &name)
{
    // The slash is left out of the encoding: "fashions/my hat" becomes "fashions/my%20hat" and
    // keeps its folder.
    return GetBaseUrl(directory) + '/' + GetPlatformName() + '/' + QUrl::toPercentEncoding(name, "/");
}

void SetupCacheConfig()
{
    PackageCache::Instance().configure({});
}

bool IsCacheReady()
{
    return PackageCache::Instance().isReady();
}

void ClearCache()
{
    PackageCache::Instance().clear();
}

} // namespace quorAssetBundles::AssetBundleUtility

namespace quorAssetBundles::CachedAssetBundleInfo {

constexpr auto settingsKey = "CachedAssetBundleInfo";

QMap<QString, Info> Load()
{
    const QString text = PlayerPref_Manager::GetString(settingsKey);
    const auto infos = Json::read<QMap<QString, Info>>(text);
    // Empty text passes without a warning. Unreadable text counts as an empty map, so the next
    // stored entry replaces it.
    if (!infos && !text.isEmpty())
        Log::warning("[CachedAssetBundleInfo] The stored record can't be read");
    return infos.value_or(QMap<QString, Info>());
}

std::optional<Info> GetAssetBundleCacheInfo(const QString &name)
{
    const auto infos = Load();
    return infos.contains(name) ? std::optional(infos[name]) : std::nullopt;
}

Task<> SetAssetBundleCacheInfo(QString name, QString hash, quint32 crc)
{
    // The waits stay outside the steps between them: reading, changing and storing run without a
    // pause, so two calls on the same thread can't undo each other's entries.
    co_await nextFrame();
    auto infos = Load();
    infos.insert(name, {hash, crc});
    PlayerPref_Manager::SetObjectAsJson(settingsKey, infos);
    PlayerPref_Manager::Save();
    co_await nextFrame();
}

} // namespace quorAssetBundles::CachedAssetBundleInfo
