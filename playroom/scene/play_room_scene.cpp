/*
 * Runs a visit to the play room from the first download to the way out. startSequence reads the
 * seasons, adds and decorates the background, raises the curtain and then sets up the robot;
 * clothes, events and trophies follow while the room is already open. The parts that load return
 * their failures, which are gathered and shown together at the end. Leaving waits for unsaved
 * counts before it changes the scene.
 */
#include "playroom/scene/play_room_scene.h"

#include "core/prefs/flash_manager.h"
#include "core/state/global_params.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/challenges/challenge_event_master.h"
#include "playroom/events/limited_time_event_master.h"
#include "playroom/scene/tv_movie.h"
#include "robot3d/robot/ozle_appearance.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {

using quorAssetBundles::AssetBundleLoader;

namespace {

// It limits two waits in a row, for the list of seasons and for the decoration, so together they
// hold the curtain for ten seconds at most.
constexpr double longestSeasonWait = 5; // What comes later is added to the room before the owner's eyes.

Task<> readSeasons()
{
    co_await AssetBundleLoader::Instance().UpdateAssetBundleMaster(ServerDirectory::seasonality, 30);
    co_await BackgroundSceneSelector::UpdateMaster();
}

} // namespace

Task<> quor_06_play_SceneManager::startSequence()
{
    // If no screen has left a value, it is a normal visit and the stand asks for the newest photo.
    const auto startMode = FlashManager::Instance().Get(FlashManager::Key::PlayStartMode, PlayStartMode::Normal);
    const bool photoStandUseCache = FlashManager::Instance().Get(FlashManager::Key::PlayPhotoStandUseCache, false);

    // The treasure hunt and the fetching of the worn items share this one, so trouble that hits
    // both needs to be told just once.
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    gameTreasureHuntController->errorsOnArrival = errors;
    co_await buildRoom(startMode);
    Failures failures;
    // It writes to a local of this coroutine, so each task begun with it has to be awaited before
    // the sequence ends.
    const auto collect = [&](Task<Failures> part) -> Task<> { failures += co_await part; };
    const TaskHandle background = run(collect(decorateRoom()));
    // Running out of time doesn't stop the decoration; it is awaited again below, for its
    // failures.
    co_await until([&] { return !background.isRunning(); }, longestSeasonWait);
    isRoomReady = true;
    playLearnDataSyncManager->run(playLearnDataSyncManager->SetupPlayLearnData_Process());
    BackKeyManager::BackKeySetAction(Screens::PlayRoom, [this] { LeaveSceneToHome(); });
    CallOnSceneLoaded(startMode);
    const QPointer photoStand = SetupPhotoStand(photoStandUseCache);

    // These two run side by side, perhaps with the decoration too. The order of the awaits doesn't
    // matter, as long as all three come before the dialog.
    const TaskHandle season = run(collect(ApplyLimitedTimeEvent(errors)));
    const TaskHandle challenges = run(collect(ApplyChallengeEvent()));
    co_await background;
    co_await season;
    co_await challenges;
    co_await quorAssetBundles::showErrorDialog(failures);
    // The stand may be destroyed while its photo loads. The QPointer is null then, which ends the
    // wait.
    co_await until([&] { return !photoStand || !photoStand->IsLoading(); });
}

Task<> quor_06_play_SceneManager::buildRoom(PlayStartMode startMode)
{
    const TaskHandle seasons = run(readSeasons());
    co_await until([&] { return !seasons.isRunning(); }, longestSeasonWait);
    // The scene is chosen once, with what has been read by now. A list that comes later doesn't
    // change this visit.
    CurrentBgScene = BackgroundSceneSelector::GetBgSceneInfo();
    world().addScene(CurrentBgScene.SceneName(), backgroundGesture->object());
    setUpCamera(startMode);
    co_await nextFrame();
}

Task<SeasonalPackages::Failures> quor_06_play_SceneManager::decorateRoom()
{
    const Failures failures = co_await CurrentBgScene.ApplyBgAndEffect();
    // The decoration may have changed where the robot can walk, so this has to follow it.
    NavSurface::find()->invalidate();
    co_return failures;
}

// It stays where it is put until the robot has greeted, and follows it from then on.
void quor_06_play_SceneManager::setUpCamera(PlayStartMode startMode)
{
    cameraManager->Init();
    // Only a return to the stand begins here, and only if the background has such a place.
    // Otherwise the camera stays as Init left it.
    if (QObject *beforeStand = world().find("photostand_camera_start");
        beforeStand && startMode == PlayStartMode::PhotoStand)
        cameraManager->SetCameraTransform(beforeStand);
    cameraManager->SetCurrentMode(CameraMode::Fixed);
    connect(EventBroker::Find(), &EventBroker::OnOzleFirstActionFinished, this,
            [this] { cameraManager->SetCurrentMode(CameraMode::Focus); });
}

void quor_06_play_SceneManager::CallOnSceneLoaded(PlayStartMode startMode)
{
    emit sceneLoaded();
    Util::Utility::GetSoundManager()->Play_BGM(BGM::Play);

    const RobotInfo robot = app().GetCurrentRobotInfo();
    auto *appearance = SceneTree::get<OZLEAppearance>(ozleController->object());
    appearance->InitModelMaterial(robot.bodyColor);
    appearance->SetEyeColor(robot.eyeSkinId);
    ozleController->Setup(startMode == PlayStartMode::PhotoStand ? OZLEStartMode::PhotoStand : OZLEStartMode::Normal);

    backgroundGesture->Init(); // It looks for the robot, who is only now to be found.
    // In a background without a floor to tap, the target manager isn't initialised.
    if (auto *floorTaps = world().find<TapGesture>("Floor"))
        targetMoveManager->Init(floorTaps);
}

PhotoStand *quor_06_play_SceneManager::SetupPhotoStand(bool useCache)
{
    auto *stand = world().spawn<PhotoStand>("PhotoStandFrame", world().find("photostand_root"));
    // This must come before the stand starts, so nothing may be awaited between spawning and here.
    stand->SetUseCache(useCache);
    return stand;
}

void quor_06_play_SceneManager::SetupTVMovie()
{
    auto *movie =
        world().spawn<TVMovie>("prefab/1006_play/3D/arrangement/common/TVMovie", world().find("furniture_telvar_01"));
    movie->run(movie->PlayStart());
}

Task<SeasonalPackages::Failures> quor_06_play_SceneManager::ApplyLimitedTimeEvent(ErrorsToldOnce errors)
{
    // Clothes are fetched only for an owner who is signed in; the events are applied in either
    // case.
    if (GlobalParams::IsSignIn()) {
        FashionDataManager *fashions = FashionDataManager::create();
        co_await fashions->LoadMaster();
        // The manager is a parameter because a coroutine keeps its parameters in its own frame,
        // while a capture would live only as long as the lambda.
        co_await errors.run(*this, [](FeedSelfAccessoryManager *worn) -> Task<> {
            co_await worn->GetSelfAccessory();
        }(accessoryManager));
        co_await fashions->PutOn(accessoryManager->wornItems(), ozleController->Attachment);
    }
    const Failures failures =
        co_await LimitedTimeEvent::LimitedTimeEventMaster::Instance().ApplyEvents(Screens::PlayRoom);

    // This comes after the clothes and the events, so that it chooses with both in place.
    if (ozleController->Attachment->DispAccessoryRandom() != OZLEAttachment::AccGroup::Seasonality)
        ozleController->FootStep->ClearSEList(); // Such steps belong to the season's outfit.
    co_return failures;
}

Task<SeasonalPackages::Failures> quor_06_play_SceneManager::ApplyChallengeEvent()
{
    auto &challenges = ChallengeEvent::ChallengeEventMaster::Instance();
    co_await challenges.UpdateEventMaster();
    co_await challenges.UpdateEventUserInfo();
    co_return co_await challenges.PutTrophy();
}

void quor_06_play_SceneManager::LeaveSceneToHome()
{
    // A second press while the counts are being saved does nothing. The flag is not reset, since
    // the scene is on its way out.
    if (!std::exchange(m_isLeavingScene, true))
        run(LeaveScene_Process(Screens::Home));
}

Task<> quor_06_play_SceneManager::LeaveScene_Process(int nextSceneId)
{
    if (playLearnDataSyncManager->IsAutoSyncEnabled && playLearnDataSyncManager->HasDirtyData()) {
        // The guard lasts to the end of this block, thus for the whole wait, which has no time
        // limit.
        const LoadingGuard saving;
        playLearnDataSyncManager->ReservePut();
        co_await until([this] { return !playLearnDataSyncManager->IsProcessing(); });
    }
    gameTreasureHuntController->Cleanup();
    Util::Utility::GoToScene(nextSceneId);
}

void quor_06_play_SceneManager::removed()
{
    // Asked first, so that taking down the room touches the loader only if there is one.
    if (AssetBundleLoader::HasInstance())
        AssetBundleLoader::Instance().CancelAllLoading(true);
}

} // namespace quor_06_play

#include "moc_play_room_scene.cpp"
