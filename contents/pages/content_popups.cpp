/*
 * Pairs a popup with a back key entry that lives from ShowPopup to hidePopup, so that holding an
 * entry is what counts as being open.
 */
#include "contents/pages/content_popups.h"

void BackClosedPopup::ShowPopup()
{
    m_entry.emplace(backKeyId, std::bind_front(&BackClosedPopup::hidePopup, this, false), popup->item());
    popup->Show();
}

void BackClosedPopup::hidePopup(bool immediately)
{
    if (!m_entry)
        return;
    m_entry.reset();
    if (immediately)
        popup->HideImmediately();
    else
        popup->Hide();
}

#include "moc_content_popups.cpp"
