/*
 * Walks through a region change twice, first backing out of the question and then confirming it.
 */
#include "owner/session/testing/session_fixture.h"

using RegionScreen = OwnerTest;

TEST_F(RegionScreen, AConfirmedChangeStartsTheAppAfreshInTheOtherRegion)
{
    load("1058_user_region");
    // The selection starts at the current region, so there is nothing to save yet.
    EXPECT_FALSE(item("NextButton")->isEnabled());
    tap("UsButton");
    shot("region");
    tap("NextButton");
    advance(0.4);
    // Backing out must leave both the scene and the sign-in as they were.
    pressBack();
    advance(0.4);
    EXPECT_EQ(world().sceneName(), "1058_user_region");
    EXPECT_TRUE(GlobalParams::IsSignIn());

    tap("NextButton");
    ASSERT_TRUE(confirm(eStringID::QUOR_STR_GUD_REGION_CONF_INTRO_02));
    ASSERT_TRUE(runUntilScene("1001_104_user_agreement"));
    EXPECT_EQ(UserRegion::GetCurrRegion(), UserRegion::US);
    EXPECT_FALSE(GlobalParams::IsSignIn());
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "");
}
