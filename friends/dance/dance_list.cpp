/*
 * Fills a sliding panel with dances grouped by event, each with a title and a share of its
 * practice done. ShowSelf and ShowFriend both run show(), where an empty targetCdid means the
 * owner's own robot. show() opens the panel at once, takes the progress it was given or fetches
 * it, and hands it to fill(), which builds the rows; when the fetch fails, the panel closes again.
 */
#include "friends/dance/dance_list.h"

#include "friends/dance/dance_gauge.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "server/graphql/public_friend_queries.h"

using namespace quor_1072_friend_SM;
using namespace Util::APIUtility::AppSyncWrapper;

namespace {

using Progress = FriendDanceParamPopupController::Progress;

Task<Progress> fetchOwn(QString cdid)
{
    const auto data = co_await RequestFriendQueryCoroutine(
        new_quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(cdid, DanceProgress::sinceEver));
    // No value stands for a failed query; an answer without events is an empty progress, which
    // fill() turns into an empty list.
    if (!data)
        co_return std::nullopt;
    const auto events = bodyOf(data->robotAbilityContentProgress);
    if (const auto latest = DanceProgress::SearchLatestUpdatedAt(events))
        DanceProgress::SaveFriendDanceProgressUpdatedAt(cdid, *latest, events);
    co_return events;
}

Task<Progress> fetchFriends(QString cdid, QString targetCdid)
{
    const auto data = co_await RequestFriendQueryCoroutine(
        new_quorAPIRequest_AppSyncFriendQueryRobotFriendAbilityContentProgress(cdid, targetCdid));
    co_return data ? Progress(bodyOf(data->robotFriendAbilityContentProgress)) : std::nullopt;
}

} // namespace

TaskHandle FriendDanceParamPopupController::ShowSelf(const QString &cdid, const Progress &progress, bool forceSetup)
{
    return run(show(cdid, {}, progress, forceSetup));
}

TaskHandle FriendDanceParamPopupController::ShowFriend(const QString &cdid, const QString &targetCdid,
                                                       const Progress &progress, bool forceSetup)
{
    return run(show(cdid, targetCdid, progress, forceSetup));
}

Task<> FriendDanceParamPopupController::show(QString cdid, QString targetCdid, Progress progress, bool forceSetup)
{
    isOwn = targetCdid.isEmpty();
    reportView(isOwn ? "FriendDanceListPopupShowSelf" : "FriendDanceListPopupShowFriend");
    // The panel opens while the query runs, and the handle is kept so that a failure closes the
    // panel only once that handle has ended.
    const TaskHandle sliding = panel->Show([this] { Hide(); });
    if (m_isSetup && !forceSetup)
        co_return;
    // Cleared before the wait, so that after a failed fetch a later call without forceSetup still
    // asks again.
    m_isSetup = false;
    isEmpty = false;
    rows.reset();
    if (!progress)
        progress = co_await (isOwn ? fetchOwn(cdid) : fetchFriends(cdid, targetCdid));
    if (progress)
        co_return fill(*progress);
    co_await sliding;
    Hide();
}

void FriendDanceParamPopupController::fill(const DanceProgress::Progress &events)
{
    QList<RowModel::Row> made;
    for (const auto &event : events) {
        // Own dances not yet begun are listed under masked names, while a friend's are left out.
        const bool isBegun = DanceProgress::GetAbilityCount({event}) > 0;
        if (!isBegun && !isOwn)
            continue;
        QVariantList dances;
        for (const auto &dance : event.progress) {
            const QString title = titleOf(dance.contentNames);
            dances.append(
                QVariantMap{{"title", isBegun ? title : masked(title)}, {"share", shareOf(dance.count, dance.max)}});
        }
        made.append({{"name", inAppLanguage(event.eventName)}, {"dances", dances}});
    }
    rows.reset(made);
    isEmpty = made.isEmpty();
    m_isSetup = true;
}

void FriendDanceParamPopupController::Hide()
{
    reportView(isOwn ? "FriendDanceListPopupHideSelf" : "FriendDanceListPopupHideFriend");
    panel->Hide();
}

QString FriendDanceParamPopupController::masked(const QString &title)
{
    const QChar secret = quor00_TextManager::IsSystemLaungageToJp() ? u'？' : u'?';
    QString mask;
    for (const QChar character : title) {
        if (character == u'(' || character == u'（')
            break;
        mask += character == u' ' || character == u'\u3000' ? character : secret;
    }
    return mask;
}

#include "moc_dance_list.cpp"
