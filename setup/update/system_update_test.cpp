/*
 * Takes the simulated robot through whole updates and through the ways they can go wrong: no
 * start, a failed installation, an outage, an app in the background. Each test sets the cloud's
 * data and faults first, then acts through the captions on the screen. An expected absence is
 * checked by EXPECT_FALSE on sees, which watches for the full limit. The last test covers the
 * device information page.
 */
#include "setup/testing/setup_fixture.h"
#include "setup/update/device_info_screen.h"

namespace {

class SystemUpdate : public SetupTest {
public:
    // Ends with the tap on the button that asks for the update; the page that follows depends on
    // the robot's network and on the terms.
    void reachApproval()
    {
        open(Screens::SystemUpdate);
        choose(QUOR_STR_BTN_SYSUPD_CHECK);
        choose(QUOR_STR_BTN_SYSUPD_DO_UPDATE);
    }
};

TEST_F(SystemUpdate, RunsInTwoStagesAfterNewTerms)
{
    // The quotation marks in the version show whether it is escaped properly on its way into the
    // request body.
    cloud.data("eula/version").set("2.0 \"b\"");
    // Two versions in a row make two stages: after 7.10 is installed, 7.20 is offered.
    cloud.robot().data().merge({{"firmwareOnOffer", "7.10"}, {"firmwareAfterThat", "7.20"}});
    reachApproval();
    look("update_terms");
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM);
    ASSERT_TRUE(sees(QUOR_STR_GUD_SYSUPD_INTRO_05));
    look("update_download");
    EXPECT_EQ(cloud.data("owner/eulaAgreement/version").text(), "2.0 \"b\"");
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_GUD_SYSUPD_UPDATE));
    look("update_stage");
    // One message comes from the approval and one from the first round of following the download.
    // The next reminder would be due 30 seconds later.
    EXPECT_EQ(messages("download").size(), 2);

    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_GUD_SYSUPD_INTRO_05));
    // The owner leaves and comes back.
    choose(QUOR_STR_BTN_GENERAL_BACK);
    choose(QUOR_STR_BTN_SYSUPD_CHECK);
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_INF_SYSUPD_NEW_VER));
    EXPECT_EQ(app().GetCurrentRobotInfo().firmwareVersion, "7.20");
    // Outlasts the five seconds for which the finish popup is shown.
    advance(6, coarseFrame);
    choose(QUOR_STR_BTN_GENERAL_OK);
    choose(QUOR_STR_BTN_HEADER_MENU_CLOSE);
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
}

TEST_F(SystemUpdate, ThatNeverStartsLeavesTheApprovalPage)
{
    speakJapanese();
    // With a download to approve and no Wi-Fi, the page about the network comes before the terms.
    cloud.robot().data("status/activeNetwork").set("LTE");
    open(Screens::SystemUpdate);
    holdStill();
    look("update_settings");
    choose(QUOR_STR_BTN_SYSUPD_CHECK);
    holdStill();
    look("update_wifi");
    choose(QUOR_STR_BTN_SYSUPD_DO_UPDATE_LTE);
    // Set after the offer has been found, so that it is the approval that goes without effect.
    cloud.switches.robotTemper = Temper::Stubborn;
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    // The view reads the status 22 times, a second apart, before it gives up, so 30 seconds are
    // enough.
    ASSERT_TRUE(sees(QUOR_STR_ERR_SYSUPD_FAIL_UPDATE, 30));
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(canChoose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY));
}

TEST_F(SystemUpdate, AnAcceptedOfferKeepsItsWords)
{
    reachApproval();
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_GUD_SYSUPD_INTRO_01));
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    // While the robot works, the page mustn't fall back to the text for an offer that isn't
    // downloaded yet.
    EXPECT_FALSE(sees(QUOR_STR_INF_SYSUPD_OLD_VER, 5));
}

TEST_F(SystemUpdate, ThatRanWhileTheAppWasInTheBackgroundHasNotFailed)
{
    reachApproval();
    // The first round approves the download and the second the installation, each with its own
    // closing text.
    for (const eStringID end : {QUOR_STR_GUD_SYSUPD_INTRO_01, QUOR_STR_INF_SYSUPD_NEW_VER}) {
        choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
        // A single frame: the app goes to the background when the approval has hardly been given.
        advance(0.1, coarseFrame);
        world().setInBackground(true);
        // The hour passes unseen, so on its return the app finds the result without having read
        // any state of work.
        clock.skip(3600);
        world().setInBackground(false);
        EXPECT_TRUE(sees(end));
        // Longer than the wait for a start, whose timeout would otherwise show up here.
        EXPECT_FALSE(sees(QUOR_STR_ERR_SYSUPD_FAIL_UPDATE, 30));
    }
    EXPECT_EQ(app().GetCurrentRobotInfo().firmwareVersion, "7.10");
}

TEST_F(SystemUpdate, TellsOfAFailedInstallationAndOnceOfAnOutage)
{
    const auto robotWaits = [&] {
        cloud.robot().data("status").merge({{"updateProgress", "WaitingApprovalForExec"}, {"updatedAt", 1e12}});
    };
    robotWaits();
    open(Screens::SystemUpdate);
    choose(QUOR_STR_BTN_SYSUPD_CHECK);
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_INF_SYSUPD_RUN));
    // The robot was at work and now waits for the same approval again, which the view takes as a
    // failed installation.
    robotWaits();
    ASSERT_TRUE(sees(QUOR_STR_ERR_SYSUPD_FAIL_UPDATE, 8));
    choose(QUOR_STR_BTN_GENERAL_OK);

    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_INF_SYSUPD_RUN));
    fakePhone.state.network = Phone::Network::None;
    choose(QUOR_STR_BTN_GENERAL_OK);
    advance(5, coarseFrame);
    // The status is asked for again every second, yet the outage mustn't bring up a second popup.
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_GENERAL_OK));
}

TEST_F(SystemUpdate, AVersionThatCantBeReadIsTheOneFromBefore)
{
    signInOwner();
    // The version known before, which has to stay on the screen when the status can't be read.
    app().SetRobotFirmwareVersion(app().cdid(), "6.90");
    cloud.switches.fail("GET /systemStatus", 500);
    open(Screens::SystemUpdate);
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(waitFor([&] { return isOnScreen("6.90"); }, 10));
}

TEST_F(SystemUpdate, ACheckThatReachesNoRobotEndsWithItsError)
{
    open(Screens::SystemUpdate);
    holdStill();
    cloud.switches.fail("POST /message", 500);
    choose(QUOR_STR_BTN_SYSUPD_CHECK);
    choose(QUOR_STR_BTN_GENERAL_OK);
    advance(2);
    // The page that says a check is running has to close with the error.
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_SYSUPD_NOW_UPDATE_CHECK)));
    EXPECT_TRUE(canChoose(QUOR_STR_BTN_SYSUPD_CHECK));
}

TEST_F(SystemUpdate, ARobotThatWentBackToItsOldSystemHasNotBeenUpdated)
{
    // The offer equals the installed version, so the robot goes through all the states and ends
    // where it began.
    cloud.robot().data("firmwareOnOffer").set("7.00");
    reachApproval();
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_GUD_SYSUPD_INTRO_05));
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
    ASSERT_TRUE(sees(QUOR_STR_ERR_SYSUPD_FAIL_UPDATE));
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_INF_SYSUPD_NEW_VER)));
    choose(QUOR_STR_BTN_GENERAL_OK);
    // The update's pages have closed and the settings can be used again.
    EXPECT_TRUE(waitFor([&] { return canChoose(QUOR_STR_BTN_SYSUPD_CHECK); }, 5));
}

TEST_F(SystemUpdate, ThatIsWatchedOnlyNearItsEndHasNotFailed)
{
    const auto robotReports = [&](const QString &progress, const QString &version) {
        cloud.robot().data("status").merge({{"updateProgress", progress}, {"firmwareVersion", version}});
    };
    cloud.switches.robotTemper = Temper::Silent;
    // First the installation is already running when the app joins, so the version it sees at the
    // start is the new one. Then the approval is given here and the change from 7.00 to 7.10 can
    // be seen.
    for (const bool isApprovedHere : {false, true}) {
        robotReports(isApprovedHere ? "WaitingApprovalForExec" : "Executing", isApprovedHere ? "7.00" : "7.10");
        open(Screens::SystemUpdate);
        choose(QUOR_STR_BTN_SYSUPD_CHECK);
        if (isApprovedHere)
            choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY);
        robotReports("Executing", "7.10"); // Its new system reports before the work is over.
        ASSERT_TRUE(sees(QUOR_STR_INF_SYSUPD_RUN));
        // Gives the view time to read the new version together with Executing before the state
        // becomes Latest.
        advance(2, coarseFrame);
        robotReports("Latest", "7.10");
        EXPECT_TRUE(sees(QUOR_STR_INF_SYSUPD_NEW_VER, 10)) << isApprovedHere;
    }
}

TEST_F(SystemUpdate, PostsNothingWhenTheTermsCantBeRead)
{
    signInOwner();
    cloud.switches.fail("GET /eula", 500);
    reachApproval();
    choose(QUOR_STR_BTN_SYSUPD_AGREE_TERM);
    choose(QUOR_STR_BTN_GENERAL_OK);
    holdStill();
    // Without a version there is nothing to agree to, so neither the agreement nor the download
    // may be sent.
    EXPECT_TRUE(cloud.requests("POST /eulaAgreement").isEmpty() && messages("download").isEmpty());
    EXPECT_TRUE(canChoose(QUOR_STR_BTN_SYSUPD_AGREE_TERM));
}

TEST_F(SystemUpdate, SettingShowsWhatTheRobotHoldsAndKeepsAVersionThatCantBeRead)
{
    signInOwner();
    cloud.switches.fail("GET /systemStatus", 404);
    open(Screens::SystemUpdate);
    choose(QUOR_STR_BTN_SYSUPD_AUTO);
    // An empty version from the failed read mustn't replace the stored one.
    EXPECT_EQ(app().GetCurrentRobotInfo().firmwareVersion, "7.00");
    cloud.switches.robotTemper = Temper::Stubborn;
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    choose(QUOR_STR_BTN_GENERAL_OK);
    holdStill();
    // The robot hasn't taken the choice over, so the selection falls back to its value and nothing
    // is left to save.
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_GENERAL_SETUP));

    cloud.switches.robotTemper = Temper::Obedient;
    cloud.switches.fail("PUT /desired", 500, 1);
    choose(QUOR_STR_BTN_SYSUPD_AUTO);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    choose(QUOR_STR_BTN_GENERAL_OK);
    advance(2);
    // A second popup about the same failed write would block the input here.
    EXPECT_FALSE(UIDisabledManager::Instance().swallowsInput()) << "she knows of the failure already";

    // Changed elsewhere while the screen is open; the write of the firmware setting mustn't undo
    // it.
    cloud.robot().data("setting/general/name").set("Kuro");
    choose(QUOR_STR_BTN_SYSUPD_AUTO);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    holdStill();
    EXPECT_TRUE(cloud.robot().data("setting/firmware/autoUpdateEnabled").flag());
    EXPECT_EQ(cloud.robot().data("setting/general/name").text(), "Kuro");
}

TEST_F(SystemUpdate, DeviceInformationIsShownOnceItHasCome)
{
    cloud.switches.fail("GET /systemStatus", 500);
    open(Screens::EquipmentInfo);
    choose(QUOR_STR_BTN_GENERAL_OK);
    cloud.switches.clear();
    // An answer without a systemStatus, given once. It counts as a failure too, which is why retry
    // is needed twice.
    cloud.switches.answer("GET /systemStatus", standin::Object{{"cdid", app().cdid()}, {"updatedAt", 5}}, 1);
    choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
    choose(QUOR_STR_BTN_WIFI_CONF_RETRY);
    EXPECT_TRUE(sees("11.5GB") && sees("192.168.1.23"));
    look("device_info");
    using Info = quor_30_31_hontai_setting_equipmentinfo_systemupdate_SM;
    // 1536 / 1024 is 1.5; zero has no unit.
    EXPECT_EQ(Info::freeMemoryText(0) + ' ' + Info::freeMemoryText(1536), "0 1.5KB");
}

} // namespace
