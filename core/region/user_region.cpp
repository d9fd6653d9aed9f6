/*
 * Reads the owner's region from the preferences and turns it into the codes that the servers and
 * the texts use.
 */
#include "core/region/user_region.h"

#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"

namespace UserRegion {

Region GetCurrRegion()
{
    return PlayerPref_Manager::GetEnum(regionKey, OlderAppVersionRegion);
}

QString RegionToApiParam(Region region)
{
    if (region != JP && region != US)
        Log::error("invalid type: " + enumName(region));
    // Whatever is not JP goes out as U8: a stored 7 is logged and still yields U8.
    return region == JP ? "J1" : "U8";
}

QString GetCurrRegionForApiParam()
{
    return RegionToApiParam(GetCurrRegion());
}

QString UserRegionToBCP47(Region region)
{
    using enum quor00_TextManager::eLanguage;
    // Looks for the language that belongs to the region. For a stored 7 neither fits, and Japanese
    // is the answer.
    for (const auto language : {English, Japanese}) {
        if (quor00_TextManager::LanguageToUserRegion(language) == region)
            return quor00_TextManager::LanguageToBCP47(language);
    }
    Log::error("unknown type: " + enumName(region));
    return quor00_TextManager::LanguageToBCP47(Japanese);
}

bool NeedsFirstSelect()
{
    // An installation with agreed terms but no stored region is not asked and counts as
    // OlderAppVersionRegion.
    return !PlayerPref_Manager::HasKey(regionKey) && !PlayerPref_Manager::GetBool(termsKey, false);
}

} // namespace UserRegion
