/*
 * Collects the profiles of the tutorial's robots and registers them with the friend service.
 * findTutorialRobots() starts from official friends in the friend caches, tops them up with the
 * service's proposals and stores the result in TutorialProgress. registerTutorialFriend() sends
 * one robot and then moves the cached tutorial status on. That same status decides how many
 * existing friends a later search takes over.
 */
#include "friends/tutorial/tutorial_robots.h"

#include "core/state/global_params.h"
#include "friends/lists/friend_lists.h"
#include "friends/service/friend_caches.h"
#include "friends/service/tutorial_state.h"
#include "server/graphql/friend_conversions.h"
#include "server/queue/api_popup_manager.h"
#include "ui/loading/loading_icon.h"

using namespace AppSync::Friend;

namespace quor_1072_friend_SM {
namespace {

constexpr int robotCount = 3;

Task<std::optional<QList<RobotProfile>>> officialFriends(QString cdid)
{
    const FriendCaches &caches = FriendCaches::get();
    const QString status = caches.tutorialStatusCache;
    // ALL_FINISHED asks for up to three official friends, STEP1_FINISHED for one. Any other status
    // asks for none, and the list of queries stays empty.
    const int wanted = status == "ALL_FINISHED" ? robotCount : status == "STEP1_FINISHED" ? 1 : 0;
    const FriendList friends = caches.normalFriendListCache + caches.hiddenFriendListCache;

    QList<ApiProc> queries;
    // Going backwards through the joined list meets hidden friends before normal ones, and later
    // entries before earlier ones.
    for (auto one = friends.rbegin(); one != friends.rend() && queries.size() < wanted; ++one) {
        if (one->isOfficial)
            queries.append(quorAPIController::Instance().Request(
                quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(cdid, one->cdid)));
    }
    if (!co_await awaitArrival(queries) || !co_await checkFriendAnswers(queries))
        co_return std::nullopt;
    QList<RobotProfile> robots;
    for (const ApiProc &query : std::as_const(queries))
        robots.append(Util::Utility::ToRobotProfile(bodyOf(dataOf(query)->robotFriendProfile)));
    co_return robots;
}

} // namespace

Task<bool> findTutorialRobots()
{
    if (!TutorialProgress::get().m_tutorialRobotProfileList.isEmpty())
        co_return true;
    const LoadingGuard loading;
    const QString cdid = app().cdid();
    auto robots = co_await officialFriends(cdid);
    if (!robots)
        co_return false;
    if (robots->size() < robotCount) {
        const auto data = co_await RequestFriendQueryCoroutine(
            quorAPIRequest_AppSyncFriendQueryTutorialRobotFriends(cdid, !isFirstTutorial()));
        if (!data)
            co_return false;
        // With A known and A, B, C proposed, A is skipped and the list becomes A, B, C. With B, C,
        // D proposed it grows to four, and the cut at the end drops D.
        for (const RobotProfile &proposed : bodyOf(data->tutorialRobotFriends).mid(0, robotCount)) {
            if (std::ranges::find(*robots, proposed.cdid, &RobotProfile::cdid) == robots->end())
                robots->append(proposed);
        }
    }
    // The queries succeeded here but gave too few different robots, so the owner is told by this
    // popup.
    if (robots->size() < robotCount) {
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eUnknown);
        co_return false;
    }
    // Stored only when complete: after a failure the list stays empty, and the next call searches
    // again.
    TutorialProgress::get().m_tutorialRobotProfileList = robots->mid(0, robotCount);
    co_return true;
}

Task<bool> registerTutorialFriend(bool isFirst)
{
    const RobotProfile robot = isFirst ? GetTutorialProfile_First() : GetTutorialProfile_Second();
    const QString nextStatus = isFirst ? "STEP1_FINISHED" : "ALL_FINISHED";
    // Asked only after the mutation has failed. No answer counts as not registered.
    const auto isRegistered = [=]() -> Task<bool> {
        const auto data = co_await RequestFriendQueryCoroutine(
            quorAPIRequest_AppSyncFriendQueryTutorialStatus(app().cdid()), {.ignoreError = true});
        co_return data.has_value() && bodyOf(data->tutorialStatus).tutorialStatus == nextStatus;
    };
    const quorAPIRequest_AppSyncFriendMutationRegistRobotFriendByTutorial request(app().cuid(), app().cdid(),
                                                                                  robot.cdid, isFirst);
    // After an answer that was lost, the service would refuse every further try.
    if (!co_await RequestFriendMutationCoroutine(request) && !co_await isRegistered())
        co_return false;
    FriendCaches::get().tutorialStatusCache = nextStatus;
    co_return true;
}

} // namespace quor_1072_friend_SM
