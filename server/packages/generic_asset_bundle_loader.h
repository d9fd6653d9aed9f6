#pragma once

#include "engine/scene/component.h"
#include "server/packages/loaded_asset_bundle.h"
#include "server/packages/release_scope.h"

namespace GenericAssetBundleLoader {

// Loads one package for its screen, master and all, and keeps it until the scene ends. A subclass takes from it what
// the screen needs. Failures show nothing.
class AssetBundleLoader : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_FIELD(QString, inspectorServerDirectory, {}) // by name: "photoframes"
    SCENE_FIELD(QString, inspectorAssetBundleName, {})
    SCENE_FIELD(QString, inspectorAssetName, {})

public:
    using OnComplete = std::function<void(const QString &, bool)>;

    // One load at a time; a later one waits its turn. Only a subclass calls `onComplete`.
    Task<> LoadAssetBundle(OnComplete onComplete = {}, QString targetName = {});
    Task<> LoadAssetBundle(QString assetBundleName, QString assetName, ::ServerDirectory serverDirectory,
                           OnComplete onComplete = {}, QString targetName = {});
    Task<bool> LoadMaster(::ServerDirectory dir);

    bool IsAssetBundleAllSuccess = false;
    bool IsComplete = false;
    int AssetbundleDownloadTimeoutSec = 60;
    double AssetbundleLoadTimeoutSec = 20;
    double AssetbundleLoadIntervalSec = 1;

protected:
    // A subclass adds the emptying of its own store.
    virtual void Setup(const QString &assetBundleName, const QString &assetName, ::ServerDirectory serverDirectory);
    virtual Task<> OnLoadedAssetBundle(quorAssetBundles::Package package, OnComplete onComplete,
                                       QString targetName) = 0;

    // A package of the running load's directory, held until the scene ends.
    Task<quorAssetBundles::Package> loadPackage(QString name, int timeoutSec);
    QString className() const;

    QString AssetBundleName;
    QString AssetName;
    ::ServerDirectory ServerDirectory = {};
    QString ErrMsgCaption;
    quorAssetBundles::ReleaseScopeList LoadedAssetBundleAutoReleaseScopeList;

private:
    bool m_isLoading = false;
};

struct Texture {
    QString id;
    QString assetBundleName;
    QString textureName;
    JSON_RECORD(id, assetBundleName, textureName)
};

struct AssetBundleTexture {
    QList<Texture> datas;
    JSON_RECORD(datas)
};

// Loads the pictures that an AssetBundleTexture lists, each from its own package.
class TextureLoader : public AssetBundleLoader {
    Q_OBJECT
    QML_ELEMENT

public:
    // A null image for an id that wasn't loaded.
    QImage GetTexture(const QString &id) const { return m_textures.value(id); }
    // In the order of the list.
    QStringList GetIds() const { return m_ids; }

protected:
    void Setup(const QString &assetBundleName, const QString &assetName, ::ServerDirectory serverDirectory) override;
    Task<> OnLoadedAssetBundle(quorAssetBundles::Package package, OnComplete, QString) override;

private:
    bool take(const Texture &entry, quorAssetBundles::LoadedAssetBundle &package);

    QHash<QString, QImage> m_textures;
    QStringList m_ids;
};

} // namespace GenericAssetBundleLoader
