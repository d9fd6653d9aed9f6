/*
 * Keeps replacement texts by the name of their id, in a table read from a static JSON file for the
 * current language. The cached file fills the table at construction. UpdateString() then requests
 * the file, swaps the table as a whole and calls the subscribed handlers, while
 * WaitWhileUpdating() lets others wait for the answer.
 */
#include "ui/texts/replace_string_manager.h"

#include "core/json/json.h"
#include "engine/support/log.h"
#include "server/static/static_files.h"
#include "ui/loading/loading_icon.h"
#include "ui/texts/text_manager.h"

namespace {

QString nameOf(eStringID id)
{
    return int(id) >= 0 && int(id) < TextRows::count ? TextRows::names[int(id)] : "ErrorId";
}

QString filePath()
{
    return quor00_TextManager::GetSystemLanguageReplaceableStringJsonProxy();
}

void note(const QString &text)
{
    Log::debug("[ReplaceStringManager] " + text);
}

} // namespace

ReplaceStringManager::ReplaceStringManager()
{
    loadCachedTable();
}

void ReplaceStringManager::loadCachedTable()
{
    const auto cached = Util::APIUtility::ReadStaticServerCacheData(filePath());
    dictString = cached ? Json::read<Table>(cached->body).value_or(Table()) : Table();
}

std::optional<QString> ReplaceStringManager::GetString(eStringID id) const
{
    const std::optional<StringData> entry = dictString.value(nameOf(id));
    // An empty text still counts as a replacement; a null one does not.
    return entry && !entry->string.isNull() ? std::optional(entry->string) : std::nullopt;
}

bool ReplaceStringManager::HasString(eStringID id) const
{
    return HasString(nameOf(id));
}

void ReplaceStringManager::UpdateString()
{
    if (!std::exchange(m_updating, true))
        run(refresh());
}

Task<> ReplaceStringManager::WaitWhileUpdating(bool showLoading)
{
    // Held by the coroutine, so the guard lasts until the wait is over.
    std::optional<LoadingGuard> loading;
    if (showLoading)
        loading.emplace();
    co_await until([this] { return !m_updating; });
}

void ReplaceStringManager::SubscribeOnUpdateHandler(const OnUpdateHandler &handler)
{
    // Keeps a handler from being called twice for one update, and clears out dead ones.
    UnsubscribeOnUpdateHandler(handler);
    onUpdateHandler.append(handler);
}

void ReplaceStringManager::UnsubscribeOnUpdateHandler(const OnUpdateHandler &handler)
{
    onUpdateHandler.removeIf([&](const OnUpdateHandler &listed) { return listed == handler || !listed.isAlive(); });
}

Task<> ReplaceStringManager::refresh()
{
    note("Start update");
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(filePath());
    // Cleared before the early returns, or a failed request would keep waiters waiting. After a
    // failure the old table stays in use.
    m_updating = false;
    if (!file.text) {
        note("Got json is null");
        co_return;
    }

    QString error;
    const auto table = file.read<Table>(&error);
    if (!table) {
        note("Failed to parse json\n" + error);
        co_return;
    }
    dictString = *table;
    // Goes through a copy, as handlers may subscribe or unsubscribe while they are called.
    for (const OnUpdateHandler &handler : QList(onUpdateHandler))
        handler();
    note("Success to update");
}
