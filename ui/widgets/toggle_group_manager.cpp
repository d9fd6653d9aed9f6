/*
 * Keeps at most one toggle on. Setup() must come first, as it connects the toggles to onChanged(),
 * which switches the others off and reports a new choice. The getters read the toggles themselves;
 * selectedToggle remembers the last choice, to compare with or return to.
 */
#include "ui/widgets/toggle_group_manager.h"

#include "ui/controls/control_values.h"

void ToggleGroupManager::Setup(const QString &value)
{
    QObject *chosen = nullptr;
    for (const ToggleItem *item : std::as_const(_items)) {
        if (!value.isNull() && item->value == value)
            selectedToggle = chosen = item->toggle;
        connect(item->toggle, SIGNAL(toggled()), this, SLOT(onChanged()), Qt::UniqueConnection);
    }
    // Still null if no value matched, which turns every toggle off. SetSelectedItem() leaves the
    // choice alone in that case.
    turnOnOnly(chosen);
}

void ToggleGroupManager::SetSelectedItem(const QString &value)
{
    for (const ToggleItem *item : std::as_const(_items)) {
        if (!value.isNull() && item->value == value) {
            selectedToggle = item->toggle;
            return turnOnOnly(selectedToggle);
        }
    }
}

ToggleItem *ToggleGroupManager::GetSelectedItem() const
{
    const auto on = std::find_if(_items.begin(), _items.end(), [](auto *item) { return Toggles::isOn(item->toggle); });
    return on == _items.end() ? nullptr : *on;
}

QString ToggleGroupManager::GetSelectedItemValue() const
{
    const ToggleItem *item = GetSelectedItem();
    return item ? item->value : QString();
}

QObject *ToggleGroupManager::GetSelectedToggle() const
{
    const ToggleItem *item = GetSelectedItem();
    return item ? item->toggle : nullptr;
}

void ToggleGroupManager::onChanged()
{
    // The old toggle is still on, and GetSelectedToggle() takes the first it finds, so the others
    // go off before it is asked.
    if (Toggles::isOn(sender()))
        turnOnOnly(sender());
    QObject *active = GetSelectedToggle();
    // The chosen toggle was switched off but a choice is required, so it goes back on without a
    // signal.
    if (!active && !_arrowToggleOff)
        turnOnOnly(selectedToggle);
    else if (std::exchange(selectedToggle, active) != active)
        emit valueChanged(GetSelectedItemValue());
}

void ToggleGroupManager::turnOnOnly(const QObject *toggle)
{
    for (const ToggleItem *item : std::as_const(_items))
        Toggles::setOn(item->toggle, item->toggle == toggle, Notify::No);
}

#include "moc_toggle_group_manager.cpp"
