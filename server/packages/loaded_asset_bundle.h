#pragma once

#include "core/json/json.h"
#include "engine/sound/sound_clip.h"
#include "engine3d/templates/prefab.h"
#include "server/packages/package_archive.h"

#include <QImage>
#include <QJsonObject>
#include <QTemporaryDir>
#include <QUrl>

namespace quorAssetBundles {

// A package in use. Whoever still holds it after its last release finds it empty.
// An asset's name is that of its file, with or without the ending. Folders count as far as both have them:
// "Spring/garden" finds "Spring/garden" or else a plain "garden", but never "Winter/garden".
class LoadedAssetBundle {
public:
    explicit LoadedAssetBundle(PackageArchive archive) : m_archive(std::move(archive)) {}

    bool Contains(const QString &name) const { return !fileOf(name, PackageArchive::endings).isEmpty(); }

    // T is a record or a QJsonObject, Prefab, QImage, SoundClip, QString for a text, QByteArray for
    // any file as it is, or QUrl for the `source` of an Image or a Model. Sounds and addresses last until the unload.
    template <class T> std::optional<T> LoadAsset(const QString &name)
    {
        const auto text = bytesOf(name, {"json"});
        return text ? Json::read<T>(*text) : std::nullopt;
    }

    // A copy of a template; none when there is no such template.
    QObject *instantiate(const QString &name, QObject *parent = nullptr);
    // A material that is stored by itself, as the values for Material3D::apply.
    std::optional<QVariantMap> material(const QString &name);

    int refCount() const { return m_refCount; }
    void Retain() { ++m_refCount; }
    // True when that was the last reference.
    bool Release();

private:
    void OnUnload();
    TemplateAssets assetsBeside(const QString &file);
    QString fileOf(const QString &name, const QStringList &endings) const;
    std::optional<QByteArray> bytesOf(const QString &name, const QStringList &endings) const;
    QString unpack(const QString &name, const QStringList &endings);

    int m_refCount = 1;
    std::optional<PackageArchive> m_archive;
    std::optional<QTemporaryDir> m_unpacked;
    QHash<QString, Prefab> m_prefabs;
};

template <> std::optional<QByteArray> LoadedAssetBundle::LoadAsset(const QString &name);
template <> std::optional<QString> LoadedAssetBundle::LoadAsset(const QString &name);
template <> std::optional<QImage> LoadedAssetBundle::LoadAsset(const QString &name);
template <> std::optional<SoundClip> LoadedAssetBundle::LoadAsset(const QString &name);
template <> std::optional<QJsonObject> LoadedAssetBundle::LoadAsset(const QString &name);
template <> std::optional<Prefab> LoadedAssetBundle::LoadAsset(const QString &name);
template <> std::optional<QUrl> LoadedAssetBundle::LoadAsset(const QString &name);

// None where a package could not be had.
using Package = std::shared_ptr<LoadedAssetBundle>;

// The loaded packages of one content directory.
class AssetBundleRepository {
public:
    Package Get(const QString &name) const { return m_packages.value(name); }
    QStringList names() const { return m_packages.keys(); }
    bool isEmpty() const { return m_packages.isEmpty(); }

    void AddAssetBundle(const QString &name, const Package &package);
    // None when it isn't loaded.
    Package RetainAssetBundle(const QString &name);
    void ReleaseAssetBundle(const QString &name);

private:
    QMap<QString, Package> m_packages;
};

} // namespace quorAssetBundles
