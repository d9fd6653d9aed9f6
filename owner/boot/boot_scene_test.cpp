/*
 * Runs the first scene of the app against a simulated phone whose permissions, free space, screen
 * reader and mobile services are set before loading. Each test then answers dialogs or popups and
 * checks whether the scene stays, hands over to the boot logo or asks the phone to quit. Quitting
 * is only recorded by the simulated phone, so the scene can still be examined afterwards.
 */
#include "core/analytics/testing/usage_events.h"
#include "owner/links/deep_link_manager.h"
#include "owner/push/push_client.h"
#include "owner/session/testing/session_fixture.h"

using enum eStringID;

class BootScene : public SessionTest {
public:
    // Moves the clock on by five seconds before it looks, so it also serves to let time pass
    // between two steps.
    bool staysForAWhile()
    {
        advance(5);
        return world().sceneName() == "1000_bootup";
    }
    bool handsOver() { return runUntilScene("1001_101_boot_logo"); }

    const QString images = "android.permission.READ_MEDIA_IMAGES", video = "android.permission.READ_MEDIA_VIDEO";
};

TEST_F(BootScene, WaitsForEachPermissionDialogThenHandsOverWithTheLinkItWasOpenedBy)
{
    fakePhone.state.missingPermissions = {images, video};
    fakePhone.state.launch.link = "https://localhost/#/book/moon";
    // Exactly the limit, which must not bring up the low-space note. The note would hold up the
    // change of scene.
    fakePhone.state.freeBytes = 524'288'000;
    load("1000_bootup");
    for (int dialog = 0; dialog < 2; ++dialog) {
        EXPECT_TRUE(staysForAWhile());
        fakePhone.answerPermission(true);
    }
    ASSERT_TRUE(handsOver());
    // Both permissions were asked for once, in the order of the list.
    EXPECT_EQ(fakePhone.asked.permissions, QStringList({images, video}));
    EXPECT_EQ(DeepLinkManager::Instance().BookId, "moon");
    EXPECT_TRUE(usageEvents().join("").contains("Test phone"));
    EXPECT_FALSE(app().isTalkBackRunning);
}

TEST_F(BootScene, ARefusedPermissionEndsTheAppAfterSayingWhy)
{
    fakePhone.state.missingPermissions = {images, video};
    load("1000_bootup");
    advance(1);
    fakePhone.answerPermission(false);
    advance(1);
    shot("boot_permission");
    // The dialog is refused, but the app must not quit before the explanation has been confirmed.
    EXPECT_FALSE(fakePhone.asked.quit);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_LOGIN_AND_PERMISSION_STORAGE));
    EXPECT_TRUE(staysForAWhile());
    EXPECT_TRUE(fakePhone.asked.quit);
    // The refusal of the first permission leaves the second one unasked.
    EXPECT_EQ(fakePhone.asked.permissions, QStringList{images});
}

TEST_F(BootScene, WithTheScreenReaderARefusalEndsItAtOnce)
{
    fakePhone.state.screenReader = fakePhone.state.touchExploration = true;
    fakePhone.state.missingPermissions = {video};
    load("1000_bootup");
    advance(1);
    fakePhone.answerPermission(false);
    // No popup is confirmed here: the refusal alone must lead to the quit.
    step(2);
    EXPECT_TRUE(fakePhone.asked.quit);
}

TEST_F(BootScene, TellsOfTheScreenReaderAndOfLowSpaceAndGoesOn)
{
    fakePhone.state.screenReader = fakePhone.state.touchExploration = true;
    // One byte below the limit, so the low-space note follows the one on the screen reader.
    fakePhone.state.freeBytes = 524'287'999;
    load("1000_bootup");
    EXPECT_TRUE(staysForAWhile());
    shot("boot_screen_reader");
    ASSERT_TRUE(confirm(QUOR_STR_TKB_TITLE_ANDROID_EXP));
    EXPECT_TRUE(staysForAWhile());
    shot("boot_low_space");
    ASSERT_TRUE(confirm(QUOR_STR_ERR_LOGIN_LOW_FREESPACE));
    EXPECT_TRUE(handsOver());
    EXPECT_TRUE(app().isTalkBackRunning);
}

TEST_F(BootScene, OffersTheUpdateOfTheMobileServicesUntilTheyAreThere)
{
    int status = 2, dialogs = 0;
    std::function<void()> dismiss;
    // The first function reports the status. The second stands in for the update dialog: it counts
    // the offers and keeps the cancel callback for the test to call.
    shared<PushServices>() = {[&] { return status; },
                              [&](int, std::function<void()> onCancel) {
                                  ++dialogs;
                                  dismiss = onCancel;
                              }};
    load("1000_bootup");
    // Coming back to the foreground checks the services again, on top of what the start does. The
    // number of offers is therefore read afterwards and not assumed.
    world().setInBackground(true);
    world().setInBackground(false);
    EXPECT_TRUE(staysForAWhile());
    const int before = dialogs;
    ASSERT_GT(before, 0);
    dismiss();
    EXPECT_TRUE(staysForAWhile());
    // The scene polls many times in these five seconds, but one cancellation may bring only one
    // new offer.
    EXPECT_EQ(dialogs, before + 1);
    status = PushServices::available;
    EXPECT_TRUE(handsOver());
}
