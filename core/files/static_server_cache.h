#pragma once

#include "core/json/json_record.h"

#include <QDateTime>

// The phone's copies of the static server's files, with the headers that say how long they are good.
namespace Util::APIUtility {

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
