#pragma once

#include "engine/scene/world.h"

#include <QElapsedTimer>

// A meter of frame time, memory and cache over whatever screen shows. Meanwhile the app runs at 30 frames a second.
class G_DebugSystemManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(GDebugSystemManager)
    QML_UNCREATABLE("It is a service")
    VIEW_STATE(bool, isShown, true)
    VIEW_STATE(QString, labels, {})
    VIEW_STATE(QString, figures, {})
    // 1 is a frame that takes exactly its budget.
    VIEW_STATE(qreal, load, 0)
    // Of the last frame that took longer.
    VIEW_STATE(QString, dropAlert, {})

public:
    static constexpr int meteredFrameRate = 30;

    // Like a Service's, but QML knows no template as a base.
    static G_DebugSystemManager &Instance() { return world().service<G_DebugSystemManager>(); }
    Q_INVOKABLE void ShowHidePerformanceMeter() { isShown = !isShown; }
    Q_INVOKABLE void openDebugScene() { world().loadScene("G_Debug"); }
    // Over the screen that shows, so that they can act on it.
    Q_INVOKABLE void showOrHidePanels() { run(togglePanels()); }
    void noteFrameTime(double milliseconds);

    bool takeFPSScreenShot = false;

protected:
    void awake() override;
    void update() override;

private:
    void PerformanceCheck();
    static Task<> togglePanels();
    Task<> watchCache();
    void saveScreenShot();

    QElapsedTimer m_stopwatch;
    qint64 m_updateFrames = 0;
    qint64 m_cacheBytes = 0;
    int m_frameRate = 0;
};

// Brings the meter into being, and is a menu's switch for it.
class DEBUG_PerformanceMenu_Canvas : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void PerformanceMeter() { G_DebugSystemManager::Instance().ShowHidePerformanceMeter(); }

protected:
    void start() override { G_DebugSystemManager::Instance(); }
};
