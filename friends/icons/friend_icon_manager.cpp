/*
 * Finds robots' photos in memory first, then in the cache folder, then on the server, and compares
 * update times to decide whether a held copy will do. Load() fills the memory entry of a robot and
 * runs at most one takeAnswer() for it, which stores the answer and emits the signal. The static
 * methods work on files and requests alone and leave the memory cache untouched.
 */
#include "friends/icons/friend_icon_manager.h"

#include "core/files/image_utility.h"
#include "core/state/global_params.h"
#include "engine/phone/phone.h"
#include "friends/service/friend_calls.h"
#include "robot3d/robot/mivo_utility.h"

#include <QBuffer>
#include <QDir>
#include <QImageReader>

namespace {

constexpr auto CacheDir = "friend_icon";

struct FileCache {
    std::optional<double> updateAt;
    QString image;
    JSON_RECORD(updateAt, image)
};

// The id is percent-encoded, so that "a/b" becomes the file name "a%2Fb-256" and not a subfolder.
// The size in the name keeps the thumbnail and the full photo of one robot apart.
QString pathOf(const QString &cdid, int size)
{
    return QString("%1/%2/").arg(phone().cacheFolder(), CacheDir) + QUrl::toPercentEncoding(cdid)
           + QString("-%1").arg(size);
}

// A file without an update time counts as time 0. CacheIsNewer allows for 0.001 of rounding: a
// file stamped 100 serves a photo of 100.0005, but not one of 100.5.
std::optional<FileCache> readFreshFile(const FriendPhoto &photo, int size)
{
    QFile file(pathOf(photo.cdid, size));
    if (!file.exists() || !file.open(QIODevice::ReadOnly))
        return std::nullopt;
    const auto stored = Json::read<FileCache>(file.readAll());
    return stored && FriendIconManager::CacheIsNewer(stored->updateAt.value_or(0), photo.updateAt) ? stored
                                                                                                   : std::nullopt;
}

ApiProc request(const FriendPhoto &photo, int size)
{
    return quorAPIController::Instance().Request(
        quorAPIRequest_AppSyncFriendQueryRobotFriendProfilePhoto(app().cdid(), photo.cdid, photo.ppid, size));
}

QImage keep(const ApiProc &answered, const QString &cdid, double updateAt, int size)
{
    const auto data = quor_1072_friend_SM::dataOf(answered);
    if (!data || !data->robotFriendProfilePhoto)
        return {};
    // Decoded before it is saved, so a body that is no picture doesn't replace a good file.
    const QImage image = FriendIconManager::decode(data->robotFriendProfilePhoto->body, size);
    if (!image.isNull())
        FriendIconManager::SaveToFile(cdid, updateAt, data->robotFriendProfilePhoto->body, size);
    return image;
}

} // namespace

// The variant holds the whole icon, and the converter registered by the first call yields its
// QImage on demand.
QVariantMap FriendIcon::forScene() const
{
    // A bare image in a map would be emptied by QML as soon as the first binding has run.
    [[maybe_unused]] static const bool isKnown =
        QMetaType::registerConverter<FriendIcon, QImage>([](const FriendIcon &icon) { return icon.image; });
    return {{"name", name}, {"image", QVariant::fromValue(*this)}, {"isKnown", bool(*this)}};
}

FriendIcon FriendIconManager::GetDefaultIcon(const QString &bodyColor)
{
    return {.name = Util::MivoUtility::GetMivoModelIconSprite(shared<quor_06_play::OZLEIconConfig>(), bodyColor)};
}

FriendIcon FriendIconManager::Get(const FriendPhoto &photo) const
{
    if (photo.ppid.isEmpty())
        return GetDefaultIcon(photo.bodyColor);
    // value() adds no entry for an unknown robot. An outdated image gives an empty icon, the same
    // as none at all.
    const IconCache entry = m_cacheDict.value(photo.cdid);
    return {.image = CacheIsNewer(entry.imageUpdateAt, photo.updateAt) ? entry.image : QImage()};
}

FriendIcon FriendIconManager::ReadFromFileOrDefault(const FriendPhoto &photo, int size)
{
    if (photo.ppid.isEmpty())
        return GetDefaultIcon(photo.bodyColor);
    const auto stored = readFreshFile(photo, size);
    if (!stored)
        return {};
    // A fresh file with an empty image stands for a robot without a photo, so it gives the default
    // icon.
    return stored->image.isEmpty() ? GetDefaultIcon(photo.bodyColor) : FriendIcon{.image = decode(stored->image, size)};
}

// Can emit its signal before it returns, for a missing photo id or a thumbnail already held, so
// listeners must be connected beforehand. In those cases the handle is empty.
TaskHandle FriendIconManager::Load(const FriendPhoto &photo)
{
    if (photo.ppid.isEmpty()) {
        emit failed(photo.cdid);
        return {};
    }
    IconCache &entry = m_cacheDict[photo.cdid];
    if (entry.load.isRunning()) {
        // A running request for the same or a newer photo is shared. If it was sent for time 10
        // and 20 is asked, it is cancelled and replaced below, and the running task waits for the
        // new one.
        if (CacheIsNewer(entry.apiUpdateAt, photo.updateAt))
            return entry.load;
        entry.apiProc->Cancel();
    } else {
        // The file is read only if memory has no fresh thumbnail. If it doesn't decode, Get()
        // below stays empty and the request goes out.
        if (const auto stored = Get(photo) ? std::nullopt : readFreshFile(photo, ThumnailSize)) {
            entry.image = decode(stored->image, ThumnailSize);
            entry.imageUpdateAt = stored->updateAt.value_or(0);
        }
        if (const FriendIcon held = Get(photo)) {
            emit loaded(photo.cdid, double(entry.imageUpdateAt), held.image);
            return {};
        }
    }
    entry.apiUpdateAt = photo.updateAt;
    entry.apiProc = request(photo, ThumnailSize);
    if (!entry.load.isRunning())
        entry.load = run(takeAnswer(photo.cdid));
    return entry.load;
}

// A newer load may replace the request meanwhile.
Task<> FriendIconManager::takeAnswer(QString cdid)
{
    // Looks the entry up anew on each frame: another Load() may have put a new request in it, or
    // have grown the hash, which would invalidate a kept reference.
    do
        co_await nextFrame();
    while (!m_cacheDict[cdid].apiProc->IsDone());

    IconCache &entry = m_cacheDict[cdid];
    // Released before the signals, so that a listener that calls Load() again starts a new task.
    entry.load = {};
    const double updateAt = entry.apiUpdateAt;
    const QImage image = keep(std::exchange(entry.apiProc, {}), cdid, updateAt, ThumnailSize);
    if (image.isNull()) {
        emit failed(cdid);
        co_return;
    }
    entry.image = image;
    entry.imageUpdateAt = updateAt;
    emit loaded(cdid, updateAt, image);
}

// Takes the photo by value, since the coroutine needs it after the caller's may be gone.
Task<QImage> FriendIconManager::RequestAndCacheToFileCoroutine(FriendPhoto photo, int size)
{
    if (photo.ppid.isEmpty())
        co_return QImage();
    const ApiProc proc = request(photo, size);
    co_await proc->WaitUntilDone();
    co_return keep(proc, photo.cdid, photo.updateAt, size);
}

void FriendIconManager::SaveToFile(const QString &cdid, double updateAt, const QString &base64, int size)
{
    if (!QDir(phone().cacheFolder()).mkpath(CacheDir))
        return;
    // Not a QSaveFile, which waits for the disk: a torn file only counts as missing.
    if (QFile file(pathOf(cdid, size)); file.open(QIODevice::WriteOnly))
        file.write(Util::ShrinkJson::ToJson(FileCache{updateAt, base64}));
}

QImage FriendIconManager::decode(const QString &base64, int size)
{
    QByteArray bytes = QByteArray::fromBase64(base64.toLatin1());
    if (!Util::Utility::isWholePicture(bytes))
        return {};
    QBuffer buffer(&bytes);
    QImageReader reader(&buffer);
    // Only scales down: 2000 x 1000 becomes 256 x 128 for a thumbnail, while a smaller picture
    // keeps its size.
    if (const QSize whole = reader.size(); whole.width() > size || whole.height() > size)
        reader.setScaledSize(whole.scaled(size, size, Qt::KeepAspectRatio));
    const QImage image = reader.read();
    // A quarter less memory, which counts with hundreds of friends.
    return image.hasAlphaChannel() ? image : image.convertedTo(QImage::Format_RGB888);
}

void FriendIconManager::sceneEnded()
{
    // Tasks stop before the cache is emptied. A takeAnswer() that woke later would find a new
    // entry without a request and use its null pointer.
    stopTasks();
    for (const IconCache &entry : std::exchange(m_cacheDict, {})) {
        if (entry.apiProc)
            entry.apiProc->Cancel();
    }
}

#include "moc_friend_icon_manager.cpp"
