/*
 * Declares the settings page in front of an update. Choosing automatic or manual moves select_auto
 * alone, and the OK button sends it; default_setting_auto holds what the robot was last known to
 * have.
 */
#pragma once

#include "setup/update/system_update_view.h"
#include "ui/widgets/robot_setting_header.h"

// The robot's installed version, whether it updates by itself, and the way into an update.
class quor_1031_system_update_setting_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1031SystemUpdateSettingSM)
    SCENE_REF(quor_1031_SystemUpdate_SM, updateView)
    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    VIEW_STATE(QString, installedVersion, {})
    VIEW_STATE(bool, default_setting_auto, false)
    VIEW_STATE(bool, select_auto, false)

public:
    Q_INVOKABLE void OnClickAutoUpdateButton() { select_auto = true; }
    Q_INVOKABLE void OnClickManualUpdaeButton() { select_auto = false; }
    Q_INVOKABLE void OnClickOkButton() { run(apply()); }
    Q_INVOKABLE void OnClickCheckUpdateButton() { run(checkUpdate()); }
    // True between a choice and its successful write, and asked whenever the owner leaves through
    // the header.
    bool IsChange() const { return *default_setting_auto != *select_auto; }

signals:
    // Emitted once a read has shown the wanted value on the robot.
    void applied();

protected:
    void start() override;
    void removed() override;

private:
    Task<> setUp();
    Task<> apply();
    Task<> checkUpdate();

    // Empty until setUp has begun to read the settings.
    QString m_TargetCdid;
};
