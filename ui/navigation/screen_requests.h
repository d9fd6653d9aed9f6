#pragma once

#include "core/state/global_params.h"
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

// The tricks screen will open this trick's page. `list` names its tab: "learn", "friend".
inline void handOverTrick(const QString &cmid, const QString &behaviorId, const QString &list)
{
    app().HashAdd(GlobalParams::HASHKEY_TARGET_CMID, cmid);
    app().HashAdd(GlobalParams::HASHKEY_TARGET_BEHAVIOR_ID, behaviorId);
    app().HashAdd(GlobalParams::HASHKEY_TARGET_BEHAVIOR_LIST_TYPE, list);
}

// The manager of a screen that turns its own pages: the Wi-Fi setting and the first registration.
class PagedScreen {
public:
    virtual void LoadScreen(int page) = 0;

protected:
    ~PagedScreen() = default;
};
