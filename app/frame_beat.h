#pragma once

#include <QElapsedTimer>
#include <QTimer>

class QWindow;
class World;

// Beats the world's frames. The app is in the background while its window is minimised or hidden.
class FrameBeat : private QTimer {
public:
    FrameBeat(QWindow &window, World &world);

private:
    QElapsedTimer m_sinceFrame;
};
