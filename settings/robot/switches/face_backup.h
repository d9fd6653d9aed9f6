#pragma once

#include "server/queue/api_proc.h"
#include "settings/robot/switches/switch_screen.h"

// Whether the cloud keeps the faces that the robot has learned. After any attempt it shows what the cloud holds.
class quor_1080_hontai_setting_bioinfo_Canvas : public SwitchScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1080HontaiSettingBioinfoCanvas)
    SCENE_REF(SimplePopup_Manager, cautionPopupManager)
    SCENE_REF(SimplePopup_Manager, helpPopupManager)

public:
    quor_1080_hontai_setting_bioinfo_Canvas() : SwitchScreen(Screens::BioInfoBackup, Screens::RobotSettings) {}

    Q_INVOKABLE void OnClickHelp();

protected:
    Task<> SetupCoroutine() override;
    Task<bool> write(bool on) override;

private:
    Task<bool> confirmSwitchingOff();
    Task<> tellOfRefusal(ApiProc proc);
    Task<> tellOfPatrol();
    Task<> tellOfDeletion();
};
