#pragma once

#include "settings/robot/robot_screen.h"

// A setting that is on or off, and is sent with Apply. A screen says how it is read and written.
// See SwitchScreenPage.qml.
class SwitchScreen : public RobotScreen {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each screen has its own")
    // Until then there is no switch to see.
    VIEW_STATE(bool, isRead, false)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, isOn, false)
    VIEW_STATE(bool, canApply, false)

public:
    Q_INVOKABLE virtual void choose(bool on);
    Q_INVOKABLE void OnApply() { begin(ApplyCoroutine()); }
    Q_INVOKABLE void retry() { begin(SetupCoroutine()); }

protected:
    using RobotScreen::RobotScreen;

    void start() override { begin(SetupCoroutine()); }
    bool hasUnappliedChange() const override { return canApply; }

    virtual Task<> SetupCoroutine() = 0;
    // True once the change has been taken; otherwise the owner has been told why not.
    virtual Task<bool> write(bool on) = 0;
    // What the robot has. If that couldn't be read, the owner is offered another try.
    void showApplied(std::optional<bool> on);

private:
    Task<> ApplyCoroutine();

    std::optional<bool> m_applied;
};
