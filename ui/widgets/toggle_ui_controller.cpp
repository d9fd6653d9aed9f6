/*
 * Takes the slider's `from` as off and its `to` as on. Drags arrive through OnChangedSlider() and
 * taps through the two pointer methods, and both lead to SetSlider(), which refuses further
 * changes for a moment.
 */
#include "ui/widgets/toggle_ui_controller.h"

#include "engine/scene/world.h"
#include "ui/controls/control_values.h"

namespace {

// In sixtieths of a second.
constexpr int CHANGE_VALUE_TIMER = 2;
constexpr int CLICK_TIMER = 10;

double timeIn(int sixtieths)
{
    // Without it, rounding could make a time that is due exactly on a frame seem one frame away.
    constexpr double roundingSlack = 1e-6;
    return world().clock().now() + sixtieths / 60.0 - roundingSlack;
}

bool isBefore(double time)
{
    return world().clock().now() < time;
}

} // namespace

void ToggleUIController::SetSliderOn(bool enabled, bool textOnly, bool noEvent)
{
    if (!textOnly)
        Sliders::setValue(sliderObject, end(enabled), noEvent ? Notify::No : Notify::Yes);
    showsOn = enabled;
}

bool ToggleUIController::IsSliderOn() const
{
    return Sliders::value(sliderObject) == end(true);
}

void ToggleUIController::SwitchSlider()
{
    SetSlider(end(Sliders::value(sliderObject) == end(false)));
}

bool ToggleUIController::SetSlider(double value)
{
    if (isBefore(m_settlesAt))
        return false;
    // Set before the slider moves and the action runs, so a change that they cause in turn is
    // refused.
    m_settlesAt = timeIn(CHANGE_VALUE_TIMER);
    const bool on = value != end(false);
    SetSliderOn(on, false, true);
    if (OnChangeSliderAction)
        OnChangeSliderAction(on);
    return true;
}

void ToggleUIController::OnChangedSlider(double value)
{
    // The refused change is undone: with ends 0 and 1, a refused 0 puts the slider back to 1,
    // without the action.
    if (!SetSlider(value))
        SetSliderOn(value == end(false), false, true);
}

void ToggleUIController::OnPointerDownSlider()
{
    if (isBefore(m_settlesAt))
        return;
    m_tapEndsAt = timeIn(CLICK_TIMER);
    isPointerDownValue = Sliders::value(sliderObject);
}

void ToggleUIController::OnPointerUpSlider()
{
    // A drag that has changed the value must not be flipped back on release.
    if (Sliders::value(sliderObject) == isPointerDownValue && isBefore(m_tapEndsAt))
        SwitchSlider();
}

double ToggleUIController::end(bool on) const
{
    return sliderObject->property(on ? "to" : "from").toDouble();
}

#include "moc_toggle_ui_controller.cpp"
