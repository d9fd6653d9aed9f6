/*
 * Connects a QML scene with the coroutines that load, edit and submit a robot's naming. The
 * scene's calls return at once, and their outcome shows in the view states or in the signal.
 */
#pragma once

#include "setup/name/robot_naming.h"
#include "ui/widgets/robot_setting_header.h"

// The current robot's name and pronunciation, and its gender for as long as that is undecided.
class quor_1056_hontai_setting_name_edit_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1056HontaiSettingNameEditSM)
    SCENE_REF(RobotNaming, naming)
    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    VIEW_STATE(bool, isLoaded, false)
    VIEW_STATE(bool, canApply, false)
    VIEW_STATE(QString, committedText, {})

public:
    static constexpr int ScreenId_NicknamePopup = 1056002;

    // `type` is cast to RobotNaming::Field, so 0 edits the name and 1 the pronunciation.
    Q_INVOKABLE void ShowChangeNamePopup(int type);
    Q_INVOKABLE void OnChangedGenderToggle(const QString &value) { run(chooseGender(value)); }
    Q_INVOKABLE void OnClickSubmitSetting() { run(ApplySetting_Process()); }

signals:
    // Emitted after a successful submit that changed no name or reading. Otherwise the owner is
    // asked to call the robot instead.
    void applied();

protected:
    void start() override;
    void update() override;

private:
    Task<> MoveToSetting_Process();
    Task<> ApplySetting_Process();
    Task<> chooseGender(QString value);
    Task<> askToCall();
    void accept();
    bool isNameChanged() const;
    bool isGenderChanged() const;

    QString cdid;
    // The values last loaded or accepted by the robot, against which edits are compared.
    QString PrevGender, PrevDisplayName, PrevNamePronunciation;
};
