/*
 * Gives tests of the robot screens a signed-in owner and short ways to open a screen, tap by
 * caption, answer popups and alter the robot's data. Most helpers advance the time after acting,
 * so a test can check the result at once. Methods that report whether something happened in time
 * are marked so that their answer can't be dropped unnoticed.
 */
#pragma once

#include "owner/robots/status_pollers.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"

// The owner on one of the screens about Mochi.
class RobotScreenTest : public OwnerTest {
public:
    using enum eStringID;

    RobotScreenTest() { emptyScreens(*this, {Screens::Home, Screens::SystemUpdate}); }

    // Until its first answers have come.
    void open(int screen)
    {
        // Starts from the home screen each time, so the target is entered anew even if it is
        // already open.
        load(SceneRoute::of(Screens::Home)->scene);
        advance(1);
        Util::Utility::GoToScene(screen);
        // Being a fatal assertion, this ends only open() itself; the calling test goes on.
        ASSERT_TRUE(arrivesAt(screen));
        advance(1.5);
    }

    [[nodiscard]] bool arrivesAt(int screen) { return runUntilScene(SceneRoute::of(screen)->scene); }
    bool isAt(int screen) { return world().sceneName() == SceneRoute::of(screen)->scene; }
    bool shows(eStringID text) { return isOnScreen(textOf(text)); }
    // And lets a popup open or close.
    void choose(eStringID caption)
    {
        tapText(textOf(caption));
        advance(0.6);
    }
    // Whatever it says.
    [[nodiscard]] bool confirmError(double limitSeconds = 10)
    {
        const bool came = confirm(QUOR_STR_BTN_GENERAL_OK, limitSeconds);
        advance(0.6);
        return came;
    }
    void goBack()
    {
        pressBack();
        advance(0.6);
    }

    standin::Data mochi(const QString &path) { return cloud.robot().data(path); }
    void setFirmware(const QString &version)
    {
        // Both copies are needed: the robot's data feeds later reads, while the app's record
        // decides without a request what the firmware can do.
        mochi("status/firmwareVersion").set(version);
        app().SetRobotFirmwareVersion(app().cdid(), version);
    }
    void setMode(const QString &mode)
    {
        mochi("mode").set(mode);
        // Polls at once, so the app knows the new mode when this returns.
        await(PollingDeviceShadowStateManager::Instance().StartPollingAndApplyImmediately());
    }
    int messages(const QString &path)
    {
        // Counts by the path in the body, since different messages go to the same endpoint.
        return int(std::ranges::count_if(cloud.requests("POST /message"),
                                         [&](const auto &request) { return request.json["msg"] == path; }));
    }

    void shots(const QString &name)
    {
        // Takes each picture in both languages and ends in English, which the later lookups by
        // text rely on.
        shot(name + "_en");
        speakJapanese();
        step(2);
        shot(name + "_ja");
        speakEnglish();
        step(2);
    }
};
