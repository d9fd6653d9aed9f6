/*
 * Sets up the friends screen and leads from it to the other screens. SetupCoroutine takes the wish
 * left by another screen, checks the firmware, loads through fetchFriendsScreen or takes up the
 * tutorial, fills the texts and then goes on with the tutorial, the wish or the dance news. A
 * failed load leads back to the robot page. FriendCaches holds what was fetched, and the global
 * params carry ids, wishes and the tutorial's phase between screens.
 */
#include "friends/screen/friends_screen.h"

#include "core/state/global_params.h"
#include "friends/cursor/tutorial_cursor.h"
#include "friends/screen/friends_fetch.h"
#include "friends/service/eat_with_friend.h"
#include "friends/service/friend_caches.h"
#include "friends/service/tutorial_state.h"
#include "owner/robots/robot_firmware_version.h"
#include "server/shop/feed_menu_type.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"

using namespace quor_1072_friend_SM;
using AppSync::Friend::RobotFriendProfile;
using Util::Utility::GoToScene;

namespace {

constexpr int BackSceneId = Screens::RobotPage;

void leaveWithTutorialFor(int screen)
{
    if (isTutorial())
        SetTutorialPhaseToGlobalParams(tutorialPhase());
    GoToScene(screen);
}

// nearOnly is turned round for the invitation: false, when friends need not be near, makes it a
// remote one.
void GoToFeedScene(const RobotFriendProfile &profile, bool nearOnly)
{
    app().eatWithFriendSettingInfo = EatWithFriendSettingInfo{{profile}, !nearOnly};
    app().reservedInitOpenFeedModeMenuType = int(MenuType::ItemList);
    leaveWithTutorialFor(Screens::Feeding);
}

} // namespace

// What another screen has asked for. It is for this visit alone, even if that fails.
struct FriendsScreen::Wish {
    bool editsProfile;
    std::optional<QString> profileOf, danceOf;
};

FriendsScreen::Wish FriendsScreen::takeWish()
{
    // A missing key gives nullopt, while an empty cdid stays a value: for dances it means the own
    // robot.
    const auto take = [](const char *key) {
        const auto cdid = app().HashGet<QString>(key);
        app().HashRemove(key);
        return cdid;
    };
    return {app().HashGetAndRemove(GlobalParams::HASHKEY_FRIEND_UI_EDIT_PROFILE_DIRECT, false),
            take(GlobalParams::HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT),
            take(GlobalParams::HASHKEY_FRIEND_UI_DANCE_DIRECT)};
}

Task<> FriendsScreen::SetupCoroutine()
{
    // Taken before the first check, so an early return uses the wish up too.
    const Wish wish = takeWish();
    using namespace RobotFirmwareVersion;
    if (!co_await hasFirmwareFor(app().cdid(), eAvailableType::Friend, BackSceneId)) {
        // The firmware check may already have led to another screen, and going back would replace
        // that.
        if (!transitionManager::isLeaving())
            GoToScene(BackSceneId);
        co_return;
    }
    if (app().HashGetAndRemove<int>(GlobalParams::HASHKEY_BEFORESCENEID, 0) == Screens::RobotLink)
        tabs->select(FriendTabs::Setting);
    isInNormalMode = !app().GetCurrentRobotInfo().IsNotNormalMode();
    mayFeedWithFriend = !app().GetCurrentRobotInfo().IsForbiddenFeedWithFriend();
    BackKeyManager::BackKeySet(BackKeyId_Main, BackSceneId);
    // Reset before load(), since the first page is asked for with the list's current view.
    lists->normal->setView({});

    if (!co_await load())
        co_return GoToScene(BackSceneId);
    SetupContents();
    // During the tutorial the wish is dropped. The dance news are checked when there is neither a
    // tutorial nor a wish.
    if (isTutorial())
        co_await tutorial->lead();
    else if (!co_await open(wish))
        co_await danceNews->check(!FriendCaches::get().myProfileCache->homeArea.isEmpty(),
                                  FriendDanceNews::From::friend_);
}

Task<bool> FriendsScreen::load()
{
    const LoadingGuard loading;
    // A tutorial taken up again skips the fetch and just waits. Otherwise the fetch comes first,
    // and then the question whether a tutorial is due.
    if (FriendTutorial::resume())
        co_await seconds(TutorialDummyWaitSec);
    else if (!co_await fetchFriendsScreen(lists) || !co_await FriendTutorial::startIfDue())
        co_return false;
    co_return !isTutorial() || co_await tutorial->prepare();
}

void FriendsScreen::SetupContents()
{
    const FriendCaches &caches = FriendCaches::get();
    // Without a picture the icon tests false, and the default for the robot's body colour is used.
    const FriendIcon photo{.image = caches.myProfileIconCache};
    ownProfile->SetupMyProfile(*caches.myProfileCache,
                               photo ? photo
                                     : FriendIconManager::GetDefaultIcon(app().GetCurrentRobotInfo().bodyColor));
    m_linkageSettingText =
        textOf(caches.linkageSettingCache ? eStringID::QUOR_STR_STU_GENERAL_ON : eStringID::QUOR_STR_STU_GENERAL_OFF);
    isReady = true;
}

// The first wish found wins, in the order edit, profile, dances. True means that something was
// wished for, even if its page then failed to open.
Task<bool> FriendsScreen::open(Wish wish)
{
    if (wish.editsProfile) {
        tabs->select(FriendTabs::Profile);
        ownProfile->ShowMyProfileEdit();
    } else if (wish.profileOf) {
        co_await friendPage->ShowProfileCoroutine(*wish.profileOf);
    } else if (wish.danceOf) {
        co_await ShowDanceCore(*wish.danceOf);
    } else {
        co_return false;
    }
    co_return true;
}

TaskHandle FriendsScreen::ShowDanceCore(const QString &targetCdid)
{
    tabs->select(targetCdid.isEmpty() ? FriendTabs::Profile : FriendTabs::Friend);
    return targetCdid.isEmpty() ? m_friendDanceParamPopupController->ShowSelf(app().cdid())
                                : m_friendDanceParamPopupController->ShowFriend(app().cdid(), targetCdid);
}

void FriendsScreen::OnClick_ShowMatching()
{
    if (isTutorial())
        quor_1072_tutorial_cursor::Instance().Hide();
    // Nothing chosen leaves the owner here. A friend found by matching is invited without the
    // limit to nearby ones.
    const auto invite = [](const std::optional<RobotFriendProfile> &chosen) {
        if (chosen)
            GoToFeedScene(*chosen, false);
    };
    FriendMatchingPopupManager::in(searchPlace).Show(invite, false, isTutorial());
}

// The friend comes in its own clothes.
Task<> FriendsScreen::LoadAndGoToFeedScene()
{
    using enum LoadFashionAssetBundle::LoadStatus;
    // Both are copied before the download, so the invitation stays the one that was tapped.
    const RobotFriendProfile guest = friendPage->profile();
    const bool nearOnly = lists->normal->view().nearOnly;
    const LoadingGuard loading;
    const auto status = co_await m_loadFashionAssetBundle->LoadAssetBundle();
    // With a status other than these two, the owner stays on the page without a message.
    if (status == LoadError) {
        co_await tellError(eStringID::QUOR_STR_ERR_GENERAL_CONNECT_ERR);
    } else if (status == Successed) {
        reportView("FriendSceneListProfileFeed");
        GoToFeedScene(guest, nearOnly);
    }
}

void FriendsScreen::OnClick_ShowFashion()
{
    wardrobe->ShowFashion(FriendCaches::get().allAccessoryResponseCache, FriendCaches::get().myAccessoryResponseCache);
}

void FriendsScreen::OnClick_SettingHiddenFriendList()
{
    reportView("FriendSceneSettingSelectHideFriendList");
    m_settingHiddenFriendListCanvas->Show();
}

void FriendsScreen::OnClick_SettingGoToCooperationScene()
{
    reportView("FriendSceneSettingSelectCooperation");
    // SetupCoroutine looks under the same key on the way back and selects the settings tab if it
    // finds RobotLink there.
    app().HashAdd(GlobalParams::HASHKEY_BEFORESCENEID, int(Screens::Friends));
    leaveWithTutorialFor(Screens::RobotLink);
}

#include "moc_friends_screen.cpp"
