#include "home/scene/home_placeholder.h"

#include "core/state/global_params.h"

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
    attachment->DispAccessoryRandom();
    co_return;
}

#include "moc_home_placeholder.cpp"
