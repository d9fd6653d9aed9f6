#include "core/files/static_server_cache.h"

#include "core/files/file_utility.h"
#include "core/json/json.h"
#include "engine/scene/world.h"

#include <QUrl>

namespace Util::APIUtility {
namespace {

constexpr double longestMaxAge = 1e10; // Centuries, and still far from what a date can't hold.

// "Wed, 20 May 2026 03:00:00 GMT"
QDateTime fromHttpDate(const QString &text)
{
    return QDateTime::fromString(QString(text).replace(" GMT", " +0000"), Qt::RFC2822Date).toUTC();
}

} // namespace

QMap<QString, QString> StaticServerCache::GetCacheControlDictionary() const
{
    QMap<QString, QString> directives;
    for (const QString &directive : cacheControl.split(',', Qt::SkipEmptyParts))
        directives.insert(directive.section('=', 0, 0).trimmed(), directive.section('=', 1, 1).trimmed());
    return directives;
}

double StaticServerCache::GetMaxAge() const
{
    const double seconds = GetCacheControlDictionary().value("max-age").toDouble();
    return std::isfinite(seconds) ? std::clamp(seconds, 0.0, longestMaxAge) : 0;
}

QDateTime StaticServerCache::GetExpiredDate() const
{
    const QDateTime answered = fromHttpDate(date), now = world().clock().utc();
    // A phone whose clock was set back would keep the file for as long.
    return answered.isValid() && answered <= now ? answered.addMSecs(qRound64(GetMaxAge() * 1000)) : now;
}

QString GetStaticServerCachePath(const QString &path)
{
    return phone().cacheFolder() + "/StaticServerFiles/" + QUrl::toPercentEncoding(path);
}

std::optional<StaticServerCache> ReadStaticServerCacheData(const QString &path)
{
    const auto bytes = Utility::ReadFile(GetStaticServerCachePath(path));
    const auto record = bytes ? Json::read<StaticServerCache>(*bytes) : std::nullopt;
    // A 304 would keep a lost body, or the page of a broken server, alive for ever.
    return record && Json::read<Json::Value>(record->body) ? record : std::nullopt;
}

void SaveStaticServerCacheData(const QString &path, const StaticServerCache &record)
{
    Utility::SaveFile(GetStaticServerCachePath(path), Json::write(record));
}

} // namespace Util::APIUtility
