#pragma once

#include "settings/robot/switches/switch_screen.h"

// The switches that are a leaf of the robot's system setting.

// Whether the robot gets up by itself after charging.
class quor_1067_hontai_setting_autowakeup_SM : public SwitchScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1067HontaiSettingAutowakeupSM)

public:
    quor_1067_hontai_setting_autowakeup_SM() : SwitchScreen(Screens::AutoWakeUp, Screens::RobotSettings) {}

protected:
    Task<> SetupCoroutine() override;
    Task<bool> write(bool on) override;
};

// The same as a question, which is put until the robot has taken an answer.
class quor_1068_hontai_setting_autowakeup_once_SM : public RobotScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1068HontaiSettingAutowakeupOnceSM)

public:
    quor_1068_hontai_setting_autowakeup_once_SM();

    Q_INVOKABLE void OnClickOn() { begin(ApplyCoroutine(true)); }
    Q_INVOKABLE void OnClickOff() { begin(ApplyCoroutine(false)); }

private:
    Task<> ApplyCoroutine(bool on);
};

// Whether the robot may take anything into its mouth, or only its toys.
class quor_1082_hontai_setting_bite_Canvas : public SwitchScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1082HontaiSettingBiteCanvas)

public:
    quor_1082_hontai_setting_bite_Canvas() : SwitchScreen(Screens::BiteStrength, Screens::RobotSettings) {}

    Q_INVOKABLE void OnClickHelp();

protected:
    Task<> SetupCoroutine() override;
    Task<bool> write(bool on) override;
};
