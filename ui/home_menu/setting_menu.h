#pragma once

#include "engine/scene/component.h"

// What the buttons of the home screen's side menu call.
class quor_1034_setting_menu : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1034SettingMenu)

public:
    void Setup(std::function<void()> onClick_MivoStoreButton, std::function<void()> onClick_AccountSetting);

    Q_INVOKABLE void OnClick_MivoStoreButton();
    Q_INVOKABLE void OnClick_AccountSetting();
    Q_INVOKABLE void OnClick_FirstRegButton();
    Q_INVOKABLE void OnClick_AddRegButton() { OnClick_FirstRegButton(); }
    void GoToScene(int sceneId);
    Q_INVOKABLE void Play_SE(int se_key);

private:
    std::function<void()> _onClick_MivoStoreButton, _onClick_AccountSetting;
};

// Goes to the first set-up while a robot waits for one, and otherwise to the registration of a new robot.
void HontaiRegist();

// The play room's way home.
class _06_play_UI_ButtonManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(PlayUIButtonManager)

public:
    Q_INVOKABLE void LoadHomeScreen();
};
