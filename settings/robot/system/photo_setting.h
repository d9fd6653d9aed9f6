/*
 * Holds the choice as view states for the QML side and turns it into a Camera value for comparing
 * and sending. The base class reads the setting and calls show(); from then on choose() tracks
 * changes and ApplySetting() sends them.
 */
#pragma once

#include "settings/robot/system/system_setting_screen.h"

// Whether the robot takes photos, whether by itself, and whether with a sound.
class quor_27_hontai_setting_photo_SM : public SystemSettingScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor27HontaiSettingPhotoSM)
    SCENE_REF(SimplePopup_Manager, privacyCautionPopup)
    VIEW_STATE(bool, shootEnabled, false)
    VIEW_STATE(bool, autoShootEnabled, false)
    VIEW_STATE(bool, shutterSoundEnabled, false)
    VIEW_STATE(bool, canApply, false)

public:
    quor_27_hontai_setting_photo_SM();

    Q_INVOKABLE void choose(bool shoot, bool autoShoot, bool shutterSound);
    Q_INVOKABLE void ApplySetting() { begin(apply()); }

protected:
    void show(Setting setting) override;
    // Stays true after a failed write, since only show() or a matching choice clears it.
    bool hasUnappliedChange() const override { return canApply; }

private:
    using Camera = SystemSettingGroups::Camera;

    Camera chosen() const { return {*shootEnabled, *autoShootEnabled, *shutterSoundEnabled}; }
    Task<> apply();

    Camera m_applied;
};
