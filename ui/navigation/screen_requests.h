#pragma once

// What the router and the guidance popups leave for a screen to read when it starts: shared<ScreenRequests>().
struct ScreenRequests {
    enum class eStartCommand {
        None,
        OpenSystemUpdateStart,
        OpenSystemUpdateCheckWifi,
        OpenSystemUpdateCheckExecUpdate
    };

    int wifiSettingPage = 1018001;
    // The system-update screen sets it back to None.
    eStartCommand systemUpdateStartCommand = eStartCommand::None;
    // Where these screens return to.
    int systemUpdateBackSceneId = 1004;
    int photoSettingBackSceneId = 1026;
    int autoWakeupOnceBackSceneId = 1004;
};

// The manager of a screen that turns its own pages: the Wi-Fi setting and the first registration.
class PagedScreen {
public:
    virtual void LoadScreen(int page) = 0;

protected:
    ~PagedScreen() = default;
};
