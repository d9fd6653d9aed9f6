/*
 * Takes the owner from the friend button to a meal with a guest. Once load() has settled whether
 * the button is offered, a press starts one coroutine that checks the conditions, asks whether to
 * pick a friend or search, and opens the popup for that answer. The choice goes into the screen's
 * belongings, and then the food list opens.
 */
#include "feeding/guests/feed_friend_menu.h"

#include "core/state/global_params.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/scene/feed_mode_manager.h"
#include "friends/panels/open_question.h"
#include "friends/service/tutorial_state.h"
#include "owner/robots/robot_firmware_version.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"

using namespace quor_1072_friend_SM;

namespace {

constexpr int backKeyId = 1071020;

} // namespace

Task<bool> FeedFriendMenuPopupController::load()
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    const std::optional<bool> isFinished = co_await RequestIsTutorialFinishedWithCacheCoroutine(robot.cdid);
    // An unknown answer hides the button just as an unfinished tutorial does. Only the return
    // value tells the two apart.
    isOffered = isFinished == true;
    isUsable = !robot.hospitalized;
    co_return isFinished.has_value();
}

void FeedFriendMenuPopupController::OnClick_FriendMenu()
{
    // A second press while the menu is still open or loading does nothing.
    if (!m_menu.isRunning())
        m_menu = run(FriendMenuCoroutine());
}

Task<> FeedFriendMenuPopupController::FriendMenuCoroutine()
{
    if (!co_await mayInvite())
        co_return;
    reportView("FeedFriendMenuShow");
    OpenQuestion menu(popupManager, backKeyId);
    const bool goesOn = co_await menu.answer();
    // choose() has set m_wantsSearch before the answer arrives, so it can be read here.
    reportView(!goesOn ? "FeedFriendMenuCancel" : m_wantsSearch ? "FeedFriendMenuMatch" : "FeedFriendMenuList");
    reportView("FeedFriendMenuHide");
    co_await menu.close();
    // A robot from the search is always passed on as not near.
    if (goesOn && m_wantsSearch)
        FriendMatchingPopupManager::in(searchPlace).Show([this](const auto &chosen) { invite(chosen, false); }, true);
    else if (goesOn)
        friendListPopupManager->Show([this](const auto &chosen, bool isNear) { invite(chosen, isNear); });
}

Task<bool> FeedFriendMenuPopupController::mayInvite()
{
    using namespace RobotFirmwareVersion;
    using enum LoadFashionAssetBundle::LoadStatus;
    if (!co_await hasFirmwareFor(app().cdid(), eAvailableType::FeedWithFriend, Screens::Home))
        co_return false;
    if (!co_await danceNews->introduceDances({}, ActionLogController::FRIEND_DANCE_FROM::feed))
        co_return false;
    const LoadingGuard loading;
    const auto status = co_await m_loadFashionAssetBundle->LoadAssetBundle();
    // Only LoadError is told to the owner; any other status but success ends the invitation
    // silently.
    if (status == LoadError)
        co_await tellError(eStringID::QUOR_STR_ERR_GENERAL_CONNECT_ERR);
    co_return status == Successed;
}

void FeedFriendMenuPopupController::choose(bool wantsSearch)
{
    // This must come before the click, which lets the waiting coroutine go on and read it.
    m_wantsSearch = wantsSearch;
    popupManager->OnClickYesButton();
}

void FeedFriendMenuPopupController::invite(const std::optional<AppSync::Friend::RobotFriendProfile> &chosen,
                                           bool isNear)
{
    if (!chosen)
        return;
    // The guest is stored before the food list is opened for this invitation.
    screen->belongings->EatWithFriendSettingForUseItem = EatWithFriendSettingInfo{{*chosen}, !isNear};
    screen->feedMenuController->OpenUsetItemListCore(true);
}

#include "moc_feed_friend_menu.cpp"
