/*
 * Runs one package load at a time for a screen: it waits its turn, resets the state, gets the
 * directory's master, loads the package and hands it to the subclass. The scope list collects what
 * was loaded, so the packages stay held after the coroutine has ended. TextureLoader reads a list
 * from that first package, loads each listed package in turn and keeps the pictures by id.
 */
#include "server/packages/generic_asset_bundle_loader.h"

#include "engine/support/log.h"
#include "server/packages/asset_bundle_loader.h"

#include <QScopeGuard>

namespace GenericAssetBundleLoader {

using quorAssetBundles::Package;
using Packages = quorAssetBundles::AssetBundleLoader;

Task<> AssetBundleLoader::LoadAssetBundle(OnComplete onComplete, QString targetName)
{
    // An unknown directory name only causes a warning; the load goes on with the zero value of the
    // enum.
    const auto directory = enumFromName<::ServerDirectory>(inspectorServerDirectory);
    if (!directory)
        qWarning("There is no content directory \"%s\"", qUtf8Printable(inspectorServerDirectory));
    return LoadAssetBundle(inspectorAssetBundleName, inspectorAssetName, directory.value_or(::ServerDirectory()),
                           std::move(onComplete), std::move(targetName));
}

Task<> AssetBundleLoader::LoadAssetBundle(QString assetBundleName, QString assetName, ::ServerDirectory serverDirectory,
                                          OnComplete onComplete, QString targetName)
{
    // Nothing suspends between the end of this wait and the setting of m_isLoading, so of several
    // waiting loads only one gets through.
    co_await until([this] { return !m_isLoading; });
    Setup(assetBundleName, assetName, serverDirectory);
    IsAssetBundleAllSuccess = IsComplete = false;
    // This drops the scopes of the load before, so it must come before the first loadPackage of
    // this one.
    LoadedAssetBundleAutoReleaseScopeList = {};
    m_isLoading = true;
    // The guard lives in the coroutine's frame and so runs on every way out, early returns
    // included. The component may be destroyed during a wait, hence the QPointer. IsComplete means
    // only that the load has ended; IsAssetBundleAllSuccess is the one that stays false when the
    // master or the package is missing.
    const auto finish = qScopeGuard([self = QPointer(this)] {
        if (self) {
            self->m_isLoading = false;
            self->IsComplete = true;
        }
    });

    // Without the leading "::" this is the member that Setup has just filled, not the enum type.
    if (!co_await LoadMaster(ServerDirectory)) {
        Log::debug(ErrMsgCaption + " AssetBundleMaster is not load.");
        co_return;
    }
    Log::warning(QString("%1: ***** Start loading AssetBundle : %2/%3/%4/%5 *****")
                     .arg(className(), AssetBundleName, AssetName, enumName(ServerDirectory), targetName));
    if (const Package package = co_await loadPackage(AssetBundleName, AssetbundleDownloadTimeoutSec))
        co_await OnLoadedAssetBundle(package, onComplete, targetName);
    Log::warning(className() + ": ***** Finish loading AssetBundle : " + enumName(ServerDirectory) + " *****");
}

Task<bool> AssetBundleLoader::LoadMaster(::ServerDirectory dir)
{
    // The deadline is checked only before a try, so it doesn't cut off an update that is under
    // way. With the default 20 seconds and an interval of 1, updates that fail at once are tried
    // about 20 times.
    const double deadline = world().clock().now() + AssetbundleLoadTimeoutSec;
    while (world().clock().now() < deadline) {
        if (Packages::Instance().IsLoadedAssetBundleMaster(dir))
            co_return true;
        if (co_await Packages::Instance().UpdateAssetBundleMaster(dir))
            co_return true;
        Log::debug(ErrMsgCaption + " AssetBundleMaster load is not complete yet. Check retry.");
        co_await seconds(AssetbundleLoadIntervalSec);
    }
    co_return false;
}

void AssetBundleLoader::Setup(const QString &assetBundleName, const QString &assetName,
                              ::ServerDirectory serverDirectory)
{
    AssetBundleName = assetBundleName;
    AssetName = assetName;
    ServerDirectory = serverDirectory;
    ErrMsgCaption = '[' + className() + ":Error]";
}

// Takes the directory from the member, which holds still during a load because the next one can't
// reach Setup before this one has finished.
Task<Package> AssetBundleLoader::loadPackage(QString name, int timeoutSec)
{
    // The loader makes the scope, so that a load which ends after this screen has gone is handed back too.
    const Package package = co_await Packages::Instance().LoadAsset(ServerDirectory, name,
                                                                    &LoadedAssetBundleAutoReleaseScopeList, timeoutSec);
    if (!package)
        Log::debug(ErrMsgCaption + " AssetBundle: " + name + " is not load.");
    co_return package;
}

QString AssetBundleLoader::className() const
{
    // The meta object is that of the actual subclass, so "GenericAssetBundleLoader::TextureLoader"
    // gives "TextureLoader" in the log.
    return QString(metaObject()->className()).section("::", -1);
}

void TextureLoader::Setup(const QString &assetBundleName, const QString &assetName, ::ServerDirectory serverDirectory)
{
    // The stores are emptied at the start, so pictures of an earlier load don't remain when the
    // new one fails.
    AssetBundleLoader::Setup(assetBundleName, assetName, serverDirectory);
    m_textures.clear();
    m_ids.clear();
}

Task<> TextureLoader::OnLoadedAssetBundle(Package package, OnComplete, QString)
{
    const auto list = package->LoadAsset<AssetBundleTexture>(AssetName);
    // Returning here leaves IsAssetBundleAllSuccess at the false set before the load. A list that
    // is there but has no entries counts as a success.
    if (!list) {
        Log::debug(ErrMsgCaption + " AssetBundle: " + AssetName + " can not be got.");
        co_return;
    }
    bool tookAll = true;
    for (const Texture &entry : list->datas) {
        Log::debug(className() + ": Try LoadAssetBundle -> " + entry.assetBundleName);
        const Package holder = co_await loadPackage(entry.assetBundleName, Packages::defaultTimeout);
        if (!holder)
            continue;
        Log::debug(className() + ": LoadAssetBundle OK -> " + entry.assetBundleName);
        if (!take(entry, *holder)) {
            tookAll = false;
            Log::debug(ErrMsgCaption + " AssetBundle: " + entry.textureName + " can not be Texture2D.");
        }
    }
    IsAssetBundleAllSuccess = tookAll;
}

// The first picture of an id wins. A repeated id isn't loaded again and returns false, just like a
// picture that is missing or can't be decoded.
bool TextureLoader::take(const Texture &entry, quorAssetBundles::LoadedAssetBundle &package)
{
    const auto texture = m_textures.contains(entry.id) ? std::nullopt : package.LoadAsset<QImage>(entry.textureName);
    if (texture) {
        m_textures.insert(entry.id, *texture);
        // The hash has no order of its own, so the ids are kept in a list beside it.
        m_ids.append(entry.id);
    }
    return texture.has_value();
}

} // namespace GenericAssetBundleLoader

#include "moc_generic_asset_bundle_loader.cpp"
