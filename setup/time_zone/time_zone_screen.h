/*
 * Declares the screen that shows the current robot's zone through a picker and saves a new one.
 */
#pragma once

#include "setup/time_zone/time_zone_picker.h"
#include "ui/widgets/robot_setting_header.h"

// The current robot's time zone.
class quor_1059_hontai_timezone_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1059HontaiTimezoneSM)
    SCENE_REF(TimeZonePicker, picker)
    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    VIEW_STATE(bool, isLoaded, false)
    VIEW_STATE(QString, robotTimezone, {})

public:
    Q_INVOKABLE void OnClick_Next() { run(write()); }

signals:
    // Emitted when the change has been handed over, which may be before the robot reports it.
    void applied();

protected:
    void start() override;

private:
    Task<> load();
    Task<> write();
};
