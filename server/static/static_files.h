#pragma once

#include "core/files/static_server_cache.h"
#include "server/queue/api_proc.h"
#include "server/static/server_data_utility.h"

// The static server's JSON files, through a cache that asks again only when the server's own headers say so.
namespace Util::APIUtility {

struct StaticFile {
    QString path;
    std::optional<QString> text; // Nothing when the fetch failed: a stale copy is not offered.
    ApiProc proc;                // None when the copy was fresh.

    template <class T> std::optional<T> read(QString *error = nullptr) const
    {
        const auto record = text ? Json::read<T>(*text, error) : std::nullopt;
        if (text && !record) {
            dropCopy();
            if (proc)
                proc->read<T>(); // Marks it as unreadable, or its error popup would have nothing to tell.
        }
        return record;
    }
    // For a text that its reader can't use. Kept, it would be offered again though the server has a good one.
    void dropCopy() const;
};

// `path` has no leading slash. No popup is shown.
Task<StaticFile> RequestStaticServerWithCache(QString path);

} // namespace Util::APIUtility

namespace ServerDataUtility {

// For a path that GetFixPathByServerDirectory() has made.
Task<Util::APIUtility::StaticFile> RequestStaticPublicServerWithCache(const QString &path);

} // namespace ServerDataUtility
