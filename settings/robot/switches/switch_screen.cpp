/*
 * Keeps the chosen value apart from the applied one; Apply is enabled while they differ.
 */
#include "settings/robot/switches/switch_screen.h"

void SwitchScreen::choose(bool on)
{
    isOn = on;
    canApply = m_applied != on;
}

void SwitchScreen::showApplied(std::optional<bool> on)
{
    hasFailed = !on;
    isRead = on.has_value();
    if (!on)
        return;
    m_applied = on;
    choose(*on);
}

Task<> SwitchScreen::ApplyCoroutine()
{
    // Copied before the wait, because isOn may change while write() runs.
    const bool on = isOn;
    if (!co_await write(on))
        co_return;
    showApplied(on);
    emit applied();
}

#include "moc_switch_screen.cpp"
