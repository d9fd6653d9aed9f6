/*
 * Turns back presses into a signal while the component is switched on.
 */
#include "ui/navigation/back_key_listener.h"

void BackKeyListener::switched(bool on)
{
    m_entry.reset();
    if (on)
        m_entry.emplace(entryId, [this] { emit pressed(); });
}

#include "moc_back_key_listener.cpp"
