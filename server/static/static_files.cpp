#include "server/static/static_files.h"

#include "core/files/file_utility.h"
#include "server/queue/api_controller.h"
#include "server/rest/file_requests.h"

namespace Util::APIUtility {
namespace {

constexpr double longestMaxAge = 1e10; // Centuries, and still far from what a date can't hold.

// "Wed, 20 May 2026 03:00:00 GMT"
QDateTime fromHttpDate(const QString &text)
{
    return QDateTime::fromString(QString(text).replace(" GMT", " +0000"), Qt::RFC2822Date).toUTC();
}

} // namespace

Task<StaticFile> RequestStaticServerWithCache(QString path)
{
    std::optional<StaticServerCache> record = ReadStaticServerCacheData(path);
    if (record && world().clock().utc() < record->GetExpiredDate())
        co_return {path, record->body};

    const ApiProc proc = co_await send(quorAPIRequest_GetStatic(path, record ? record->lastModified : QString(), {}));
    const IquorAPI &answer = proc->IAPI();
    if (proc->IsSuccess()) {
        record = {.body = answer.GetResponseRaw(),
                  .lastModified = answer.GetResponseHeader("Last-Modified"),
                  .cacheControl = answer.GetResponseHeader("Cache-Control")};
    } else if (proc->status() != 304 || !record) {
        co_return {path, std::nullopt, proc};
    }
    record->date = answer.GetResponseHeader("Date");
    SaveStaticServerCacheData(path, *record);
    co_return {path, record->body, proc};
}

void StaticFile::dropCopy() const
{
    SaveStaticServerCacheData(path, {});
}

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
    const QDateTime answered = fromHttpDate(date);
    return answered.isValid() ? answered.addMSecs(qRound64(GetMaxAge() * 1000)) : world().clock().utc();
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

Task<Util::APIUtility::StaticFile> ServerDataUtility::RequestStaticPublicServerWithCache(const QString &path)
{
    return Util::APIUtility::RequestStaticServerWithCache(ServerDataEnvPath + path);
}
