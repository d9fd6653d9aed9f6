#pragma once

#include "settings/robot/system/system_setting_screen.h"

// The robot's volume. Letting the slider go on another step sends it.
class quor_15_hontai_soundsetting_SM : public SystemSettingScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor15HontaiSoundsettingSM)
    VIEW_STATE(int, highestLevel, 4)
    // Where the slider stands, and its picture from 0 to 4.
    VIEW_STATE(int, level, 0)
    VIEW_STATE(int, waves, 2)

public:
    quor_15_hontai_soundsetting_SM() : SystemSettingScreen(Screens::Volume, Screens::RobotSettings) {}

    Q_INVOKABLE void SetVolume(int newLevel);
    Q_INVOKABLE void PointerUpVolumeCanvasVolumeSlider() { begin(ApplyVolumeSetting_Process()); }

protected:
    void show(Setting setting) override;

private:
    Task<> ApplyVolumeSetting_Process();

    // What the robot has, in percent.
    int Volume = 0;
};
