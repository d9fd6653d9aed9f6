#pragma once

#include "owner/robots/robot_firmware_version.h"
#include "ui/navigation/screens.h"
#include "ui/popups/simple_popup.h"

// What the screens about the current robot share: its name, and the ways back and home. See RobotScreenPage.qml.
class RobotScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each screen has its own")
    VIEW_STATE(QString, robotName, {})

public:
    // The back key does the same.
    Q_INVOKABLE void OnClickBack() { begin(leave(backSceneId)); }
    Q_INVOKABLE void OnClickHome() { begin(leave(Screens::Home)); }

signals:
    // The robot has taken a change.
    void applied();

protected:
    using Feature = RobotFirmwareVersion::eAvailableType;

    RobotScreen(int screen, int back) : backSceneId(back), m_screen(screen) {}
    void awake() override;

    // Leaving then asks first.
    virtual bool hasUnappliedChange() const { return false; }
    virtual void GoToScene(int screen);
    // For when there is nothing to show. A popup that has chosen another screen has the last word.
    void giveUp();
    // What a tap starts. A tap while that still runs is ignored.
    void begin(Task<> flow);

    // Opens a screen that the firmware must support.
    void openGated(Feature feature, int screen);
    // The popup's Ask(), which the back key answers too.
    Task<bool> ask(SimplePopup_Manager *popup, bool backIsYes = false) const;
    void tell(SimplePopup_Manager *popup);

    QString cdid;
    int backSceneId;

private:
    Task<> leave(int screen);
    Task<> goIfSupported(Feature feature, int screen);

    int m_screen;
    TaskHandle m_flow;
};
