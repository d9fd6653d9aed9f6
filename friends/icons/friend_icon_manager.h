#pragma once

#include "engine/scene/component.h"
#include "engine/scene/world.h"
#include "server/queue/api_controller.h"

#include <QImage>

// A robot's photo, or the built-in picture of its body colour. With neither, it isn't known yet.
struct FriendIcon {
    QString name;
    QImage image;

    explicit operator bool() const { return !name.isEmpty() || !image.isNull(); }
    bool operator==(const FriendIcon &) const = default;
    // What FriendIconContent.qml takes as its `icon`.
    QVariantMap forScene() const;
};

// Which photo of which robot. Without a photo id the robot has none, and no server is asked.
struct FriendPhoto {
    QString cdid, ppid, bodyColor;
    double updateAt = 0;

    template <class Robot> static FriendPhoto of(const Robot &robot)
    {
        return {robot.cdid, robot.profilePhotoId, robot.bodyColor, robot.profilePhotoUpdateAt};
    }
};

// The robots' profile photos: thumbnails in memory until the scene ends, and every size in the cache folder.
//
//     co_await FriendIconManager::Instance().Load(photo);
//     icon = FriendIconManager::Instance().Get(photo).forScene();
class FriendIconManager : public Service<FriendIconManager> {
    Q_OBJECT

public:
    static constexpr int ThumnailSize = 256;
    static constexpr int FullSize = 1024;

    static bool CacheIsNewer(double stored, double asked) { return asked <= stored + 0.001; }
    static FriendIcon GetDefaultIcon(const QString &bodyColor);

    // Neither asks a server.
    FriendIcon Get(const FriendPhoto &photo) const;
    static FriendIcon ReadFromFileOrDefault(const FriendPhoto &photo, int size);

    // Sees that Get() has the thumbnail. Every load ends with one of the signals, and may be awaited.
    TaskHandle Load(const FriendPhoto &photo);
    // Null when it can't be had.
    static Task<QImage> RequestAndCacheToFileCoroutine(FriendPhoto photo, int size);

    static void SaveToFile(const QString &cdid, double updateAt, const QString &base64, int size);
    // No larger than `size`, whatever was sent.
    static QImage decode(const QString &base64, int size);

signals:
    void loaded(const QString &cdid, double updateAt, const QImage &image);
    void failed(const QString &cdid);

protected:
    void sceneEnded() override;

private:
    struct IconCache {
        QImage image;
        double imageUpdateAt = 0;
        ApiProc apiProc;
        double apiUpdateAt = 0;
        TaskHandle load;
    };

    Task<> takeAnswer(QString cdid);

    QHash<QString, IconCache> m_cacheDict;
};
