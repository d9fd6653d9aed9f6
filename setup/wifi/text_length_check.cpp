/*
 * Keeps the check off until every text has at least m_MinLength characters.
 */
#include "setup/wifi/text_length_check.h"

bool quor_1018_Toggle_Button_Check_Text::IsOn() const
{
    // For an empty list all_of is true, hence the first test.
    return !m_Texts.isEmpty()
           && std::ranges::all_of(m_Texts, [this](const QString &text) { return text.size() >= m_MinLength; });
}

#include "moc_text_length_check.cpp"
