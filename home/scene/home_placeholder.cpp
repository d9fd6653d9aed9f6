/*
 * Brings the current robot into home's room and starts its behaviour. start() sets up gestures,
 * camera, header and news, but leaves clothes and dances to two tasks that may go on while the
 * robot already behaves. A played emotion leads back to takeMood(), where the mood is read from
 * the robot's brain memory.
 */
#include "home/scene/home_placeholder.h"

#include "core/signin/sign_in.h"
#include "core/state/global_params.h"
#include "home/robot/dances/tavlin_data_manager.h"
#include "home/robot/moods/emotion_sync_manager.h"
#include "server/rest/brain_memory.h"

void HomePlaceholder::start()
{
    backgroundGesture->Init();
    cameraManager->Init();
    cameraManager->SetCurrentMode(quor_06_play::CameraMode::Focus);
    info->UpdateCommonInfo();
    view->UpdateCommonView();
    run(dress());
    run(loadDances());
    news->Setup();
    stampCard->show(true);

    world().add<EmotionSyncManager>(object())->setEnabled(true);
    // Connected before Setup and StartBehavior, so an emotion played during them isn't missed.
    connect(ozleController, &ozleController_home::OnPlayEmotion, this, &HomePlaceholder::takeMood);
    ozleController->Setup("default", GlobalParams::GetInstance().LastEmotion);
    ozleController->StartBehavior();
}

Task<> HomePlaceholder::dress()
{
    if (GlobalParams::IsSignIn() && !GlobalParams::GetInstance().HasAnyRobot()) {
        co_await RiRode::SignIn::SetupRobotInfoCoroutine();
        info->UpdateCommonInfo();
        view->UpdateCommonView();
    }

    // Read only now, since the fetch above may have brought the robot.
    const RobotInfo robot = GlobalParams::GetInstance().GetCurrentRobotInfo();
    appearance->InitModelMaterial(robot.bodyColor);
    appearance->SetEyeColor(robot.eyeSkinId);
    if (GlobalParams::IsSignIn()) {
        auto *fashions = FashionDataManager::create();
        co_await fashions->LoadMaster();
        co_await ozleController->SetAccessoryForFriend(fashions);
    }
    ozleController->SetHospitalizedAccessoryEnabled(robot.hospitalized);
}

Task<> HomePlaceholder::loadDances()
{
    auto *dances = world().add<TavlinDataManager>(object());
    ozleController->setTavlinDataManager(dances);
    if (co_await dances->LoadMaster())
        co_await dances->LoadTavlinDataAssetAll();
}

void HomePlaceholder::takeMood()
{
    GlobalParams &params = GlobalParams::GetInstance();
    // Without a brain memory the last mood stays. A new one is also kept in the params, from which
    // the next start() sets the robot up.
    if (const auto memory = params.GetCurrentRobotInfo().brainMemory) {
        params.LastEmotion = RobotInfo::GetStrongestEmotion(memory->emotion);
        ozleController->SetEmotion(params.LastEmotion);
    }
}

#include "moc_home_placeholder.cpp"
