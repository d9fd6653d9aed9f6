#pragma once

#include "core/texts/string_id.h"
#include "server/polling/setting_change.h"
#include "setup/name/name_form.h"
#include "setup/name/robot_naming.h"
#include "setup/time_zone/time_zone_picker.h"
#include "ui/navigation/screen_requests.h"

// Leads a robot that is fresh from the box through power, Wi-Fi, language, name, volume, time zone and camera. The ways
// between the pages are in first_setup_screen.cpp, what the owner sets on them in first_setup_settings.cpp.
class quor_55_hontai_firsttimereg_SM : public Component, public PagedScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor55HontaiFirsttimeregSM)
    SCENE_REF(RobotNaming, naming)
    SCENE_REF(TimeZonePicker, timeZonePicker)
    SCENE_REF(NameForm, nameForm)
    SCENE_REF(SimplePopup_Manager, completedPopup)
    VIEW_STATE(int, page, Screens::FirstSetupGuidance)
    VIEW_STATE(QString, wifiConnectedText, {})
    // Until the owner has tried to call the robot, an English pronunciation just follows the name.
    VIEW_STATE(bool, shouldShowPronunciation, false)
    VIEW_STATE(QString, callText, {})
    VIEW_STATE(int, volumeLevel, 2)
    VIEW_STATE(int, highestVolumeLevel, 4)
    // Older robots always take photos when asked.
    VIEW_STATE(bool, hasShootSwitch, true)
    SCENE_FIELD(bool, shootEnabled, true)
    SCENE_FIELD(bool, autoShootEnabled, false)
    SCENE_FIELD(bool, shutterSoundEnabled, false)

public:
    void LoadScreen(int id) override;

    Q_INVOKABLE void MoveToGuidance();
    Q_INVOKABLE void MoveToWifiSetting() { begin(checkPower()); }
    Q_INVOKABLE void MoveToWifiScene();
    Q_INVOKABLE void OnClickCloseButton_WifiOrHome() { MoveToWifiScene(); }
    Q_INVOKABLE void MoveToWifiFromWifiSetting_Button();
    Q_INVOKABLE void MoveToCognitivelanguage() { begin(checkReach()); }
    Q_INVOKABLE void MoveToVolumeSetting() { begin(applyName()); }
    Q_INVOKABLE void MoveToTimezone() { begin(loadTimeZones()); }
    Q_INVOKABLE void MoveToCameraSetting() { begin(prepareCamera()); }
    Q_INVOKABLE void MoveToCompleteSetting() { begin(complete()); }

    Q_INVOKABLE void OnChangedCognitiveLangaugeToggle(const QString &value) { begin(chooseLanguage(value)); }
    Q_INVOKABLE void OnChangedGenderToggle(const QString &value) { run(naming->chooseGender(value)); }
    Q_INVOKABLE void ShowChangeNamePopup(int type);
    Q_INVOKABLE void ShowChangeNamePopupFromVolume(int type) { begin(correctName(RobotNaming::Field(type))); }
    Q_INVOKABLE void PointerUpVolumeCanvasVolumeSlider(int level) { begin(ApplyVolumeSetting(level)); }

    // No button of the present pages leads to these: see first_setup_older_forms.cpp.
    Q_INVOKABLE void showOlderNamePopup() { begin(askInPopup(true)); }
    Q_INVOKABLE void ShowChangeNamePronunciation() { begin(askInPopup(false)); }
    Task<> GetRobotsList();
    Task<> GetSystemStatus();
    Task<> GetSystemSetting();
    Task<> SendCompleteSetUp();
    Task<> SendCancelSetUp();
    ApiProc SendCancelSetUpNoWait();

protected:
    void start() override;

private:
    void begin(Task<> step);
    void show(int id);
    Task<> checkPower();
    Task<> checkReach();
    Task<> StartCognitivelanguage();
    Task<> complete();
    Task<bool> tellRobotItIsSetUp();
    Task<> enterInRegistry();
    Task<ApiProc> readStatus();
    Task<bool> ShowFailedPopup(QString message);
    QString whyNotApplied() const;

    Task<ApiProc> Cognitivelanguage_Process();
    Task<> chooseLanguage(QString language);
    void switchTo(const QString &language);
    Task<> applyName();
    Task<> correctName(RobotNaming::Field field);
    Task<> askInPopup(bool withName);
    Task<> ApplyVolumeSetting(int level);
    Task<> loadTimeZones();
    Task<> prepareCamera();
    Task<bool> SendSystemSetting(bool isPhoto, bool endsWithFailedWrite = false);
    bool hasTaken(SystemSettingGroups::General &general) const;
    void putInto(SettingChange::Desired &setting, bool isPhoto) const;

    QString cdid;
    int Volume = 50;
    get_robots_systemSetting_Data_response systemSettingResponse;
    SystemStatus m_status;
    ApiProc m_failedWrite; // None when the robot has been told, but didn't confirm.
    TaskHandle m_step;
};
