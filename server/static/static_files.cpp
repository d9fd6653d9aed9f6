/*
 * Serves text files through a cache governed by the server's HTTP headers. A fresh copy is
 * returned without a request; a stale one is offered for confirmation by its Last-Modified. A full
 * answer replaces the record, and a 304 renews it.
 */
#include "server/static/static_files.h"

#include "server/queue/api_controller.h"
#include "server/rest/file_requests.h"

namespace Util::APIUtility {
Task<StaticFile> RequestStaticServerWithCache(QString path)
{
    std::optional<StaticServerCache> record = ReadStaticServerCacheData(path);
    // A copy that expires at this very moment is already stale.
    if (record && world().clock().utc() < record->GetExpiredDate())
        co_return {path, record->body};

    const ApiProc proc = co_await send(quorAPIRequest_GetStatic(path, record ? record->lastModified : QString(), {}));
    const IquorAPI &answer = proc->IAPI();
    if (proc->IsSuccess()) {
        record = {.body = answer.GetResponseRaw(),
                  .lastModified = answer.GetResponseHeader("Last-Modified"),
                  .cacheControl = answer.GetResponseHeader("Cache-Control")};
    } else if (proc->status() != 304 || !record) {
        // A 304 is of use only with a record to confirm. The stale record stays stored, so a later
        // request can still confirm it.
        co_return {path, std::nullopt, proc};
    }
    // Done after a 304 too, since the new Date restarts the lifetime: with max-age=600 the copy is
    // good for another 600 seconds.
    record->date = answer.GetResponseHeader("Date");
    SaveStaticServerCacheData(path, *record);
    co_return {path, record->body, proc};
}

void StaticFile::dropCopy() const
{
    // The empty record has no Last-Modified to confirm, so the next request gets the whole file.
    SaveStaticServerCacheData(path, {});
}

} // namespace Util::APIUtility

Task<Util::APIUtility::StaticFile> ServerDataUtility::RequestStaticPublicServerWithCache(const QString &path)
{
    return Util::APIUtility::RequestStaticServerWithCache(ServerDataEnvPath + path);
}
