/*
 * Checks what signing in sets up once the owner is known: the robots, the selected one, the
 * agreement, the first-time popups and the usage report. The tests call the session code without
 * the sign-in screen, set stored preferences and cloud data first, and often sign in twice to
 * compare the outcomes.
 */
#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "owner/links/deep_link_manager.h"
#include "owner/robots/status_pollers.h"
#include "owner/session/session_helpers.h"
#include "owner/session/testing/session_fixture.h"

using SessionSetUp = SessionTest;
using RiRode::SignIn;

TEST_F(SessionSetUp, LoadsTheRobotsSelectsTheStoredOneAndWaitsForTheFirstPolls)
{
    cloud.robot(Cloud::newRobotId).data("status/userSetupCompleted").set(true);
    cloud.robot(Cloud::newRobotId).data("hospitalized").set(true);
    Prefs::SetString("RobotCdidSelected", Cloud::newRobotId);
    signInOwner();
    EXPECT_EQ(app().cdid(), Cloud::newRobotId);
    EXPECT_EQ(app().userSetting.dateOfBirth, "1990/04/12");
    EXPECT_TRUE(Prefs::GetBool("FirstHontaiAddPopup"));
    EXPECT_TRUE(Prefs::GetBool("FirstSetupPopup"));

    // The poll's answer is held up by 5 seconds. The coroutine must wait for it, or Apply below
    // would have no value to take over.
    cloud.switches.delay("hospitalized", 5);
    EXPECT_TRUE(await(SignIn::SetupRobotInfoCoroutine()));
    EXPECT_EQ(cloud.requests("POST /mivo-2/message").first().json["msg"], "/zr/brain/memory/start");
    PollingHospitalizedManager::Instance().Apply();
    EXPECT_TRUE(app().GetCurrentRobotInfo().hospitalized);
}

TEST_F(SessionSetUp, LeavesTheRobotsToHomeUnlessTheyDecideTheFirstScreen)
{
    // With both popups already dealt with, the robots have no say in the first screen, and signing
    // in leaves them unread. A book from a deep link changes that.
    Prefs::SetBool("FirstHontaiAddPopup", true);
    Prefs::SetBool("FirstSetupPopup", true);
    signInOwner();
    EXPECT_FALSE(app().HasAnyRobot());

    DeepLinkManager::Instance().BookId = "moon";
    signInOwner();
    EXPECT_TRUE(app().HasAnyRobot());
}

TEST_F(SessionSetUp, OnlyAListThatWasReadSendsTheOwnerToAddARobot)
{
    // A failed read and an empty list both leave the app without robots, but only the empty list
    // may bring up the guidance to add one.
    cloud.switches.fail("userRobots", 500);
    signInOwner();
    EXPECT_FALSE(await(SignIn::SetupRobotInfoCoroutine()));
    EXPECT_FALSE(Util::Utility::IsNeedFirstHontaiAddGuidance());

    cloud.switches.clear();
    cloud.data("robots").set(standin::Object());
    EXPECT_TRUE(await(SignIn::SetupRobotInfoCoroutine()));
    EXPECT_TRUE(Util::Utility::IsNeedFirstHontaiAddGuidance());
    EXPECT_TRUE(cloud.requests("POST /message").isEmpty());
}

TEST_F(SessionSetUp, SendsAnAcceptedAgreementUntilTheServerHasIt)
{
    Prefs::SetString("ProcessingEulaVersion", "2.0.0");
    // Only the first attempt fails, so the version stays pending after one sign-in and moves to
    // the agreed key after the next.
    cloud.switches.fail("POST /eulaAgreement", 500, 1);
    signInOwner();
    EXPECT_EQ(Prefs::GetString("ProcessingEulaVersion"), "2.0.0");
    EXPECT_FALSE(Prefs::HasKey("AgreeEulaVersion"));

    signInOwner();
    EXPECT_EQ(Prefs::GetString("ProcessingEulaVersion"), "");
    EXPECT_EQ(Prefs::GetString("AgreeEulaVersion"), "2.0.0");
}

TEST_F(SessionSetUp, ReportsThePushStateOnce)
{
    ActionLogController::Instance().Init();
    signInOwner();
    signInOwner();
    // Two sign-ins with an unchanged state must give one event.
    EXPECT_EQ(usageEvents().filter("1001103/903/").size(), 1);
}
