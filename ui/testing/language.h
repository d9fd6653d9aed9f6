#pragma once

#include "core/texts/text_manager.h"

// The app's language in a test. A fresh app speaks Japanese.

inline void speakEnglish()
{
    quor00_TextManager::setSystemLanguage(quor00_TextManager::eLanguage::English);
}

inline void speakJapanese()
{
    quor00_TextManager::setSystemLanguage(quor00_TextManager::eLanguage::Japanese);
}
