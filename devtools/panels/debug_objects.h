#pragma once

#include "engine/scene/component.h"

// Small things for a developer's own scenes.

// Moves the object of that name on and off the screen. It begins off.
class DEBUG_DebugMenuManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, rootName, "DEBUG_Button")

public:
    Q_INVOKABLE void ShowHide_DEBUGMenu();

protected:
    void start() override { ShowHide_DEBUGMenu(); }

private:
    bool DebugObjects_DisplayState = false;
};

// Shows and hides the marks, named "...NOAPI...", on what has no server behind it yet. They begin hidden.
class DEBUG_APITextManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void ShowHide_APILack();

protected:
    void start() override { ShowHide_APILack(); }

private:
    bool APIObjects_DisplayState = false;
};

// A pretended state of registration, and the milestone that the app is started for.
class DEBUG_KARI_HontaiAdminManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(int, milestone, 0)

public:
    Q_INVOKABLE void ChangeMilestone();
    Q_INVOKABLE void UserRegistrationComplete() { user_UserRegistrationComplete = true; }
    Q_INVOKABLE void FirstTimeRegComplete();
    Q_INVOKABLE void user_DeviceRegisterChanges() { user_DeviceRegisterChangesFlag = true; }
    Q_INVOKABLE void perform_user_DeviceRegisterChangesFlag();

    int user_NumberOfDevices = 0;
    bool user_UserRegistrationComplete = false, user_FirstTimeDeviceRegComplete = false;
    bool user_MultipleRegisteredDevicesAvailable = false, user_NonRegisteredDevicesAvailable = false;
    bool user_DeviceRegisterChangesFlag = false;

protected:
    void start() override;
    void update() override;

private:
    void keepMilestone(int number);
};

// Shows the last line of a file of robot ids in "CDID_DEBUG_Text", or where that file belongs.
class DEBUG_cdidReader : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
};
