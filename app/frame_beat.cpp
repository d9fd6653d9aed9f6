#include "app/frame_beat.h"

#include "engine/scene/frame_rate.h"
#include "engine/scene/world.h"
#include "owner/robots/robot_hold.h"

#include <QAccessible>
#include <QQuickWindow>

#include <malloc.h>

FrameBeat::FrameBeat(QQuickWindow &window, World &world)
{
    setTimerType(Qt::PreciseTimer);
    callOnTimeout([this, &window, &world] {
        constexpr double longestFrame = 0.1; // After a stall the app goes on where it was, instead of jumping.
        constexpr double longestStall = 60;
        constexpr int backgroundRate = 10;
        if (m_isInBackground && !RobotHold::isAny())
            return stop();
        const double before = std::exchange(m_frameAt, world.clock().real());
        if (!m_isInBackground && m_frameAt - before > longestStall) { // The computer has slept.
            world.setInBackground(true);
            world.setInBackground(false);
        }
        const double passed = double(m_sinceFrame.nsecsElapsed()) / 1e9;
        m_sinceFrame.start();
        world.step(std::min(passed, longestFrame));
        m_isDrawn = std::exchange(m_isSceneNew, false); // What it begins with is set in its first frame, the next one.
        if (std::exchange(m_isResized, false)) // Without a graphics card, the first picture still has the old size.
            window.update();
        if (std::exchange(m_isPictureDue, false))
            window.requestUpdate();
        auto &[target, isHardToDraw] = world.shared<FrameRate>();
        const int rate = std::exchange(isHardToDraw, false) ? FrameRate::withoutGraphicsCard : target;
        if (const int wanted = 1000 / (m_isInBackground ? backgroundRate : rate); wanted != interval())
            setInterval(wanted);
    });

    connect(&world, &World::sceneLoaded, this, [this] { m_isSceneNew = true; });

    // A screen reader asks one thing at a time. Where drawing is slow, it would get one answer a frame, and speak when
    // the next key has been pressed. So it has as much time as the drawing.
    connect(&window, &QQuickWindow::frameSwapped, this, [this] {
        constexpr int leastMs = 10, mostMs = 50;
        const int pauseMs = std::clamp(int(m_sinceFrame.elapsed()), leastMs, mostMs);
        if (QAccessible::isActive() && isActive() && remainingTime() < pauseMs)
            start(pauseMs);
    });

    constexpr int settledMs = 5000;
    m_tidying.setSingleShot(true);
    m_tidying.setInterval(settledMs);
    m_tidying.callOnTimeout([] { malloc_trim(0); });
    connect(&world, &World::sceneLoaded, &m_tidying, qOverload<>(&QTimer::start));
    m_tidying.start();

    const auto follow = [this, &window, &world] {
        const QWindow::Visibility visibility = window.visibility();
        m_isInBackground = visibility == QWindow::Hidden || visibility == QWindow::Minimized || m_isUndrawn;
        world.setInBackground(m_isInBackground);
        m_frameAt = world.clock().real();
        m_sinceFrame.start();
        start();
    };
    connect(&window, &QWindow::visibilityChanged, this, follow);
    follow();

    // All that Wayland tells of a minimised window is that it isn't drawn any more.
    m_undrawnWatch.setSingleShot(true);
    m_undrawnWatch.callOnTimeout([this, &window, follow] {
        m_isUndrawn = !window.isExposed();
        follow();
    });
    window.installEventFilter(this);
}

bool FrameBeat::eventFilter(QObject *window, QEvent *event)
{
    m_isResized |= event->type() == QEvent::Resize;
    if (event->type() == QEvent::Expose) {
        constexpr int patienceMs = 3000; // A busy desktop lets a window wait, too.
        const bool isDrawn = static_cast<QWindow *>(window)->isExposed();
        if (isDrawn == m_isUndrawn)
            m_undrawnWatch.start(isDrawn ? 0 : patienceMs);
        else
            m_undrawnWatch.stop();
    }

    // A texture that changes asks for a further picture while the window is drawn, and a film whenever it likes.
    if (event->type() != QEvent::UpdateRequest)
        return false;
    m_isPictureDue = std::exchange(m_isDrawn, true);
    return m_isPictureDue;
}
