/*
 * Refreshes the replacement texts from the static server, one download at a time. UpdateString()
 * raises m_updating and starts refresh(), which lowers it when the answer is in and passes a
 * readable table to ReplaceStringManager.
 */
#include "server/static/replace_string_update.h"

#include "core/texts/replace_string_manager.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "server/static/static_files.h"

namespace {

void note(const QString &text)
{
    Log::debug("[ReplaceStringManager] " + text);
}

} // namespace

void ReplaceStringUpdate::UpdateString()
{
    ReplaceStringManager::Instance(); // The last copy counts until a new one has come.
    // exchange() raises the flag and returns its former value, so a call during a download starts
    // nothing.
    if (!std::exchange(m_updating, true))
        run(refresh());
}

Task<> ReplaceStringUpdate::WaitWhileUpdating()
{
    co_await until([this] { return !m_updating; });
}

Task<> ReplaceStringUpdate::refresh()
{
    note("Start update");
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(
        quor00_TextManager::GetSystemLanguageReplaceableStringJsonProxy());
    // Lowered before the result is examined, so a failed fetch or an unreadable table also ends
    // the wait.
    m_updating = false;
    if (!file.text) {
        note("Got json is null");
        co_return;
    }

    QString error;
    if (const auto table = file.read<ReplaceStringManager::Table>(&error)) {
        ReplaceStringManager::Instance().take(*table);
        note("Success to update");
    } else {
        // The manager keeps its present table, while read() has dropped the cached copy so that
        // the next update fetches it in full.
        note("Failed to parse json\n" + error);
    }
}
