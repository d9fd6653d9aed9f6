/*
 * Checks the TV's switch on the whole home screen: the owner's choice lasts from one visit to the
 * next, and switching on waits for banners and robot. Frames are coarse while a visit loads.
 */
#include "home/testing/home_screen_fixture.h"

namespace {

class TvSwitch : public HomeScreenTest {
public:
    static HomeModeManager &tv() { return part<HomeModeManager>(); }
    void visit()
    {
        comeHome();
        advance(2, coarseFrame);
    }
};

TEST_F(TvSwitch, TheTvStaysAsTheOwnerLeftIt)
{
    visit();
    EXPECT_TRUE(tv().IsTVOn() && !part<BannerController>().isPaused);

    tap("TvButton");
    EXPECT_FALSE(tv().showsTvOnButton);
    advance(0.7);
    EXPECT_FALSE(tv().IsTVOn() || world().find("TV") || part<BannerController>().IsBannerContentsMode());
    look("tv_off");
    visit();
    EXPECT_FALSE(tv().IsTVOn());

    choose("TvButton");
    visit();
    EXPECT_TRUE(tv().IsTVOn());

    drag({200, 220}, {200, 100}, 4);
    advance(0.7);
    // The default is true, so a missing key fails here: the flick must have stored false.
    EXPECT_FALSE(tv().IsTVOn() || Prefs::GetBool("HomeTVOpen", true)) << "flicked away";
    const Transform3D *camera = Transform3D::of(object("Camera_3D_default"));
    // The upward flick belonged to the TV and left the camera alone.
    EXPECT_NEAR(camera->position().x(), 0, 0.001);
    drag({100, 220}, {300, 220}, 4);
    EXPECT_LT(camera->position().x(), -0.1) << "the room turns again";
}

TEST_F(TvSwitch, WithoutBannersThereIsNeitherTvNorButton)
{
    app().isTalkBackRunning = true;
    visit();
    EXPECT_FALSE(tv().IsTVOn() || item("TvButton")->isVisible());
    EXPECT_FALSE(Prefs::GetBool("HomeTVOpen", true));
}

TEST_F(TvSwitch, ItWaitsForTheRobot)
{
    signInOwner();
    comeHome();
    // Held before the scene loads, so switching on has begun but can't finish.
    cloud.switches.hold("GET /brain");
    load("1004_home");
    advance(3, coarseFrame);
    EXPECT_TRUE(tv().IsProcTVOn() && !tv().IsTVOn());
    cloud.switches.release();
    advance(1, coarseFrame);
    EXPECT_TRUE(tv().IsTVOn() && tv().showsTvOnButton);
}

} // namespace
