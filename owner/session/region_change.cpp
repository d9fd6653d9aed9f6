/*
 * Clears what is stored for the old region before a new one is set.
 */
#include "owner/session/region_change.h"

#include "core/prefs/player_pref_manager.h"
#include "owner/session/session_helpers.h"

namespace UserRegion {

void ResetRegion()
{
    Util::Utility::SignOut(true);
    for (const char *key : {termsKey, "ProcessingEulaVersion", "AgreeEulaVersion", "DispAppInstrScene",
                            "DispLoginCheck", "FirstSignInMode", "FirstSetupPopup", "FirstHontaiAddPopup",
                            "BannerContentsData", "BannerContentsDataMOVIE", regionKey})
        PlayerPref_Manager::DeleteKey(key);
}

void ChangeRegion(Region value)
{
    // The reset must come first: it deletes regionKey too, and would wipe out the new region.
    ResetRegion();
    PlayerPref_Manager::SetEnum(regionKey, value);
    PlayerPref_Manager::Save();
}

} // namespace UserRegion
