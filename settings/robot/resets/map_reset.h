/*
 * Runs the whole map reset from one button press, from the question to the closing message.
 */
#pragma once

#include "server/queue/api_proc.h"
#include "settings/robot/robot_screen.h"

// Makes the robot forget its map of the home.
class quor_1079_hontai_setting_resetmap_SM : public RobotScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1079HontaiSettingResetmapSM)
    SCENE_REF(SimplePopup_Manager, confirmPopup)
    SCENE_REF(SimplePopup_Manager, pollingPopup)

public:
    static constexpr double ResetMapTimeOutSecond = 60;

    quor_1079_hontai_setting_resetmap_SM() : RobotScreen(Screens::MapReset, Screens::RobotSettings) {}

    Q_INVOKABLE void OnClickResetMapButton() { begin(ExecResetMapButtonCoroutine()); }

private:
    // Done, failed with the call to blame, or neither when the time ran out.
    struct Outcome {
        bool isDone = false;
        ApiProc failed;
    };

    Task<> ExecResetMapButtonCoroutine();
    Task<Outcome> reset();
    // Takes the time of the map before the reset, or -1 if there was none.
    Task<Outcome> AwaitingMapResetCompletion(double startUpdateAt);
};
