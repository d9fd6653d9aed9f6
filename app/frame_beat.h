#pragma once

#include <QElapsedTimer>
#include <QTimer>

class QQuickWindow;
class World;

// Beats the world's frames. The app is in the background while its window is minimised or hidden. There it sleeps, once
// no robot is held any more.
class FrameBeat : private QTimer {
public:
    FrameBeat(QQuickWindow &window, World &world);

private:
    bool m_isInBackground = false;
    QElapsedTimer m_sinceFrame;
};
