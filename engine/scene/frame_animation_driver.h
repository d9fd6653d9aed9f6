#pragma once

#include <QAnimationDriver>
#include <QVariantAnimation>

// Puts Qt's own animations (Behavior, Timer, Flickable) on the app's clock.
class FrameAnimationDriver final : public QAnimationDriver {
public:
    FrameAnimationDriver()
    {
        install();
        m_pulse.setStartValue(0.0);
        m_pulse.setEndValue(1.0);
        m_pulse.setLoopCount(-1);
        m_pulse.start();
    }

    ~FrameAnimationDriver() override
    {
        m_pulse.stop();
        uninstall();
    }

    void advanceTo(double appSeconds)
    {
        m_now = qRound64(appSeconds * 1000);
        advanceAnimation();
    }

    qint64 elapsed() const override { return m_now - m_startedAt; }

protected:
    void start() override
    {
        m_startedAt = m_now;
        QAnimationDriver::start();
    }

private:
    qint64 m_now = 0;
    qint64 m_startedAt = 0;
    QVariantAnimation m_pulse; // Keeps the driver running: without it a lone pause falls back to a real timer.
};
