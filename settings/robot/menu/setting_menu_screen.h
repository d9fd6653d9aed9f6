#pragma once

#include "server/queue/errors_told_once.h"
#include "server/rest/robot_records.h"
#include "settings/robot/robot_screen.h"

// The list of the robot's settings, each with what it is now. A value stays empty until it has been read.
class quor_26_hontai_setting_menu_SM : public RobotScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor26HontaiSettingMenuSM)
    VIEW_STATE(bool, hasBackup, false)
    VIEW_STATE(QString, volumeText, {})
    // From 0 to 4, whatever the robot's scale; -1 until it is known.
    VIEW_STATE(int, volumeIconLevel, -1)
    VIEW_STATE(QString, wifiText, {})
    VIEW_STATE(QString, updateText, {})
    VIEW_STATE(QString, languageText, {})
    VIEW_STATE(QString, autoWakeupText, {})
    VIEW_STATE(QString, timezoneText, {})
    VIEW_STATE(QString, timezoneOffsetText, {})
    VIEW_STATE(QString, cooperationText, {})
    VIEW_STATE(QString, quietText, {})
    VIEW_STATE(QString, graspText, {})

public:
    static constexpr double CONST_UPDATE_STATUS_INTERVAL = 60;

    quor_26_hontai_setting_menu_SM() : RobotScreen(Screens::RobotSettings, Screens::RobotPage) {}

    Q_INVOKABLE void OnClickPhotoItem() { openGated(Feature::PhotoShootEnableSetting, Screens::PhotoSetting); }
    Q_INVOKABLE void OnClickTimezoneItem() { openGated(Feature::Timezone, Screens::TimeZone); }
    Q_INVOKABLE void OnClickResetMap() { openGated(Feature::ResetMap, Screens::MapReset); }
    Q_INVOKABLE void OnClickAutoWakeupItem();
    Q_INVOKABLE void OnClickUpdateItem();

protected:
    void start() override;

private:
    Task<> UpdateStatusCoroutine();
    Task<> RequestApiSystemSettingCoroutine(ErrorsToldOnce errors);
    Task<> readRobotLink();
    Task<> RequestApiSystemStatusCoroutine(ErrorsToldOnce errors);
    Task<> readTimezone(get_robots_systemSetting_Data_response setting);
    void UpdateVolumeView(int percent);

    bool m_isLinkFailureTold = false; // Of the latest read; the next ones are the app's own.
};
