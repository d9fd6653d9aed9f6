#include "app/phone_window.h"

#include "engine/scene/frame_rate.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/support/resources.h"

#include <QIcon>

PhoneWindow::PhoneWindow()
{
    setTitle("Mivo");
    setIcon(QIcon(Resources::find("mivo_face", Resources::pictureEndings)));
    resize((Stage::designSize / 2).toSize());
    setMinimumSize((Stage::designSize / 3).toSize());
    m_beat.setTimerType(Qt::PreciseTimer);
}

void PhoneWindow::play(World &world)
{
    connect(
        this, &QQuickWindow::frameSwapped, this, [this] { m_hasDrawn = true; }, Qt::SingleShotConnection);
    connect(&m_beat, &QTimer::timeout, &world, [this, &world] {
        if (!m_hasDrawn) // The first picture comes before the first scene's work.
            return;
        constexpr double longestFrame = 0.1; // After a stall the app goes on where it was, instead of jumping.
        const double passed = double(m_sinceFrame.nsecsElapsed()) / 1e9;
        m_sinceFrame.start();
        world.step(std::min(passed, longestFrame));
        if (const int interval = 1000 / world.shared<FrameRate>().target; interval != m_beat.interval())
            m_beat.setInterval(interval);
    });
    connect(this, &QWindow::visibilityChanged, &world, [this, &world](Visibility visibility) {
        const bool inBackground = visibility == Hidden || visibility == Minimized;
        world.setInBackground(inBackground);
        m_sinceFrame.start();
        if (inBackground)
            m_beat.stop();
        else
            m_beat.start();
    });

    world.step(0); // Makes the first scene, so that the window never shows empty.
    show();
}
