/*
 * Switches the home screen's TV on and off and stores the owner's wish for later visits. Init()
 * starts the fetch of the banners; SetupTV() relies on its result and picks the state from the
 * wish and the news. switchOn() and switchOff() are tasks that first wait for the robot and the
 * camera, so SetTVOn() and SetTVOff() can return before anything has changed. The button is hidden
 * meanwhile.
 */
#include "home/tv/home_mode_manager.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/scene/scene_object.h"
#include "engine3d/touch/gesture.h"

using quor_06_play::CameraMode;

namespace {

constexpr auto wishKey = "HomeTVOpen";
constexpr double switchSeconds = 0.5;

void storeWish(bool on)
{
    PlayerPref_Manager::SetBool(wishKey, on);
    PlayerPref_Manager::Save();
}

} // namespace

void HomeModeManager::Init()
{
    cameraManager->Init();
    cameraManager->SetCurrentMode(CameraMode::Focus);
    showsTvOnButton = false;
    bannerDataManager->GetRirodeTvData();
}

void HomeModeManager::SetupTV()
{
    if (!bannerDataManager->IsBannerAvailable()) {
        SetTVOff(true);
        showsTvOnButton = false;
        return;
    }
    // Without a stored wish the TV goes on. News overrides a wish to keep it off.
    const bool on = PlayerPref_Manager::GetBool(wishKey, true) || bannerDataManager->IsNeedStartBannerContentsMode();
    on ? SetTVOn() : SetTVOff(false);
    // A switch under way brings the button back at its end. This is for the case where the TV was
    // already in the right state and no task was started.
    if (!(on ? IsProcTVOn() : IsProcTVOff()))
        SetActiveTVBannerButton(true);
}

bool HomeModeManager::IsTVOn() const
{
    return SceneObject::isActiveSelf(bannerController->m_rootLed);
}

void HomeModeManager::SetTVOn()
{
    if (!IsTVOn() && !IsProcTVOn())
        m_switchingOn = run(switchOn());
    storeWish(true);
}

void HomeModeManager::SetTVOff(bool disableBannerButton)
{
    if (IsTVOn() && !IsProcTVOff())
        m_switchingOff = run(switchOff(disableBannerButton));
    storeWish(false);
}

void HomeModeManager::OnClick_SwitchTVOnOff()
{
    const bool on = !IsTVOn();
    on ? SetTVOn() : SetTVOff(false);
    ActionLogController::Instance().SendAction_HomeTVOnOffPush(on);
}

Task<> HomeModeManager::switchOn()
{
    showsTvOnButton = false;
    co_await untilRoomIsReady();

    isTvMode = true;
    bannerController->SetBunnerContentsMode(true);
    tvBanner->Show();
    // This selects the banner, so it has to come before the request to play, which acts on the
    // selected one.
    bannerController->SetContentsReady(true);
    RequestBannerContentsPlay();
    co_await seconds(switchSeconds);
    SetActiveTVBannerButton(true);
}

Task<> HomeModeManager::switchOff(bool disableBannerButton)
{
    showsTvOnButton = false;
    co_await untilRoomIsReady();

    RequestBannerContentsStop();
    tvBanner->Hide();
    isTvMode = false;
    ozleController->setStateForTransit(HomeMivoStateKey::Normal);
    co_await seconds(switchSeconds);
    // Comes after the half second, so that the banner stays in place while the TV hides. The off
    // time is saved here.
    bannerController->SetBunnerContentsMode(false);
    bannerController->SetContentsReady(false);
    if (!disableBannerButton)
        SetActiveTVBannerButton(true);
}

Task<> HomeModeManager::untilRoomIsReady() const
{
    co_await until([this] { return ozleController->IsSetup(); });
    co_await until([this] { return cameraManager->CurrentMode() != CameraMode::MoveToRegularPosition; });
}

void HomeModeManager::RequestBannerContentsPlay()
{
    // One waiting request is enough; it plays as soon as the news setup is over.
    if (m_pendingPlay.isRunning())
        return;
    m_pendingPlay = run([this]() -> Task<> {
        co_await until([this] { return !doNewsSetup; });
        bannerController->PlayBannerContents();
    });
}

void HomeModeManager::RequestBannerContentsStop()
{
    // Otherwise a request still waiting for the news setup would start the programme after the TV
    // has gone off.
    m_pendingPlay.stop();
    bannerController->StopBannerContents();
}

void HomeModeManager::SetScreenTransGesture(bool flag)
{
    backgroundGesture->screenTransformGesture()->setEnabled(flag);
}

#include "moc_home_mode_manager.cpp"
