/*
 * Asks the service what the current robot has learned and shows the popup that fits. check() first
 * has the service look for updates, then runs the one-time introduction and last the search for a
 * newer step, waiting for each popup to close before it goes on. announceLocalDance() is a
 * separate path for a changed home area. Both searches for new steps ask from the saved time of
 * the last step seen, and takeLatest moves that time on for the next search.
 */
#include "friends/dance/friend_dance_news.h"

#include "core/state/global_params.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "server/graphql/public_friend_queries.h"
#include "ui/popups/dialog_managers.h"

using namespace DanceProgress;
using namespace quor_1072_friend_SM;
using From = FriendDanceNews::From;
using Popup = FriendDanceLearnPopupController;

namespace {

Task<std::optional<Progress>> progressAfter(QString time, bool ignoreError)
{
    const auto data = co_await RequestFriendQueryCoroutine(
        Util::APIUtility::AppSyncWrapper::new_quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(app().cdid(),
                                                                                                           time),
        {.ignoreError = ignoreError});
    co_return data ? std::optional(bodyOf(data->robotAbilityContentProgress)) : std::nullopt;
}

// The latest step, which counts as seen from now on.
std::optional<Ability> takeLatest(const Progress &events)
{
    const auto latest = SearchLatestAbility(events);
    if (latest)
        SaveFriendDanceProgressUpdatedAt(app().cdid(), latest->progress.updatedAt, events);
    return latest;
}

void reportLearned(const Ability &learned, bool isNew, From from)
{
    ActionLogController::Instance().SendAction_FriendDanceLearn(app().cdid(), learned.progress.cmid,
                                                                learned.progress.count, isNew, from);
}

} // namespace

Task<bool> FriendDanceNews::check(std::optional<bool> hasHomeArea, From from)
{
    // When this fails, the queries will mostly fail too, and tell of it.
    const auto update = co_await RequestFriendQueryCoroutine(
        quorAPIRequest_AppSyncFriendMutationCheckAbilityContentUpdate(app().cdid()), {.ignoreError = true});
    if (!co_await introduceDances(hasHomeArea, from))
        co_return false;
    // If the search itself failed, the owner has already heard of it, so only a failed update
    // followed by a good search is told here.
    if (co_await announceNewStep(from) && !update)
        co_await tellOfFailure();
    co_return true;
}

Task<bool> FriendDanceNews::introduceDances(std::optional<bool> hasHomeArea, From from)
{
    if (FriendDanceTutorialPopupController::LoadFriendDanceTutorialFlag(app().cdid()))
        co_return true;
    const auto events = co_await progressAfter(sinceEver, false);
    if (!events)
        co_return false;
    // A count of 1 still gets the introduction; from 2 on, the robot is only marked as introduced.
    const bool knowsOfDances = GetAbilityCount(*events) > 1;
    // This tests whether the optional holds an answer, not whether that answer is yes: a passed
    // false isn't looked up again.
    if (!knowsOfDances && !hasHomeArea) {
        const auto data =
            co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotProfile(app().cdid()));
        if (!data)
            co_return false;
        hasHomeArea = !bodyOf(data->robotProfile).homeArea.isEmpty();
    }
    // Saved only after the queries have succeeded, so that a failure leaves the introduction for
    // the next visit, and before the popups, so that leaving during one doesn't repeat it.
    FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(app().cdid(), true);
    if (knowsOfDances)
        co_return true;

    if (!*hasHomeArea) {
        ActionLogController::Instance().SendAction_FriendDanceTutorial(app().cdid(), false, from);
        co_await m_friendDanceTutorialPopupController->Show();
    } else if (const auto latest = SearchLatestAbility(*events)) {
        ActionLogController::Instance().SendAction_FriendDanceTutorial(app().cdid(), true, from);
        reportLearned(*latest, true, from);
        co_await m_friendDanceLearnPopupController->Show(Popup::TYPE_REGION, *latest);
    }
    co_return true;
}

Task<bool> FriendDanceNews::announceNewStep(From from)
{
    const auto events =
        co_await progressAfter(LoadFriendDanceProgressLatestUpdatedAt(app().cdid()).value_or(QString()), false);
    if (!events)
        co_return false;
    const auto latest = takeLatest(*events);
    if (!latest)
        co_return true;
    const bool isWhole = latest->progress.count == latest->progress.max;
    if (isWhole || from == From::behaviour)
        reportLearned(*latest, false, from);
    // With a max of 5, counts 1 and 5 bring a popup, while 2 to 4 pass without one, though
    // takeLatest has marked them as seen. With a max of 1, the first step is also the last and
    // shows as TYPE_MAX.
    if (isWhole || latest->progress.count == 1)
        co_await m_friendDanceLearnPopupController->Show(isWhole ? Popup::TYPE_MAX : Popup::TYPE_FIRST, *latest);
    co_return true;
}

Task<bool> FriendDanceNews::announceLocalDance()
{
    const auto events =
        co_await progressAfter(LoadFriendDanceProgressLatestUpdatedAt(app().cdid()).value_or(sinceEver), true);
    // A failed query stands as empty progress here; the result below still tells it from a search
    // without news.
    if (const auto latest = takeLatest(events.value_or(Progress()))) {
        reportLearned(*latest, false, From::friend_region);
        co_await m_friendDanceLearnPopupController->Show(Popup::TYPE_REGION, *latest);
    }
    co_return events.has_value();
}

Task<> FriendDanceNews::tellOfFailure()
{
    const Dialog notice{.descCenter = textOf(eStringID::QUOR_STR_ERR_FRIEND_DANCE_PHONE_NW_ERR)};
    co_await SimplePopupNormalManager::Instance().Tell(notice);
}

#include "moc_friend_dance_news.cpp"
