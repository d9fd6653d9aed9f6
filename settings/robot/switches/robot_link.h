#pragma once

#include "settings/robot/switches/switch_screen.h"

// Whether the robot meets the robots of friends. It is also a step of the friends tutorial, which ends with one apply.
class quor_1073_hontai_setting_cooperation_SM : public SwitchScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1073HontaiSettingCooperationSM)
    // What the tutorial points at.
    SCENE_REF(QQuickItem, sliderCooperation)
    SCENE_REF(QQuickItem, btnApply)

public:
    quor_1073_hontai_setting_cooperation_SM() : SwitchScreen(Screens::RobotLink, Screens::RobotSettings) {}

    void choose(bool on) override;

protected:
    void awake() override;
    void GoToScene(int screen) override;
    Task<> SetupCoroutine() override;
    Task<bool> write(bool on) override;

private:
    // Nothing when the screen is being left.
    Task<std::optional<bool>> read();
    Task<> offerTutorial();

    bool isFriendTutorial = false;
};
