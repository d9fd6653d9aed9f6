/*
 * Leads the owner through the tutorial, partly on this screen and partly on others. resume() or
 * startIfDue() settles the phase, prepare() then fetches the robots and fills the lists with
 * canned friends, and lead() plays the steps of that phase. A phase ends here, or moves on when
 * the owner leaves for another screen and comes back with a new one. FinishTutorial() gives the
 * lists back to real data.
 */
#include "friends/tutorial/friend_tutorial.h"

#include "core/state/global_params.h"
#include "core/state/robot_messages.h"
#include "core/time/date_utility.h"
#include "friends/cursor/tutorial_cursor.h"
#include "friends/panels/open_question.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_names.h"
#include "friends/service/tutorial_state.h"
#include "friends/tutorial/tutorial_robots.h"
#include "friends/visits/friend_check_date.h"
#include "server/queue/api_popup_manager.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"

using namespace quor_1072_friend_SM;
using enum eStringID;
using enum TutorialPhase;
using Util::Utility::GoToScene;

namespace {

QString addedToList(const AppSync::Friend::RobotProfile &robot)
{
    return textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0202).replace("[MIVO_NAME]", GetMivoName(robot, true));
}

void pointAt(QQuickItem *control, eStringID text)
{
    quor_1072_tutorial_cursor::Instance().Show({.text = textOf(text), .target = control});
}

} // namespace

bool FriendTutorial::resume()
{
    // Taken before the check below, so that a phase handed on for another robot is dropped and
    // can't turn up on a later visit.
    const TutorialPhase handedOn = GetAndClearTutorialPhase();
    if (FriendCaches::get().m_cachedCdid != app().cdid()) {
        SetTutorialPhase(Finished);
        TutorialProgress::get().m_tutorialRobotProfileList.clear();
        return false;
    }
    // These two phases don't survive on their own: the owner left in the middle of them. They go
    // on only if another screen has handed a phase on, which is set next.
    if (tutorialPhase() == Zero || tutorialPhase() == LinkageSetting)
        SetTutorialPhase(Finished);
    if (handedOn != Finished)
        SetTutorialPhase(handedOn);
    return isTutorial() && FriendCaches::get().myProfileCache;
}

Task<bool> FriendTutorial::startIfDue()
{
    const QString status = FriendCaches::get().tutorialStatusCache;
    // A running tutorial is left as it is, and a status other than these two means there is
    // nothing to start. True therefore says that the screen may go on, not that a tutorial runs.
    if (isTutorial() || (status != "NONE" && status != "STEP1_FINISHED"))
        co_return true;
    // Before the phase is set, or the next visit would resume a tutorial that was refused.
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (robot.IsNotNormalMode()) {
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(
            ErrorPopup_Manager::eGeneric, {}, {}, Util::Utility::GetErrNotNormalModeMessage(robot).value_or(""));
        co_return false;
    }
    TutorialProgress::get().m_isFirstTutorial = true;
    // STEP1_FINISHED skips the search and the meal, and starts with the first friend in the list.
    SetTutorialPhase(status == "NONE" ? Zero : One);
    co_return true;
}

Task<bool> FriendTutorial::prepare()
{
    if (!co_await findTutorialRobots())
        co_return false;
    if (tutorialPhase() == OneNeedApi) {
        // A repeated tutorial registers nothing. If registering fails, the phase isn't moved on to
        // One here.
        if (isFirstTutorial() && !co_await registerTutorialFriend(true))
            co_return false;
        SetTutorialPhase(One);
    }
    FriendCaches &caches = FriendCaches::get();
    // Turns the setting on for the last phase and otherwise keeps its value.
    caches.linkageSettingCache |= tutorialPhase() == LinkageSetting;
    // Zero shows no friend, One shows one, and both Two and LinkageSetting show two.
    const int cannedCount = tutorialPhase() == Zero ? 0 : tutorialPhase() == One ? 1 : 2;
    // Also at the very end, when the cached list is still the one from before the two friendships.
    lists->normal->showFixed(ReCalcTotalFriends(GetTutorialDummyFriendList(cannedCount)));
    lists->hidden->showFixed(caches.hiddenFriendListCache);
    co_return true;
}

Task<> FriendTutorial::lead()
{
    // Stays off while the steps run; FinishTutorial() turns it on again.
    BackKeyManager::SetEnableForTutorial(false);
    switch (tutorialPhase()) {
    case Zero: co_return co_await leadToFirstFriend();
    case One: co_return co_await leadHome();
    case Two:
        // A first tutorial goes on to the robot link, while a repeated one shows the help again
        // and ends below.
        co_await tell(addedToList(GetTutorialProfile_Second()));
        if (isFirstTutorial())
            co_return co_await leadToRobotLink();
        co_await showHelp();
        co_await tell(textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_030302), QUOR_STR_BTN_FRIEND_TUTORIAL_END);
        break;
    // LinkageSetting comes here, once the owner is back with that phase handed on.
    default: co_await tell(textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0403));
    }
    FinishTutorial();
}

// From here the search leads on, to the feeding screen.
Task<> FriendTutorial::leadToFirstFriend()
{
    if (!co_await readStartPages()) {
        // Declining a first tutorial clears the phase but not the cached status, so startIfDue()
        // can begin it again. A repeated one returns to the help it was started from.
        if (isFirstTutorial()) {
            SetTutorialPhase(Finished);
            co_return GoToScene(Screens::RobotPage);
        }
        co_await showHelp();
        co_return FinishTutorial();
    }
    pointAt(addFriendButton, QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0103);
    // The search button is pointed at only after the owner has opened the page.
    co_await until([this] { return addFriendPage->IsOpen(); });
    pointAt(searchButton, QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0104);
}

Task<bool> FriendTutorial::readStartPages()
{
    OpenQuestion pages(m_tutorialStartPopup, BackKeyId_Popup);
    int page = 1;
    while (page == 1 || page == 2) {
        startPage = page;
        // Yes turns forward and no turns back, with the popup kept open between pages. Yes twice
        // goes 1, 2, 3 and returns true; no on page 2 shows page 1 again, and no on page 1 gives 0
        // and returns false.
        page += co_await pages.answer() ? 1 : -1;
    }
    co_await pages.close();
    co_return page > 2;
}

Task<> FriendTutorial::leadHome()
{
    if (IsDisplayTutorialFirstFriend())
        co_await tell(addedToList(GetTutorialProfile_First()));
    co_await tell(textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0203));
    co_await tell(textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0301), QUOR_STR_BTN_FRIEND_TUTORIAL_TUTORIAL_0301);
    // Has to be stored before leaving, for the next screen to take.
    SetTutorialPhaseToGlobalParams(One);
    GoToScene(Screens::Home);
}

Task<> FriendTutorial::leadToRobotLink()
{
    co_await tell(textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0303));
    m_tutorialSimpleText = textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0304);
    m_tutorialSimpleYesText = textOf(QUOR_STR_BTN_FRIEND_TUTORIAL_ROBOT_COOP);
    offersLater = true;
    // Asked here and not through tell(), because the popup is to stay open until the friend is
    // registered, and the answer is needed.
    OpenQuestion question(m_tutorialSimplePopup, BackKeyId_Popup2);
    const bool goLinkageSetting = co_await question.answer();
    // The friend is registered whichever way the owner answered; the answer only decides whether
    // the robot link follows.
    if (!co_await registerTutorialFriend(false))
        co_return GoToScene(Screens::RobotPage);
    // Home has told of this friend already.
    SaveCheckFriendDate(app().cdid(),
                        Util::DateUtility::DateTimeToRobotFriendUnreadIds(world().clock().utc().addSecs(1)));
    co_await question.close();
    if (!goLinkageSetting)
        co_return FinishTutorial();

    // Leaving now without handing this phase on makes resume() end the tutorial.
    SetTutorialPhase(LinkageSetting);
    pointAt(settingsTab, QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0401);
    co_await until([this] { return tabs->current == FriendTabs::Setting; });
    pointAt(robotLinkButton, QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0402);
}

Task<> FriendTutorial::tell(QString text, eStringID yesLabel)
{
    m_tutorialSimpleText = text;
    m_tutorialSimpleYesText = textOf(yesLabel);
    // Undoes what leadToRobotLink() may have set, as these messages offer no choice; the answer is
    // ignored.
    offersLater = false;
    co_await m_tutorialSimplePopup->Ask();
}

Task<> FriendTutorial::showHelp()
{
    tabs->select(FriendTabs::Setting);
    co_await help->ShowHelpList();
}

void FriendTutorial::FinishTutorial()
{
    SetTutorialPhase(Finished);
    BackKeyManager::SetEnableForTutorial(true);
    const FriendCaches &caches = FriendCaches::get();
    // Starts from the present view and puts back the cached order and filter. The view is set
    // before the request, which then replaces the canned friends.
    FriendListView view = lists->normal->view();
    view.orderId = caches.m_friendListOrderIdCache;
    view.nearOnly = caches.m_friendListNearOnlyCache;
    lists->normal->setView(view);
    run(lists->RequestTwoFriendListCoroutine());
}

#include "moc_friend_tutorial.cpp"
