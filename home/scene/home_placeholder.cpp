#include "home/scene/home_placeholder.h"

#include "core/state/global_params.h"
#include "robot3d/fashion/feed_self_accessory_manager.h"

void HomePlaceholder::start()
{
    backgroundGesture->Init();
    cameraManager->Init();
    cameraManager->SetCurrentMode(quor_06_play::CameraMode::Focus);
    eye->PlayAutoBlink();
    run(dress());
    news->Setup();
    stampCard->show(true);
}

Task<> HomePlaceholder::dress()
{
    const RobotInfo robot = GlobalParams::GetInstance().GetCurrentRobotInfo();
    appearance->InitModelMaterial(robot.bodyColor);
    appearance->SetEyeColor(robot.eyeSkinId);
    if (GlobalParams::IsSignIn()) {
        auto *fashions = FashionDataManager::create();
        auto *accessories = world().add<FeedSelfAccessoryManager>(fashions->object());
        co_await accessories->GetSelfAccessory();
        if (!accessories->wornItems().isEmpty() && co_await fashions->LoadMaster())
            co_await fashions->PutOn(accessories->wornItems(), attachment);
    }
    attachment->DispAccessoryRandom();
}

#include "moc_home_placeholder.cpp"
