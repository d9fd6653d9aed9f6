#pragma once

#include "playroom/backgrounds/bg_scene_info.h"
#include "playroom/behaviour/ozle_controller.h"
#include "playroom/rewards/play_learn_data_sync_manager.h"
#include "playroom/scene/photo_stand.h"
#include "playroom/scene/play_start_mode.h"
#include "playroom/treasurehunt/treasure_hunt_controller.h"
#include "robot3d/fashion/feed_self_accessory_manager.h"

namespace quor_06_play {

// Builds the room of this visit behind a curtain, lets the robot in, and saves the counts when the owner leaves.
class quor_06_play_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor06PlaySceneManager)
    SCENE_REF(quor_06_play::OZLEController, ozleController)
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    SCENE_REF(quor_06_play::TargetMoveManager, targetMoveManager)
    SCENE_REF(FeedSelfAccessoryManager, accessoryManager)
    SCENE_REF(quor_06_play::PlayLearnDataSyncManager, playLearnDataSyncManager)
    SCENE_REF(GameTreasureHuntController, gameTreasureHuntController)
    // The curtain goes, and the controls come.
    VIEW_STATE(bool, isRoomReady, false)

public:
    BgSceneInfo CurrentBgScene;

    // Until clothes, events, trophies and the photo are there too.
    bool isStarting() const { return m_start.isRunning(); }
    Q_INVOKABLE void LeaveSceneToHome();
    // Nothing in the app asks for it.
    void SetupTVMovie();

signals:
    void sceneLoaded();

protected:
    void start() override { m_start = run(startSequence()); }
    void removed() override;

private:
    using Failures = SeasonalPackages::Failures;

    Task<> startSequence();
    Task<> buildRoom(PlayStartMode startMode);
    Task<Failures> decorateRoom();
    void setUpCamera(PlayStartMode startMode);
    void CallOnSceneLoaded(PlayStartMode startMode);
    static PhotoStand *SetupPhotoStand(bool useCache);
    Task<Failures> ApplyLimitedTimeEvent(ErrorsToldOnce errors);
    static Task<Failures> ApplyChallengeEvent();
    Task<> LeaveScene_Process(int nextSceneId);

    TaskHandle m_start;
    bool m_isLeavingScene = false;
};

// There is only the one room, so no control shows it.
class SwitchRoomButton : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void SwitchRoom() {}
};

} // namespace quor_06_play
