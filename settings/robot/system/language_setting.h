#pragma once

#include "settings/robot/system/system_setting_screen.h"
#include "setup/name/name_form.h"

// The language that the robot understands. With a new one it needs its name anew, and is then called by it.
class quor_16_hontai_langsetting_SM : public SystemSettingScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor16HontaiLangsettingSM)
    SCENE_REF(NameForm, nameForm)
    SCENE_REF(SimplePopup_Manager, languagePopup)
    SCENE_REF(SimplePopup_Manager, callPopup)
    SCENE_REF(SimplePopup_Manager, callHelpPopup)
    VIEW_STATE(QString, cognitiveLanguage, {})
    // As last entered, for the popups.
    VIEW_STATE(QString, displayName, {})
    VIEW_STATE(QString, namePronunciation, {})

public:
    quor_16_hontai_langsetting_SM() : SystemSettingScreen(Screens::RobotLanguage, Screens::RobotSettings) {}

    Q_INVOKABLE void OnChangedCognitiveLangaugeToggle(const QString &language);

protected:
    void show(Setting setting) override;

private:
    Task<> changeLanguage(QString language);
    Task<std::optional<SpokenName>> askForName(SpokenName proposal);
    Task<bool> write(SpokenName entry);

    QString PrevCognitiveLanguage;
};
