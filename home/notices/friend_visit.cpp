/*
 * Picks one friend whose visit is worth telling, and later shows it in a popup.
 * CheckFriendCoroutineForAPI() does the requests and leaves its choice in m_visitor;
 * CheckFriendCoroutineForProc() shows what it finds there, so the first must have finished. The
 * date of the last visit told is stored for each robot and limits the next search. The tutorial
 * uses the same two popups with a made-up profile and touches neither the choice nor the date.
 */
#include "home/notices/friend_visit.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "friends/cursor/tutorial_cursor.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "friends/service/home_areas.h"
#include "friends/service/tutorial_state.h"
#include "friends/visits/friend_check_date.h"
#include "server/graphql/friend_conversions.h"
#include "server/graphql/public_friend_queries.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/scene_popup.h"

using namespace AppSync::Friend;
using namespace quor_1072_friend_SM;

struct FriendVisit::Visitor {
    RobotFriendUnreadId id;
    RobotFriendProfile profile;

    // Both are needed: a new friend that has eaten three times isn't celebrated, nor is an old one
    // whose count is 1.
    bool isFirstMeal() const { return id.isNew && profile.eatCount == 1; }
};

namespace {

constexpr int newFriendBackKeyId = 1004006;
constexpr int cardBackKeyId = 1004007;

QList<RobotFriendUnreadId> newestFirst(QList<RobotFriendUnreadId> ids)
{
    // Stable, so visits with the same time keep the order the server gave.
    std::ranges::stable_sort(ids, std::greater(), &RobotFriendUnreadId::timestamp);
    return ids;
}

void goToFriends()
{
    Util::Utility::GoToScene(Screens::Friends);
}

} // namespace

TaskHandle FriendVisit::CheckFriendCoroutineForAPI()
{
    // Stops a choice still running and drops the old result before the checks, so that signing out
    // leaves no earlier friend to be shown.
    m_choosing.stop();
    m_visitor.reset();
    if (!GlobalParams::IsSignIn() || !GlobalParams::ExsitFirstSetupRobot())
        return {};
    return m_choosing = run(chooseVisitor(app().cdid()));
}

// A new friend that had its very first meal here comes before all others; then the latest visitor.
Task<> FriendVisit::chooseVisitor(QString cdid)
{
    const QString since = Util::DateUtility::DateTimeToRobotFriendUnreadIds(LoadCheckFriendDateTime(cdid));
    // Requested before waiting for the unread ids, so the two don't have to run one after the
    // other.
    const ApiProc areas = quorAPIController::Instance().Request(
        Util::APIUtility::AppSyncWrapper::new_quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion());
    const auto unread = dataOf(co_await send(quorAPIRequest_AppSyncFriendQueryRobotFrinedUnreadIds(cdid, since)));
    if (!unread || !unread->robotFrinedUnreadIds || !unread->robotFrinedUnreadIds->body)
        co_return;
    co_await areas->WaitUntilDone();
    const auto master = dataOf(areas);
    if (!master)
        co_return;
    FriendHomeAreaManager::Instance().Setup(*master);

    QList<RobotFriendUnreadId> newFriends, others;
    for (const RobotFriendUnreadId &id : *unread->robotFrinedUnreadIds->body) {
        // Friends that came without eating are left out altogether.
        if (id.isNewFeeding)
            (id.isNew ? newFriends : others).append(id);
    }
    // The first pass accepts only first meals among the new friends and moves the rest into
    // `others`. That list is sorted when the second pass begins, so they compete there by time.
    // Two new friends with 2 and 3 meals both end up in it, and the later visitor wins.
    for (const bool wantsFirstMeal : {true, false}) {
        for (const RobotFriendUnreadId &id : newestFirst(wantsFirstMeal ? newFriends : others)) {
            const ApiProc request = co_await send(quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(cdid, id.cdid));
            // A failed request ends the search with no choice. As no date is saved, the next check
            // can still tell of the visit. An answer without a profile, as for a friend that has
            // gone, only skips that friend.
            if (!dataOf(request, true))
                co_return;
            const auto found = dataOf(request);
            if (!found || !found->robotFriendProfile || !found->robotFriendProfile->body)
                continue;
            const Visitor visitor{id, *found->robotFriendProfile->body};
            if (!wantsFirstMeal || visitor.isFirstMeal()) {
                m_visitor = std::make_shared<Visitor>(visitor);
                co_return;
            }
            others.append(id);
        }
    }
}

Task<> FriendVisit::CheckFriendCoroutineForProc()
{
    // An own reference, because a new check may reset m_visitor while the popups are open.
    const auto visitor = m_visitor;
    if (!visitor || !GlobalParams::IsSignIn())
        co_return;
    // Saved before anything is shown, so a visit is told once even if the popup is cut short. A
    // time that can't be read shows nothing.
    if (!SaveCheckFriendDate(app().cdid(), visitor->id.timestamp))
        co_return;

    ActionLogController::Instance().SendAction_FriendCalled(visitor->profile.cdid, visitor->isFirstMeal());
    if (visitor->isFirstMeal())
        co_await celebrate();
    const auto mode =
        visitor->isFirstMeal() ? FriendProfilePopupManager::BecomeFriend : FriendProfilePopupManager::FeedFriend;
    const auto close = [this] { card->Hide(); };
    // Lives until the card has closed, so the back key does the same as the close button for all
    // that time.
    const BackEntry back(cardBackKeyId, close);
    card->Show(visitor->profile, mode, close, goToFriends);
    co_await untilClosed(card.data());
}

Task<> FriendVisit::celebrate()
{
    // Back presses the Yes button, which hides the popup and so ends the wait below.
    const BackEntry back(newFriendBackKeyId, [this] { friendRewardPopupController->OnClickYesButton(); });
    friendRewardPopupController->Setup([this] { friendRewardPopupController->Hide(); }, {});
    friendRewardPopupController->Show();
    co_await untilClosed(friendRewardPopupController.data());
}

bool FriendVisit::takePendingTutorial()
{
    // Reading also clears the phase, so ask once and keep the answer.
    return GetAndClearTutorialPhase() != TutorialPhase::Finished;
}

Task<> FriendVisit::showTutorial()
{
    {
        const LoadingGuard loading;
        co_await seconds(TutorialDummyWaitSec);
    }
    co_await celebrate();

    const RobotFriendProfile profile = Util::Utility::ToRobotFriendProfile(GetTutorialProfile_Second());
    const auto goOn = [] {
        // Set before leaving, so the friends screen finds the second phase when it loads.
        SetTutorialPhaseToGlobalParams(TutorialPhase::Two);
        goToFriends();
    };
    const auto close = [this] { card->Hide(); };
    // Waits for the card to be shown, since the cursor points at its OK button.
    co_await card->Show(profile, FriendProfilePopupManager::BecomeFriend, close, goOn, true);

    QString text = textOf(eStringID::QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0302);
    quor_1072_tutorial_cursor::Instance().Show(
        {.text = text.replace("[MIVO_NAME]", GetMivoName(profile, true)), .target = card->okButton});
    co_await untilClosed(card.data());
}

#include "moc_friend_visit.cpp"
