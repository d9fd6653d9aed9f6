/*
 * A press starts the wait, and a release or cancel stops it. Whether the wait ran out is kept in
 * m_IsLongPressInvoked for the click that follows the release.
 */
#include "ui/widgets/long_press_button.h"

namespace {
constexpr double m_LongPressStartSeconds = 1;
}

void LongPressButton::awake()
{
    connect(object(), SIGNAL(pressed()), this, SLOT(startWaiting()));
    connect(object(), SIGNAL(released()), this, SLOT(stopWaiting()));
    connect(object(), SIGNAL(canceled()), this, SLOT(stopWaiting()));
    connect(object(), SIGNAL(clicked()), this, SLOT(buttonClicked()));
}

void LongPressButton::startWaiting()
{
    if (isEnabled() && !m_longPressCoroutine.isRunning())
        m_longPressCoroutine = run(awaitLongPress());
}

Task<> LongPressButton::awaitLongPress()
{
    m_IsLongPressInvoked = false;
    co_await seconds(m_LongPressStartSeconds);
    // The button may have been disabled during the wait.
    if (item()->isEnabled() && object()->property("down").toBool()) {
        m_IsLongPressInvoked = true;
        emit longPress();
    }
}

void LongPressButton::buttonClicked()
{
    // Cleared before the checks, so one long press swallows one click at most.
    const bool wasLong = std::exchange(m_IsLongPressInvoked, false);
    if (isEnabled() && (m_InvokeClickWhenLongPress || !wasLong))
        emit click();
}

#include "moc_long_press_button.cpp"
