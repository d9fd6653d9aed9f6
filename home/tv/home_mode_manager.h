/*
 * Answers the home screen's requests about its TV: switching it, playing or stopping its banners,
 * and whether a switch is under way. Questions about banners are passed on to bannerController and
 * bannerDataManager, so both references must be set before those calls. The mode is worked out
 * from isTvMode and progress from the task handles, which leaves no second copy to keep in step.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "home/robot/ozle_controller_home.h"
#include "home/robot/room_components.h"
#include "home/tv/banner_controller.h"
#include "home/tv/banner_data_manager.h"
#include "robot3d/camera/background_gesture_handler.h"
#include "robot3d/camera/camera_manager.h"

// Switches the TV on and off, and remembers how the owner left it.
class HomeModeManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ozleController_home, ozleController)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(TVBanner, tvBanner)
    SCENE_REF(BannerController, bannerController)
    SCENE_REF(BannerDataManager, bannerDataManager)
    VIEW_STATE(bool, showsTvOnButton, false)
    VIEW_STATE(bool, isTvMode, false)

public:
    enum class Mode { Normal, TVBanner };

    void Init();
    // Once the banners are there.
    void SetupTV();
    Mode _Mode() const { return isTvMode ? Mode::TVBanner : Mode::Normal; }

    // By its lamps, which only the TV's clips switch.
    bool IsTVOn() const;
    void SetTVOn();
    Q_INVOKABLE void SetTVOff(bool disableBannerButton);
    Q_INVOKABLE void OnClick_SwitchTVOnOff();
    // True just while the task runs, so it says nothing about whether the TV ended up on; ask
    // IsTVOn() for that.
    bool IsProcTVOn() const { return m_switchingOn.isRunning(); }
    bool IsProcTVOff() const { return m_switchingOff.isRunning(); }
    // A true flag alone isn't enough: without an available banner the button stays hidden.
    // Availability is read at the time of the call, so banners that arrive later need another
    // call.
    void SetActiveTVBannerButton(bool flag) { showsTvOnButton = flag && bannerDataManager->IsBannerAvailable(); }

    // Playing waits while this is set.
    bool doNewsSetup = false;
    void RequestBannerContentsPlay();
    void RequestBannerContentsPause() { bannerController->PauseBannerContents(); }
    void RequestBannerContentsStop();
    bool IsDuringBannerDataGetAndSetup() const { return bannerDataManager->IsBannerSetupRequest(); }
    bool IsBannerMovieAvailable() const { return bannerController->IsBannerMovieAvailable(); }

    Q_INVOKABLE void SetScreenTransGesture(bool flag);
    // All robots watch the same TV.
    void SetMivoChange() {}

private:
    Task<> switchOn();
    Task<> switchOff(bool disableBannerButton);
    Task<> untilRoomIsReady() const;

    TaskHandle m_switchingOn, m_switchingOff, m_pendingPlay;
};
