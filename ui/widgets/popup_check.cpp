/*
 * Loads a check box from the settings at the start and shows one of two objects to match it. A
 * later change only switches the objects; it is stored when ApplyValue() is called.
 */
#include "ui/widgets/popup_check.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/support/log.h"
#include "ui/controls/control_values.h"
#include "ui/widgets/look_switchers.h"

void CheckPopupBoolToggle::ApplyValue()
{
    if (m_PlayerPrefText.isEmpty())
        return;
    PlayerPref_Manager::SetBool(m_PlayerPrefText, Toggles::isOn(object()));
    PlayerPref_Manager::Save();
}

void CheckPopupBoolToggle::start()
{
    // A property that the object doesn't have reads as an invalid QVariant.
    const bool isToggle = object()->property("checked").isValid();
    const std::pair<bool, QString> needs[] = {
        {!m_PlayerPrefText.isEmpty(), "PlayerPrefText is null"},
        {m_OnObject, "OnObject not found"},
        {m_OffObject, "OffObject not found"},
        {isToggle, "Toggle not found"},
    };
    // Each missing part is logged, but only a missing toggle ends the setup.
    for (const auto &[isMet, complaint] : needs) {
        if (!isMet)
            Log::debug("CheckPopupBoolToggle : " + complaint + " in " + object()->objectName());
    }
    if (!isToggle)
        return;

    if (!m_PlayerPrefText.isEmpty())
        Toggles::setOn(object(), PlayerPref_Manager::GetBool(m_PlayerPrefText), Notify::No);
    connect(object(), SIGNAL(checkedChanged()), this, SLOT(showState()));
    // The value was set before the connection was made, so the first look is applied by hand.
    showState();
}

void CheckPopupBoolToggle::showState()
{
    activateOnly({m_OffObject, m_OnObject}, Toggles::isOn(object()));
}

#include "moc_popup_check.cpp"
