#include "server/packages/loaded_asset_bundle.h"

#include "core/files/file_utility.h"
#include "engine/support/log.h"
#include "engine3d/space/model_template.h"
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
    const QJsonDocument document = QJsonDocument::fromJson(bytesOf(name, {"json"}).value_or(""));
    return document.isObject() ? std::optional(document.object()) : std::nullopt;
}

QObject *LoadedAssetBundle::instantiate(const QString &name, QObject *parent)
{
    const auto model = LoadAsset<QJsonObject>(name);
    const auto picture = [this](const QString &asset) { return LoadAsset<QImage>(asset).value_or(QImage()); };
    return model ? ModelTemplate::instantiate(*model, picture, parent) : nullptr;
}

bool LoadedAssetBundle::Release()
{
    if (--m_refCount > 0)
        return false;
    OnUnload();
    return true;
}

void LoadedAssetBundle::OnUnload()
{
    m_archive.reset();
    m_unpacked.reset();
}

QString LoadedAssetBundle::fileOf(const QString &name, const QStringList &endings) const
{
    const QString bareName = name.section('/', -1);
    for (const QString &ending : endings) {
        const QString file = bareName.endsWith('.' + ending) ? bareName : bareName + '.' + ending;
        if (m_archive && m_archive->contains(file))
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
    if (!m_unpacked || !QFileInfo::exists(m_unpacked->path()))
        m_unpacked.emplace(PackageCache::Instance().unpackFolder() + "/package");
    if (!m_unpacked->isValid())
        return {};

    const QString path = m_unpacked->filePath(fileName);
    return QFileInfo::exists(path) || Util::Utility::SaveFile(path, m_archive->read(fileName)) ? path : QString();
}

void AssetBundleRepository::AddAssetBundle(const QString &name, const Package &package)
{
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
    const bool wasLast = package->Release();
    if (wasLast)
        m_packages.remove(name);
    note(wasLast ? "Unloaded" : "Released", name, package->refCount());
}

} // namespace quorAssetBundles
