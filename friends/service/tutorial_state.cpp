/*
 * Holds the phase of the friends tutorial until sign-out and supplies the canned robots and
 * friends that it shows. Within a screen the phase is read and set through TutorialProgress, while
 * a change of screen carries it in the global params, where taking it also removes it. The canned
 * data comes from m_tutorialRobotProfileList, which has to be filled first.
 */
#include "friends/service/tutorial_state.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_calls.h"
#include "server/graphql/friend_conversions.h"

using namespace AppSync::Friend;

namespace quor_1072_friend_SM {
namespace {

RobotProfile tutorialRobot(int index)
{
    // value() gives an empty profile for an index outside the list, so this is a blank robot until
    // the list is filled.
    return TutorialProgress::get().m_tutorialRobotProfileList.value(index);
}

RobotFriend asNewFriend(const RobotProfile &robot, bool hasEaten)
{
    RobotFriend made = Util::Utility::ToRobotFriend(robot);
    made.isNew = true;
    made.isNewFeeding = hasEaten;
    return made;
}

} // namespace

TutorialProgress &TutorialProgress::get()
{
    return untilSignOut<TutorialProgress>();
}

TutorialPhase tutorialPhase()
{
    return TutorialProgress::get().m_tutorialPhase;
}

bool isTutorial()
{
    return tutorialPhase() != TutorialPhase::Finished;
}

bool isFirstTutorial()
{
    return TutorialProgress::get().m_isFirstTutorial;
}

void SetTutorialPhase(TutorialPhase phase)
{
    constexpr const char *names[] = {"Finished", "Zero", "OneNeedApi", "One", "Two", "LinkageSetting"};
    // A step is reported when the phase really changes, not when it is set again. The names follow
    // the enum's order, which starts at -1, hence the + 1: Zero is 0 and reads names[1]. A new
    // phase needs its name at the same place.
    if (std::exchange(TutorialProgress::get().m_tutorialPhase, phase) != phase)
        ActionLogController::Instance().SendAction_FriendTutorialStep(app().cdid(), names[int(phase) + 1]);
}

void SetTutorialPhaseToGlobalParams(TutorialPhase phase)
{
    app().HashAdd(GlobalParams::HASHKEY_FRIEND_TUTORIAL_PHASE, int(phase));
}

TutorialPhase GetAndClearTutorialPhase()
{
    // Removing the value keeps it from being resumed twice; Finished stands for nothing handed on.
    return TutorialPhase(
        app().HashGetAndRemove(GlobalParams::HASHKEY_FRIEND_TUTORIAL_PHASE, int(TutorialPhase::Finished)));
}

RobotProfile GetTutorialProfile_First()
{
    return tutorialRobot(0);
}

RobotProfile GetTutorialProfile_Second()
{
    return tutorialRobot(1);
}

QList<RobotProfile> GetTutorialProfile_MatchingList()
{
    return {tutorialRobot(1), tutorialRobot(0), tutorialRobot(2)};
}

bool IsDisplayTutorialFirstFriend()
{
    // A first tutorial shows this friend only if the cached list has rows; a repeated one shows it
    // regardless.
    return !isFirstTutorial() || !FriendCaches::get().normalFriendListCache.isEmpty();
}

QList<RobotFriend> GetTutorialDummyFriendList(int count)
{
    QList<RobotFriend> friends;
    // The later friend goes on top: a count of 2 gives the second robot, then the first. A count
    // of 1 can still give an empty list, when the first friend isn't to be displayed.
    if (count >= 2)
        friends.append(asNewFriend(GetTutorialProfile_Second(), true));
    if (count >= 1 && IsDisplayTutorialFirstFriend())
        friends.append(asNewFriend(GetTutorialProfile_First(), false));
    return friends;
}

Task<std::optional<bool>> RequestIsTutorialFinishedWithCacheCoroutine(QString cdid)
{
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryTutorialStatus(cdid),
                                                           {.showLoadingIcon = false});
    if (!data)
        co_return std::nullopt;
    // An answer without a body counts as not finished.
    co_return bodyOf(data->tutorialStatus).tutorialStatus == "ALL_FINISHED";
}

} // namespace quor_1072_friend_SM
