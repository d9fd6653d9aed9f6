#pragma once

#include "engine/scene/component.h"

// The router's hand on the home screen's side menu, news list and news detail, which it finds by name.
// One change runs at a time; what is asked for meanwhile is dropped.
class HomeOverlays : public Component {
public:
    // One of SideMenu, NewsList, NewsDetail and CloseNewsDetail.
    void request(int screen);
    void closeFirstOpen();

    // These change when the animation has ended.
    bool ShowSettingsMenu_Flag() const;
    bool ShowNewsMenu_Flag() const;
    bool ShowNewsDetail_Flag() const;
    bool InnerProcess() const { return m_change.isRunning(); }

protected:
    void awake() override;

private:
    struct Overlay {
        QPointer<QQuickItem> canvas;
        QString clipPrefix;
        int backTo; // The screen that its back entry asks for.
    };

    void add(int screen, QObject *canvas, const QString &clipPrefix, int backTo);
    // Has exactly these open, as far as the scene has them.
    void open(QSet<int> screens);
    Task<> change(QSet<int> leaving, QSet<int> coming);
    // Gives the length of the animation.
    double slide(int screen, bool in);
    void letRoomTakeTaps(bool on);

    QHash<int, Overlay> m_overlays; // By their screens' ids.
    QSet<int> m_open;
    QPointer<QObject> m_dimming, m_spaceInput;
    TaskHandle m_change;
};
