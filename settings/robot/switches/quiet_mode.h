#pragma once

#include "server/queue/api_proc.h"
#include "settings/robot/switches/switch_screen.h"

// The quiet mode is no setting but a mode of the device shadow, which the device cloud is asked to change.
class quor_1074_hontai_setting_quiet_Canvas : public SwitchScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1074HontaiSettingQuietCanvas)
    SCENE_REF(SimplePopup_Manager, helpPopup)

public:
    quor_1074_hontai_setting_quiet_Canvas() : SwitchScreen(Screens::QuietMode, Screens::RobotSettings) {}

    Q_INVOKABLE void OnClickHelp() { tell(helpPopup); }

protected:
    Task<> SetupCoroutine() override;
    Task<bool> write(bool on) override;

private:
    struct Outcome {
        bool isDone = false;
        ApiProc last; // Whose failure, if it failed, is the reason.
    };

    Task<Outcome> execute(QString mode);
};
