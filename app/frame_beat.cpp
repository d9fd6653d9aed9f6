#include "app/frame_beat.h"

#include "engine/scene/frame_rate.h"
#include "engine/scene/world.h"

#include <QWindow>

FrameBeat::FrameBeat(QWindow &window, World &world)
{
    setTimerType(Qt::PreciseTimer);
    callOnTimeout([this, &world] {
        constexpr double longestFrame = 0.1; // After a stall the app goes on where it was, instead of jumping.
        const double passed = double(m_sinceFrame.nsecsElapsed()) / 1e9;
        m_sinceFrame.start();
        world.step(std::min(passed, longestFrame));
        if (const int wanted = 1000 / world.shared<FrameRate>().target; wanted != interval())
            setInterval(wanted);
    });

    const auto follow = [this, &world](QWindow::Visibility visibility) {
        const bool inBackground = visibility == QWindow::Hidden || visibility == QWindow::Minimized;
        world.setInBackground(inBackground);
        m_sinceFrame.start();
        inBackground ? stop() : start();
    };
    connect(&window, &QWindow::visibilityChanged, this, follow);
    follow(window.visibility());
}
