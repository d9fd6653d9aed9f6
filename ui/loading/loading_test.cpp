/*
 * Tests the loading icon and the loading popup in a running scene. The tests move time on with
 * step() or finishAnimation(), then check what is visible, whether input is blocked and how many
 * taps reached the button below. The last one takes pictures in both languages.
 */
#include "ui/loading/loading_icon.h"
#include "ui/loading/loading_popup.h"
#include "ui/screen/input_block.h"
#include "ui/testing/ui_fixture.h"

namespace {

using namespace Util::Utility;
using enum quorLoadingPopupController::eType;

class LoadingIndicators : public UiTest {
public:
    LoadingIndicators() { loadScreenWithButton(); }
    // GetAntenCanvas() creates the dimming if need be, so this can also be asked before it was
    // ever shown.
    bool isDimmed() { return LoadingIcon_Manager::ofScene()->GetAntenCanvas()->isVisible(); }
};

TEST_F(LoadingIndicators, AChainOfWaitsShowsOneSteadyIcon)
{
    for (int request = 0; request < 3; ++request) {
        {
            const LoadingGuard loading;
            step(5);
        }
        // The guard's end has already started the three-frame wait, and this second request must
        // not restart it. After step(2) one frame is left, in which the next guard cancels the
        // hide; after the last round the single step() below uses it up.
        HideLoadingIcon(false);
        step(2);
        EXPECT_TRUE(IsShowLoadingIcon() && isDimmed() && UIDisabledManager::Enable());
    }
    step();
    EXPECT_FALSE(IsShowLoadingIcon() || isDimmed() || UIDisabledManager::Enable());
}

TEST_F(LoadingIndicators, OnlyTheInputBlockKeepsTouchesAway)
{
    ShowLoadingIcon(true);
    tap("Below");
    // Asking for the ring without a block leaves the earlier block on, so the second tap is lost
    // too. Only ShowLoadingIcon(false) lifts it, and the third tap is the one that counts.
    ShowLoadingIconRingOnly(false);
    tap("Below");
    EXPECT_EQ(tapsBelow(), 0);
    ShowLoadingIcon(false);
    tap("Below");
    EXPECT_EQ(tapsBelow(), 1);
    EXPECT_TRUE(isDimmed());

    HideLoadingIcon(true);
    ShowLoadingIconRingOnly(false);
    EXPECT_TRUE(IsShowLoadingIcon() && !isDimmed());
}

TEST_F(LoadingIndicators, AWaitThatEndsWithItsSceneLeavesTheNextOneAlone)
{
    // The guard lives in a task of the old scene, so loading a new screen ends it in the middle of
    // its wait.
    world().add<Component>(world().newObject("Screen"))->run([]() -> Task<> {
        const LoadingGuard loading;
        co_await seconds(100);
    });
    loadScreen();
    EXPECT_FALSE(UIDisabledManager::Enable());
    ShowLoadingIcon(true);
    // Five frames are more than the delay of three, so a late hide left over from the old guard
    // would show here.
    step(5);
    EXPECT_TRUE(IsShowLoadingIcon() && UIDisabledManager::Enable());
}

TEST_F(LoadingIndicators, WithoutAnIconOnlyTheBlockIsSwitched)
{
    loadQml("Item {}");
    ShowLoadingIcon(true);
    EXPECT_TRUE(UIDisabledManager::Enable() && !IsShowLoadingIcon());
    // No step() follows, as without an icon even a hide that isn't immediate takes effect at once.
    HideLoadingIcon(false);
    EXPECT_FALSE(UIDisabledManager::Enable());
}

TEST_F(LoadingIndicators, ThePopupIsCancelledOnceAndCanBeShownAgain)
{
    auto &popup = LoadingPopupManager::Instance();
    int cancels = 0;
    popup.Setup(Loading, true, true, {}, [&] { ++cancels; });
    popup.Show();
    EXPECT_FALSE(UIDisabledManager::Enable());
    finishAnimation();
    EXPECT_TRUE(isOnScreen(textOf(eStringID::QUOR_STR_GUD_WIFI_CONF_CONNECTION)));
    tapText("Cancel");
    // Comes while the hide animation is still running, which is why the popup is still open below
    // and the callback must have run only once.
    pressBack();
    EXPECT_TRUE(popup.IsCanceled() && popup.IsOpen());
    finishAnimation();
    EXPECT_EQ(cancels, 1);
    EXPECT_FALSE(popup.IsOpen());

    popup.Show();
    finishAnimation();
    pressBack();
    step();
    EXPECT_TRUE(popup.IsCanceled());
    finishAnimation();

    popup.SetProgressValue(0.5);
    // Setup() must put the progress of 0.5 back to 0, and forget the cancelling before it.
    popup.Setup(Progress, true, false);
    popup.Show();
    EXPECT_FALSE(popup.IsCanceled());
    EXPECT_EQ(popup.GetProgressValue(), 0);
    EXPECT_TRUE(item("Progress")->isVisible() && !item("LoadingVfx")->isVisible());
}

TEST_F(LoadingIndicators, LookRightInBothLanguages)
{
    inBothLanguages([this] {
        ShowLoadingIcon(true);
        shotAfresh("loading_icon");
        auto &popup = LoadingPopupManager::Instance();
        for (const auto &[type, hasPanel] : {std::pair(Loading, true), {Progress, true}, {Loading, false}}) {
            popup.Setup(type, true, hasPanel);
            // Has to follow Setup(), which sets the progress to 0.
            popup.SetProgressValue(0.4);
            popup.Show();
            shotAfresh(QString("loading_popup_%1%2").arg(int(type)).arg(hasPanel));
        }
    });
}

} // namespace
