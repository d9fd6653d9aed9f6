/*
 * Keeps the replacement texts of one language and looks them up by the name of the text id.
 * Whether a table comes from the cache or from a caller, it goes through take(), which swaps it as
 * a whole and then tells the subscribers.
 */
#include "core/texts/replace_string_manager.h"

#include "core/files/static_server_cache.h"
#include "core/json/json.h"
#include "core/texts/text_manager.h"

namespace {

// Ids outside the table share one name instead of reading past the array.
QString nameOf(eStringID id)
{
    return int(id) >= 0 && int(id) < TextRows::count ? TextRows::names[int(id)] : "ErrorId";
}

} // namespace

ReplaceStringManager::ReplaceStringManager()
{
    loadCachedTable();
}

void ReplaceStringManager::loadCachedTable()
{
    const QString path = quor00_TextManager::GetSystemLanguageReplaceableStringJsonProxy();
    const auto cached = Util::APIUtility::ReadStaticServerCacheData(path);
    // A missing or unreadable cache gives an empty table, so texts of the previous language don't
    // linger.
    take(cached ? Json::read<Table>(cached->body).value_or(Table()) : Table());
}

std::optional<QString> ReplaceStringManager::GetString(eStringID id) const
{
    const std::optional<StringData> entry = dictString.value(nameOf(id));
    // A listed name without a text counts as no replacement, while an empty text is one.
    return entry && !entry->string.isNull() ? std::optional(entry->string) : std::nullopt;
}

bool ReplaceStringManager::HasString(eStringID id) const
{
    return HasString(nameOf(id));
}

void ReplaceStringManager::take(const Table &table)
{
    dictString = table;
    // Runs over a copy, so a handler may subscribe or unsubscribe meanwhile.
    for (const OnUpdateHandler &handler : QList(onUpdateHandler))
        handler();
}

void ReplaceStringManager::SubscribeOnUpdateHandler(const OnUpdateHandler &handler)
{
    // Subscribing again moves the handler to the end instead of having it called twice.
    UnsubscribeOnUpdateHandler(handler);
    onUpdateHandler.append(handler);
}

void ReplaceStringManager::UnsubscribeOnUpdateHandler(const OnUpdateHandler &handler)
{
    // Also sweeps out handlers that are no longer alive.
    onUpdateHandler.removeIf([&](const OnUpdateHandler &listed) { return listed == handler || !listed.isAlive(); });
}
