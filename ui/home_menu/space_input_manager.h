#pragma once

#include "engine/scene/component.h"

// Plays the four states of the home screen's "Submenu_Canvas".
class quor_04_home_SubMenuManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor04HomeSubMenuManager)

public:
    enum State { Normal, Appear, Disappear, Hidden };

    void ChangeSubMenuStateToNormal() { change(Normal); }
    void ChangeSubMenuStateToAppear() { change(Appear); }
    void ChangeSubMenuStateToDisappear() { change(Disappear); }
    void ChangeSubMenuStateToHidden() { change(Hidden); }

protected:
    void start() override { ChangeSubMenuStateToHidden(); }

private:
    void change(State state);
};

// Says whether the home screen's room takes taps, and opens and closes the sub-menu with its dimming plane.
class quor04_home_3DSpaceInputManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor04Home3DSpaceInputManager)

public:
    bool CollisionDetection3DSpace_Flag = false;
    Q_INVOKABLE void EnableCollisions() { CollisionDetection3DSpace_Flag = true; }
    Q_INVOKABLE void DisableCollisions() { CollisionDetection3DSpace_Flag = false; }

    Q_INVOKABLE void OpenSubMenu();
    // Half a second later the plane goes and the room takes taps again.
    Q_INVOKABLE void CloseSubMenu();
    Q_INVOKABLE void EnableAntenPlane();
    Q_INVOKABLE void DisableAntenPlane();

protected:
    void start() override { EnableCollisions(); }

private:
    TaskHandle m_cooldown;
};
