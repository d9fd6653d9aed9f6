#pragma once

#include "server/polling/setting_change.h"
#include "settings/robot/robot_screen.h"

// A screen that changes a few leaves of the robot's system setting through the processor. There, any newer report
// counts as the robot's confirmation.
class SystemSettingScreen : public RobotScreen {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each screen has its own")
    // Until then there are no controls to see.
    VIEW_STATE(bool, isRead, false)

protected:
    using Setting = SettingChange::Desired;
    using RobotScreen::RobotScreen;

    void start() override { begin(MoveToSetting_Process()); }

    // The first read.
    virtual void show(Setting setting) = 0;
    // What the robot then reports. Nothing once the owner has been told of a failure.
    Task<std::optional<Setting>> ApplySetting_Process(std::function<void(Setting &)> change);

private:
    Task<> MoveToSetting_Process();
};
