/*
 * Lets the owner edit three camera switches and sends them together. The view states hold the
 * choice and m_applied what the robot last reported; their difference decides whether there is
 * anything to apply.
 */
#include "settings/robot/system/photo_setting.h"

#include "engine/scene/world.h"
#include "ui/navigation/screen_requests.h"

using PhotoSetting = quor_27_hontai_setting_photo_SM;

// Another way back holds for one visit.
PhotoSetting::quor_27_hontai_setting_photo_SM()
    : SystemSettingScreen(Screens::PhotoSetting,
                          std::exchange(shared<ScreenRequests>().photoSettingBackSceneId, Screens::RobotSettings))
{}

void PhotoSetting::show(Setting setting)
{
    const Camera camera = branch(setting.camera);
    choose(camera.shootEnabled == true, camera.autoShootEnabled == true, camera.shutterSoundEnabled == true);
    // choose() has just compared with the old m_applied, so canApply has to be cleared after this
    // line.
    m_applied = chosen();
    canApply = false;
}

void PhotoSetting::choose(bool shoot, bool autoShoot, bool shutterSound)
{
    shootEnabled = shoot;
    autoShootEnabled = autoShoot;
    shutterSoundEnabled = shutterSound;
    canApply = chosen() != m_applied;
}

Task<> PhotoSetting::apply()
{
    const Camera wish = chosen();
    // The caution comes up only when photos go from off to on, not when another switch changes
    // while they are on.
    if (shootEnabled && m_applied.shootEnabled == false && !co_await ask(privacyCautionPopup))
        co_return;
    const auto reported = co_await ApplySetting_Process([wish](Setting &setting) { setting.camera = wish; });
    if (!reported)
        co_return;
    show(*reported);
    // If the robot kept other values, show() has already put those on the screen, and no success
    // is signalled.
    if (chosen() == wish)
        emit applied();
}

#include "moc_photo_setting.cpp"
