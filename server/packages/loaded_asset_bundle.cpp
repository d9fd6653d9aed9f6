/*
 * Finds the assets of an opened package by name and turns their bytes into pictures, texts,
 * sounds, templates or addresses. Each lookup goes through fileOf, which tries the endings that
 * suit the wanted type. Types that need a real file go through unpack, which writes it to a
 * temporary folder owned by the package. A reference count decides when archive, folder and
 * templates are dropped together, and the repository maps names to packages and forgets one at its
 * last release.
 */
#include "server/packages/loaded_asset_bundle.h"

#include "core/files/file_utility.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "engine3d/templates/template_part.h"
#include "server/packages/package_cache.h"

namespace quorAssetBundles {
namespace {

void note(const QString &what, const QString &name, int count)
{
    Log::debug(QString("[AssetBundleRepository] %1 %2:%3").arg(what, name, QString::number(count)));
}

} // namespace

template <> std::optional<QByteArray> LoadedAssetBundle::LoadAsset(const QString &name)
{
    // The order of the endings decides between files of the same name: with "icon.json" and
    // "icon.png" both present, "icon" gives the JSON, while "icon.png" gives the picture.
    return bytesOf(name, PackageArchive::endings);
}

template <> std::optional<QString> LoadedAssetBundle::LoadAsset(const QString &name)
{
    return bytesOf(name, {"txt", "json"});
}

template <> std::optional<QImage> LoadedAssetBundle::LoadAsset(const QString &name)
{
    const QString file = fileOf(name, {"png", "jpg"});
    if (file.isEmpty())
        return std::nullopt;
    // The format follows from the ending, so the content isn't probed for another one.
    const QImage image = QImage::fromData(m_archive->read(file), file.endsWith("png") ? "png" : "jpg");
    return image.isNull() ? std::nullopt : std::optional(image);
}

template <> std::optional<SoundClip> LoadedAssetBundle::LoadAsset(const QString &name)
{
    const SoundClip clip = SoundClip::fromFile(unpack(name, {"wav"}));
    return clip ? std::optional(clip) : std::nullopt;
}

template <> std::optional<QUrl> LoadedAssetBundle::LoadAsset(const QString &name)
{
    const QString path = unpack(name, {"png", "jpg", "mesh", "glb"});
    return path.isEmpty() ? std::nullopt : std::optional(QUrl::fromLocalFile(path));
}

template <> std::optional<QJsonObject> LoadedAssetBundle::LoadAsset(const QString &name)
{
    // A missing file is parsed as empty text, which is no object, so it ends as none like broken
    // JSON or a bare array.
    const QJsonDocument document = QJsonDocument::fromJson(bytesOf(name, {"json"}).value_or(""));
    return document.isObject() ? std::optional(document.object()) : std::nullopt;
}

template <> std::optional<Prefab> LoadedAssetBundle::LoadAsset(const QString &name)
{
    const QString file = fileOf(name, {"json"});
    // Templates are kept under the file name that was found, so "hat" and "hat.json" share one
    // entry and are read once.
    if (!m_prefabs.contains(file)) {
        if (const auto data = LoadAsset<QJsonObject>(file))
            m_prefabs.insert(file, Prefab::read(file.section('.', 0, -2), *data, assetsBeside(file)));
    }
    const Prefab prefab = m_prefabs.value(file);
    return prefab ? std::optional(prefab) : std::nullopt;
}

QObject *LoadedAssetBundle::instantiate(const QString &name, QObject *parent)
{
    return LoadAsset<Prefab>(name).value_or(Prefab()).instantiate(parent);
}

std::optional<QVariantMap> LoadedAssetBundle::material(const QString &name)
{
    const auto data = LoadAsset<QJsonObject>(name);
    return data ? TemplatePart::readMaterial(*data, assetsBeside(fileOf(name, {"json"}))) : std::nullopt;
}

// What a file names is looked for in its own folder first.
TemplateAssets LoadedAssetBundle::assetsBeside(const QString &file)
{
    // For "room/hat.json" the name "icon" is tried as "room/icon". If that finds nothing the plain
    // name is used, which may also match a file in some other folder. A file without a folder
    // gives an empty prefix, as lastIndexOf returns -1.
    const auto near = [this, folder = file.left(file.lastIndexOf('/') + 1)](const QString &name,
                                                                            const QStringList &endings) {
        return fileOf(folder + name, endings).isEmpty() ? name : folder + name;
    };
    // These functions hold a bare pointer to the package and mustn't be called once it is
    // destroyed. After a mere unload they find no file and give an empty picture or address.
    return {.picture =
                [=, this](const QString &name) {
                    return LoadAsset<QImage>(near(name, {"png", "jpg"})).value_or(QImage());
                },
            .file =
                [=, this](const QString &name, const QStringList &endings) {
                    return QUrl::fromLocalFile(unpack(near(name, endings), endings));
                },
            .language = quor00_TextManager::IsSystemLaungageToJp() ? "ja" : "en"};
}

bool LoadedAssetBundle::Release()
{
    // The count starts at 1 for whoever made the package, so one Retain needs two calls of Release
    // before the content goes.
    if (--m_refCount > 0)
        return false;
    OnUnload();
    return true;
}

void LoadedAssetBundle::OnUnload()
{
    m_archive.reset();
    // Destroying the temporary folder deletes the unpacked files, and addresses given out earlier
    // lead nowhere from here on.
    m_unpacked.reset();
    m_prefabs.clear();
}

QString LoadedAssetBundle::fileOf(const QString &name, const QStringList &endings) const
{
    // Without an archive there are no endings to try, which is how an unloaded package comes to
    // look empty.
    for (const QString &ending : m_archive ? endings : QStringList()) {
        // An ending that is already there isn't doubled: "icon.png" is looked up as it is for
        // "png", and as "icon.png.jpg" for "jpg".
        const QString file = m_archive->find(name.endsWith('.' + ending) ? name : name + '.' + ending);
        if (!file.isEmpty())
            return file;
    }
    return {};
}

std::optional<QByteArray> LoadedAssetBundle::bytesOf(const QString &name, const QStringList &endings) const
{
    const QString file = fileOf(name, endings);
    return file.isEmpty() ? std::nullopt : std::optional(m_archive->read(file));
}

QString LoadedAssetBundle::unpack(const QString &name, const QStringList &endings)
{
    const QString fileName = fileOf(name, endings);
    if (fileName.isEmpty())
        return {};
    // The folder is made at the first need, and again if it was deleted from outside meanwhile.
    // QTemporaryDir adds a random ending, so packages don't share one.
    if (!m_unpacked || !QFileInfo::exists(m_unpacked->path()))
        m_unpacked.emplace(PackageCache::Instance().unpackFolder() + "/package");
    if (!m_unpacked->isValid())
        return {};

    const QString path = m_unpacked->filePath(fileName);
    // The name may contain folders, which have to exist before the file can be written.
    QDir().mkpath(QFileInfo(path).path());
    // A file unpacked earlier is used again; a failed write gives an empty path.
    return QFileInfo::exists(path) || Util::Utility::SaveFile(path, m_archive->read(fileName)) ? path : QString();
}

void AssetBundleRepository::AddAssetBundle(const QString &name, const Package &package)
{
    // There is no Retain here, since a new package already counts its first holder. A package of
    // the same name is replaced without being released.
    m_packages.insert(name, package);
    note("Added", name, package->refCount());
}

Package AssetBundleRepository::RetainAssetBundle(const QString &name)
{
    const Package package = Get(name);
    if (package) {
        package->Retain();
        note("Retained", name, package->refCount());
    }
    return package;
}

void AssetBundleRepository::ReleaseAssetBundle(const QString &name)
{
    const Package package = Get(name);
    if (!package)
        return note("Not loaded", name, 0);
    // The local pointer keeps the package alive past its removal from the map, so its count can
    // still be logged.
    const bool wasLast = package->Release();
    if (wasLast)
        m_packages.remove(name);
    note(wasLast ? "Unloaded" : "Released", name, package->refCount());
}

} // namespace quorAssetBundles
