#include "core/region/user_region.h"

#include "core/session/session_helpers.h"
#include "core/settings/player_pref_manager.h"
#include "engine/support/log.h"
#include "ui/texts/text_manager.h"

namespace UserRegion {

namespace {
constexpr auto regionKey = "UserRegion";
constexpr auto termsKey = "TermsOfUse_Agree";
} // namespace

Region GetCurrRegion()
{
    return PlayerPref_Manager::GetEnum(regionKey, OlderAppVersionRegion);
}

QString RegionToApiParam(Region region)
{
    if (region != JP && region != US)
        Log::error("invalid type: " + enumName(region));
    return region == JP ? "J1" : "U8";
}

QString GetCurrRegionForApiParam()
{
    return RegionToApiParam(GetCurrRegion());
}

QString UserRegionToBCP47(Region region)
{
    using enum quor00_TextManager::eLanguage;
    for (const auto language : {English, Japanese}) {
        if (quor00_TextManager::LanguageToUserRegion(language) == region)
            return quor00_TextManager::LanguageToBCP47(language);
    }
    Log::error("unknown type: " + enumName(region));
    return quor00_TextManager::LanguageToBCP47(Japanese);
}

bool NeedsFirstSelect()
{
    return !PlayerPref_Manager::HasKey(regionKey) && !PlayerPref_Manager::GetBool(termsKey, false);
}

void ResetRegion()
{
    Util::Utility::SignOut(true);
    for (const char *key : {termsKey, "ProcessingEulaVersion", "AgreeEulaVersion", "DispAppInstrScene",
                            "DispLoginCheck", "FirstSignInMode", "FirstSetupPopup", "FirstHontaiAddPopup", regionKey})
        PlayerPref_Manager::DeleteKey(key);
}

void ChangeRegion(Region value)
{
    ResetRegion();
    PlayerPref_Manager::SetEnum(regionKey, value);
    PlayerPref_Manager::Save();
}

} // namespace UserRegion
