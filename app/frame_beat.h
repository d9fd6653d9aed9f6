#pragma once

#include <QElapsedTimer>
#include <QTimer>

class QQuickWindow;
class World;

// Beats the world's frames, and has each drawn once at most. The app is in the background while its window is out of
// sight, or the computer sleeps. There it sleeps too, once no robot is held any more.
class FrameBeat : private QTimer {
public:
    FrameBeat(QQuickWindow &window, World &world);

private:
    bool eventFilter(QObject *window, QEvent *event) override;

    bool m_isInBackground = false;
    bool m_isUndrawn = false;
    QTimer m_undrawnWatch;
    bool m_isResized = false;
    bool m_isDrawn = false;
    bool m_isPictureDue = false;
    bool m_isSceneNew = false;
    QElapsedTimer m_sinceFrame; // It stands still while the computer sleeps.
    double m_frameAt = 0;
    // Gives the system back what a change of screen leaves free.
    QTimer m_tidying;
};
