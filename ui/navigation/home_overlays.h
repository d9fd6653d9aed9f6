#pragma once

#include "engine/scene/component.h"

// The router's hand on the home screen's side menu, news list and news detail, which it finds by name.
// One animation runs at a time; what is asked for meanwhile is dropped.
class HomeOverlays : public Component {
public:
    // One of SideMenu, NewsList, NewsDetail and CloseNewsDetail.
    void request(int screen);
    void closeFirstOpen();

    // These change when the overlay's animation has ended.
    bool ShowSettingsMenu_Flag() const { return m_sideMenu.isOpen; }
    bool ShowNewsMenu_Flag() const { return m_newsList.isOpen; }
    bool ShowNewsDetail_Flag() const { return m_newsDetail.isOpen; }
    bool InnerProcess() const { return m_animation.isRunning(); }

protected:
    void awake() override;

private:
    struct Overlay {
        QPointer<QQuickItem> canvas;
        QString clipPrefix;
        bool isOpen = false;
    };

    void toggleSideMenu();
    void toggleNewsList();
    void openNewsDetail();
    void closeNewsDetail();
    void openMenu(const Overlay &menu);
    void closeMenu(const Overlay &menu);
    void play(const Overlay &overlay, bool show);
    void settle();
    void set3DSpaceCollision(bool on);

    Overlay m_sideMenu, m_newsList, m_newsDetail;
    QPointer<QObject> m_sideMenuContent, m_dimming, m_spaceInput;
    bool m_isDimmed = false;
    TaskHandle m_animation;
};
