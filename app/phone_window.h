#pragma once

#include <QElapsedTimer>
#include <QQuickWindow>
#include <QTimer>

class World;

// The phone-shaped window, which beats the world's frames. The app is in the background while it's minimised or hidden.
class PhoneWindow : public QQuickWindow {
public:
    PhoneWindow();

    void play(World &world);

private:
    QTimer m_beat;
    QElapsedTimer m_sinceFrame;
    bool m_hasDrawn = false;
};
