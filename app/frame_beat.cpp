#include "app/frame_beat.h"

#include "engine/scene/frame_rate.h"
#include "engine/scene/world.h"
#include "security/service/robot_hold.h"

#include <QAccessible>
#include <QWindow>

FrameBeat::FrameBeat(QWindow &window, World &world)
{
    setTimerType(Qt::PreciseTimer);
    callOnTimeout([this, &world] {
        constexpr double longestFrame = 0.1; // After a stall the app goes on where it was, instead of jumping.
        constexpr int backgroundRate = 10, calmRate = 20;
        if (m_isInBackground && !RobotHold::isAny())
            return stop();
        const double passed = double(m_sinceFrame.nsecsElapsed()) / 1e9;
        m_sinceFrame.start();
        world.step(std::min(passed, longestFrame));
        // A screen reader asks one thing at a time, and each has to wait for the frame that is being drawn.
        const int usual = QAccessible::isActive() ? calmRate : world.shared<FrameRate>().target;
        const int rate = m_isInBackground ? backgroundRate : usual;
        if (const int wanted = 1000 / rate; wanted != interval())
            setInterval(wanted);
    });

    const auto follow = [this, &world](QWindow::Visibility visibility) {
        m_isInBackground = visibility == QWindow::Hidden || visibility == QWindow::Minimized;
        world.setInBackground(m_isInBackground);
        m_sinceFrame.start();
        start();
    };
    connect(&window, &QWindow::visibilityChanged, this, follow);
    follow(window.visibility());
}
