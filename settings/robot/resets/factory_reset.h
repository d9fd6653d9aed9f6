#pragma once

#include "server/queue/api_proc.h"
#include "settings/robot/robot_screen.h"

// Returns the robot to its factory state.
class quor_1028_hontai_setting_initalize_SM : public RobotScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1028HontaiSettingInitalizeSM)
    SCENE_REF(SimplePopup_Manager, m_CheckPopup)
    SCENE_REF(SimplePopup_Manager, m_PollingPopup)
    SCENE_REF(SimplePopup_Manager, m_CompletePopup)
    SCENE_REF(SimplePopup_Manager, m_FailedPopup)
    SCENE_REF(SimplePopup_Manager, m_TimeOutPopup)

public:
    static constexpr double CONST_INITALIZE_TIME_OUT = 180;

    quor_1028_hontai_setting_initalize_SM() : RobotScreen(Screens::FactoryReset, Screens::RobotSettings) {}

    Q_INVOKABLE void OnClickInitalizeButton() { begin(ExecInitalizeButtonCoroutine()); }
    // Gives the reset up, wherever it stands.
    Q_INVOKABLE void FailedInitalize();

private:
    enum class ePollingResult { Success, Failed, TimeOut };

    Task<> ExecInitalizeButtonCoroutine();
    // Each of these has told the owner why, when it gives false or nothing.
    static Task<bool> isShopAtWork();
    static Task<bool> isRobotFree();
    Task<bool> noteEarlierReset();
    Task<std::optional<ePollingResult>> reset();

    Task<ePollingResult> PollingInitalizeCoroutine();
    static Task<> SetupRobotList();

    double m_UpdateAt_OldInit = 0;
};
