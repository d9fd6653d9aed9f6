#include "home/notices/friend_visit.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "friends/visits/friend_check_date.h"
#include "home/scene/home_guests.h"
#include "server/graphql/friend_errors.h"
#include "server/graphql/friend_requests.h"
#include "server/graphql/public_friend_queries.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/scene_popup.h"
#include "ui/texts/text_manager.h"

using namespace AppSync::Friend;
using HomeGuest::FriendCard;
using HomeGuest::FriendsTutorial;

struct FriendVisit::Visitor {
    RobotFriendUnreadId id;
    RobotFriendProfile profile;

    bool isFirstMeal() const { return id.isNew && profile.eatCount == 1; }
};

namespace {

// None when the request or its operation failed.
std::optional<Query> dataOf(const ApiProc &request, bool permit404 = false)
{
    const auto answer = request->read<QueryResponse>();
    return answer && Util::APIUtility::IsFriendOperationSuccess(*answer, permit404) ? answer->data : std::nullopt;
}

QList<RobotFriendUnreadId> newestFirst(QList<RobotFriendUnreadId> ids)
{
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
    m_choosing.stop();
    m_visitor.reset();
    if (!GlobalParams::IsSignIn() || !GlobalParams::ExsitFirstSetupRobot())
        return {};
    return m_choosing = run(chooseVisitor(GlobalParams::GetInstance().cdid()));
}

// A new friend that had its very first meal here comes before all others; then the latest visitor.
Task<> FriendVisit::chooseVisitor(QString cdid)
{
    const QString since = Util::DateUtility::DateTimeToRobotFriendUnreadIds(LoadCheckFriendDateTime(cdid));
    const ApiProc areas = quorAPIController::Instance().Request(
        Util::APIUtility::AppSyncWrapper::new_quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion());
    const auto unread = dataOf(co_await send(quorAPIRequest_AppSyncFriendQueryRobotFrinedUnreadIds(cdid, since)));
    if (!unread || !unread->robotFrinedUnreadIds || !unread->robotFrinedUnreadIds->body)
        co_return;
    co_await areas->WaitUntilDone();
    if (!dataOf(areas))
        co_return;
    if (auto *card = world().findByType<FriendCard>())
        card->SetupHomeAreas(areas->IAPI().GetResponseRaw());

    QList<RobotFriendUnreadId> newFriends, others;
    for (const RobotFriendUnreadId &id : *unread->robotFrinedUnreadIds->body) {
        if (id.isNewFeeding)
            (id.isNew ? newFriends : others).append(id);
    }
    for (const bool wantsFirstMeal : {true, false}) {
        for (const RobotFriendUnreadId &id : newestFirst(wantsFirstMeal ? newFriends : others)) {
            const ApiProc request = co_await send(quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(cdid, id.cdid));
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
    const auto visitor = m_visitor;
    auto *card = world().findByType<FriendCard>();
    if (!card || !visitor || !GlobalParams::IsSignIn())
        co_return;
    if (!SaveCheckFriendDate(GlobalParams::GetInstance().cdid(), visitor->id.timestamp))
        co_return;

    ActionLogController::Instance().SendAction_FriendCalled(visitor->profile.cdid, visitor->isFirstMeal());
    if (visitor->isFirstMeal())
        co_await celebrate();
    const auto mode = visitor->isFirstMeal() ? FriendCard::BecomeFriend : FriendCard::FeedFriend;
    co_await card->ShowCoroutine(
        visitor->profile, mode, [card] { card->Hide(); }, goToFriends);
    co_await until([card] { return !card->IsOpen(); });
}

Task<> FriendVisit::celebrate()
{
    friendRewardPopupController->Setup([this] { friendRewardPopupController->Hide(); }, {});
    friendRewardPopupController->Show();
    co_await untilClosed(friendRewardPopupController.data());
}

bool FriendVisit::takePendingTutorial()
{
    auto *tutorial = world().findByType<FriendsTutorial>();
    return tutorial && world().findByType<FriendCard>()
           && tutorial->GetAndClearTutorialPhase() != FriendsTutorial::Finished;
}

Task<> FriendVisit::showTutorial()
{
    auto *tutorial = world().findByType<FriendsTutorial>();
    auto *card = world().findByType<FriendCard>();
    {
        const LoadingGuard loading;
        co_await seconds(FriendsTutorial::TutorialDummyWaitSec);
    }
    co_await celebrate();

    const RobotFriendProfile profile = tutorial->GetTutorialProfile_Second();
    const auto goOn = [tutorial] {
        tutorial->SetTutorialPhaseToGlobalParams(FriendsTutorial::Two);
        goToFriends();
    };
    co_await card->ShowCoroutine(
        profile, FriendCard::BecomeFriend, [card] { card->Hide(); }, goOn);

    QString text = quor00_TextManager::GetLocalizeText(eStringID::QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0302);
    tutorial->ShowCursor({.text = text.replace("[MIVO_NAME]", tutorial->GetMivoName(profile)),
                          .anchor = {0.5, 0.5},
                          .position = {180, -510},
                          .size = {300, 160},
                          .arrowOffset = {120, 0},
                          .messageOffsetY = 360});
    co_await until([card] { return !card->IsOpen(); });
}

#include "moc_friend_visit.cpp"
