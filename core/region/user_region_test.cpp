/*
 * Checks how the stored region and the first-run keys decide whether the owner is asked and which
 * codes go out. The tests write preferences under their literal names and look at the result
 * through UserRegion. A key renamed in the code alone would therefore make them fail.
 */
#include "owner/session/region_change.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/testing/scene_fixture.h"

using namespace UserRegion;

namespace {

using Regions = SceneTest;

TEST_F(Regions, AnOlderInstallationIsInJapanWithoutBeingAsked)
{
    EXPECT_TRUE(NeedsFirstSelect());
    PlayerPref_Manager::SetBool("TermsOfUse_Agree", true);
    EXPECT_FALSE(NeedsFirstSelect());
    EXPECT_EQ(GetCurrRegionForApiParam(), "J1");
    EXPECT_EQ(UserRegionToBCP47(GetCurrRegion()), "ja-JP");
}

TEST_F(Regions, ChangingSignsOutAndBringsTheFirstRunBack)
{
    const QStringList firstRun{"TermsOfUse_Agree", "ProcessingEulaVersion", "AgreeEulaVersion", "DispAppInstrScene",
                               "DispLoginCheck",   "FirstSignInMode",       "FirstSetupPopup",  "FirstHontaiAddPopup"};
    // Any value will do, since the first-run keys are checked for presence alone.
    for (const QString &key : firstRun + QStringList{"SignUpMode", "SIGNIN"})
        PlayerPref_Manager::SetString(key, "set");
    ChangeRegion(US);

    EXPECT_TRUE(std::ranges::none_of(firstRun, PlayerPref_Manager::HasKey));
    // Not one of the first-run keys, so it has to survive the change.
    EXPECT_TRUE(PlayerPref_Manager::HasKey("SignUpMode"));
    EXPECT_EQ(PlayerPref_Manager::GetString("SIGNIN"), "");
    // The terms key is gone by now, so it is the newly stored region that keeps the question away.
    EXPECT_FALSE(NeedsFirstSelect());
    EXPECT_EQ(GetCurrRegionForApiParam(), "U8");
    EXPECT_EQ(UserRegionToBCP47(GetCurrRegion()), "en-US");
}

TEST_F(Regions, AStoredNumberThatIsNoRegionIsReported)
{
    PlayerPref_Manager::SetInt("UserRegion", 7);
    // The fallbacks differ: 7 gives the US code here but the Japanese language below.
    EXPECT_EQ(GetCurrRegionForApiParam(), "U8");
    EXPECT_TRUE(hasLogged("invalid type: 7"));
    EXPECT_EQ(UserRegionToBCP47(GetCurrRegion()), "ja-JP");
    EXPECT_TRUE(hasLogged("unknown type: 7"));
}

} // namespace
