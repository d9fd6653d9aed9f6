#pragma once

#include "server/queue/api_proc.h"
#include "server/static/server_data_utility.h"

#include <QDateTime>

// The static server's JSON files, through a cache that asks again only when the server's own headers say so.
namespace Util::APIUtility {

struct StaticFile {
    QString path;
    std::optional<QString> text; // Nothing when the fetch failed: a stale copy is not offered.
    ApiProc proc;                // None when the copy was fresh.

    template <class T> std::optional<T> read(QString *error = nullptr) const
    {
        const auto record = text ? Json::read<T>(*text, error) : std::nullopt;
        if (text && !record)
            dropCopy();
        return record;
    }
    // For a text that its reader can't use. Kept, it would be offered again though the server has a good one.
    void dropCopy() const;
};

// `path` has no leading slash. No popup is shown.
Task<StaticFile> RequestStaticServerWithCache(QString path);

struct StaticServerCache {
    QString body;
    QString date;
    QString lastModified;
    QString cacheControl;
    JSON_RECORD(body, date, lastModified, cacheControl)

    QMap<QString, QString> GetCacheControlDictionary() const;
    double GetMaxAge() const;
    // In UTC. Now, for a copy without a readable date.
    QDateTime GetExpiredDate() const;
};

QString GetStaticServerCachePath(const QString &path);
std::optional<StaticServerCache> ReadStaticServerCacheData(const QString &path);
void SaveStaticServerCacheData(const QString &path, const StaticServerCache &record);

} // namespace Util::APIUtility

namespace ServerDataUtility {

// For a path that GetFixPathByServerDirectory() has made.
Task<Util::APIUtility::StaticFile> RequestStaticPublicServerWithCache(const QString &path);

} // namespace ServerDataUtility
