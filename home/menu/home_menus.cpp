/*
 * Decides which buttons and side menu entries home shows, and carries out what they lead to.
 * SetupSubMenuButton and SetupMenu take a snapshot of the sign-in, the robots and the region into
 * view state, so they have to run again after any of these change. The click handlers ask afresh
 * when pressed, for example whether the current robot's firmware is new enough for a screen. Work
 * that has to wait, such as signing out or refreshing the challenge button, runs as a coroutine.
 */
#include "home/menu/home_menus.h"

#include "core/analytics/action_log_controller.h"
#include "core/region/user_region.h"
#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "engine/scene/scene_object.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/robot_hold.h"
#include "owner/session/session_helpers.h"
#include "playroom/challenges/challenge_event_master.h"
#include "server/shop/present_box.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"
#include "ui/state_icons/ozle_state_icon_container.h"

using Util::Utility::GoToScene;

namespace {

constexpr int signOutQuestionId = 1004002;

qsizetype robotsSetUp()
{
    return std::ranges::count_if(app().RobotInfoList(), &RobotInfo::IsRobotSetupCompleted);
}

} // namespace

bool HomeMenus::IsEnableFirstSetupButton()
{
    // all_of is true for an empty list, so having a robot is asked separately. One robot that
    // can't start its setup is enough to hide the button.
    return GlobalParams::IsSignIn() && app().HasAnyRobot()
           && std::ranges::all_of(app().RobotInfoList(), &RobotInfo::CanStartSetup);
}

bool HomeMenus::IsEnableHontaiChangeButton()
{
    return robotsSetUp() > 1;
}

bool HomeMenus::IsEnableStoreButton()
{
    return !app().HasAnyRobot();
}

bool HomeMenus::IsEnablePlayButton()
{
    // Without a selected robot there is no robot screen to offer, even when the list holds one
    // that is set up.
    return !GlobalParams::IsSignIn() || app().cdid().isEmpty() || robotsSetUp() == 0;
}

void HomeMenus::SetupSubMenuButton()
{
    isSignedIn = GlobalParams::IsSignIn();
    showsFirstSetupButton = IsEnableFirstSetupButton();
    showsSignInButton = !isSignedIn;
    showsHontaiChangeButton = IsEnableHontaiChangeButton();
    showsStoreButton = IsEnableStoreButton();
    showsPlayButton = IsEnablePlayButton();
    // Play and the robot's button share one condition, so exactly one of the two is shown.
    showsSceneButton = !showsPlayButton;
    SetSceneButtonIcon(app().GetCurrentRobotInfo());
    SetActiveFeedButton(); // Along with the others, so that the row doesn't shift later.
}

void HomeMenus::SetSceneButtonIcon(const RobotInfo &robotInfo)
{
    const auto state = OzleStateIconContainer::GetEState(robotInfo);
    const auto icon = OzleStateIconContainer::GetStateIcon(state);
    isBrovanMode = state == OzleStateIconContainer::EState::BrovanMode;
    // Brovan mode is told by its own flag, so its icon is left out here. A state without an icon
    // also gives an empty string.
    sceneButtonIcon = icon && !isBrovanMode ? icon->m_shadowIcon : QString();
}

void HomeMenus::SetActiveFeedButton()
{
    showsFeedButton = PresentBox::IsFeedEnable();
}

void HomeMenus::SetupMenu()
{
    settingMenu->Setup([this] { OnClick_MivoStoreButton(); }, [this] { OnClickAccountSetting(); });

    const bool signedIn = GlobalParams::IsSignIn();
    const bool livesWithRobot = signedIn && GlobalParams::ExsitFirstSetupRobot();
    // The order here is the order in the menu. AccountSetting stands twice under opposite
    // conditions: first for an owner who has yet to sign in, further down for one who may sign
    // out. So the name appears exactly once.
    const std::pair<const char *, bool> entries[] = {
        {"AccountSetting", !signedIn},
        {"HontaiAddReg", signedIn},
        {"Tutorial", livesWithRobot},
        {"Support", livesWithRobot},
        {"UserProfile", signedIn},
        {"HontaiStore", true},
        {"FanPage", UserRegion::GetCurrRegion() == UserRegion::JP},
        {"AccountSetting", signedIn},
        {"AppSetting", true},
        {"LoginBonus", signedIn},
        {"CooperateApp", true},
    };
    QStringList shown;
    for (const auto &[name, isShown] : entries) {
        if (isShown)
            shown.append(name);
    }
    menuEntries = shown;
    canRegisterRobot = !app().HasRobotSetupBlocker();
}

void HomeMenus::resetChallengeButton()
{
    ChallengeEvent::ChallengeEventMaster::Instance().SetJoiningButtonSpriteDefault(challdengeEventJoiningButton);
}

void HomeMenus::ApplyChallengeEventInfo()
{
    // The older refresh is stopped first; otherwise it could finish after the new one and put its
    // outdated event on the button.
    challengeEventCoroutine.stop();
    challengeEventCoroutine = run(refreshChallengeButton());
}

Task<> HomeMenus::refreshChallengeButton()
{
    auto &challenges = ChallengeEvent::ChallengeEventMaster::Instance();
    // The event to show is picked after both updates are done, as it is looked up in what they
    // have loaded.
    co_await challenges.UpdateEventMaster();
    co_await challenges.UpdateEventUserInfo();
    const auto event = challenges.GetJoiningTopEventInfo();
    if (!event)
        co_return SceneObject::setActive(challdengeEventJoiningButton, false);
    // Set before the wait for the picture, so that a press in the meantime opens the page of this
    // event.
    challengeCampaignSiteURL = challenges.GetEventCampaignSiteURLByEventId(event->eventId);
    co_await challenges.SetJoiningButtonSprite(challdengeEventJoiningButton.data(), *event);
}

void HomeMenus::OnClick_HontaiSceneButton()
{
    if (!RobotFirmwareVersion::IsHontaiSceneAvailableRobot(app().cdid()))
        return guideToSystemUpdate();
    Util::Utility::GetSoundManager()->FadeOut_BGM();
    GoToScene(Screens::RobotPage);
}

void HomeMenus::OnClick_MivoStoreButton()
{
    if (!RobotFirmwareVersion::IsBehaviorContentsAvailableRobot(app().cdid()))
        return guideToSystemUpdate();
    GoToScene(Screens::ContentStore);
}

void HomeMenus::guideToSystemUpdate()
{
    GuidanceSystemUpdateManager::Instance().Show(Screens::Home, {}, [this] { emit systemUpdate(); });
}

void HomeMenus::OnClickFeedButton()
{
    PresentBox::GotoFeedSceneByReserveInitOpenMenu(MenuType::Unknown);
}

void HomeMenus::OnClickAccountSetting()
{
    if (GlobalParams::IsSignIn())
        run(offerSignOut());
    else
        GoToScene(Screens::SignIn);
}

Task<> HomeMenus::offerSignOut()
{
    // Anything but a yes ends here, before the loading icon appears and with the owner still
    // signed in.
    if (!co_await m_CheckSignOutPopup->Ask(signOutQuestionId))
        co_return;
    const LoadingGuard loading;
    // Robots still held, say by a film stream, are let go through requests to the server. Those
    // may need several tries and have to be through before the sign-in is dropped.
    co_await RobotHold::untilAllAreFree();
    Util::Utility::SignOut(true);
    GoToScene(Screens::HomeAnew);
}

void HomeMenus::OnClickZukanTestButton()
{
    GoToScene(Screens::FoodCollection);
}

void HomeMenus::OnClick_ShowLoginBonus()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("AppMenuLoginBonusHistory");
    // With false the card opens even if it has been seen today, and no stamp is pressed as new.
    loginBonusPopupController->show(false);
}

void HomeMenus::OnClick_MivoPrivacyPolicyLink()
{
    ConfirmOpenURL::OpenURL(URL::MIVO_PRIVACY_POLICY());
}

void HomeMenus::OpenChallengePage()
{
    // Empty until a refresh has found an event with a page; a press before that does nothing.
    if (!challengeCampaignSiteURL.isEmpty())
        ConfirmOpenURL::OpenURL(challengeCampaignSiteURL);
}

#include "moc_home_menus.cpp"
