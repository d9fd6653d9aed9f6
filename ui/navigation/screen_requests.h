#pragma once

#include "ui/navigation/screens.h"

// What the router and the guidance popups leave for a screen to read when it starts: shared<ScreenRequests>().
struct ScreenRequests {
    enum class eStartCommand {
        None,
        OpenSystemUpdateStart,
        OpenSystemUpdateCheckWifi,
        OpenSystemUpdateCheckExecUpdate
    };

    int wifiSettingPage = Screens::WifiMenu;
    // The system-update screen sets it back to None.
    eStartCommand systemUpdateStartCommand = eStartCommand::None;
    // Where these screens return to.
    int systemUpdateBackSceneId = Screens::RobotSettings;
    int photoSettingBackSceneId = Screens::RobotSettings;
    int autoWakeupOnceBackSceneId = Screens::Home;
};

// The manager of a screen that turns its own pages: the Wi-Fi setting and the first registration.
class PagedScreen {
public:
    virtual void LoadScreen(int page) = 0;

protected:
    ~PagedScreen() = default;
};
