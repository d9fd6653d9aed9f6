#include "owner/robots/polling_api_proc.h"
#include "owner/robots/status_pollers.h"
#include "server/rest/robot_requests.h"
#include "server/testing/signed_in_fixture.h"

class Pollers : public SignedInTest {
public:
    Pollers()
    {
        app().setCuid(Cloud::ownerId);
        app().InitRobotInfoList();
        for (const char *cdid : {Cloud::robotId, Cloud::newRobotId}) {
            app().RegisterRobot({.cdid = cdid});
            cloud.robot(cdid).data("mode").set("DEVELOPMENT");
        }
    }

    RobotInfo robot(const QString &cdid = Cloud::robotId) const { return *app().FindRobotInfo(cdid); }
};

TEST_F(Pollers, PollEveryHalfHourAndOnReturnAndWaitToBeApplied)
{
    auto &hospital = PollingHospitalizedManager::Instance();
    const auto pollsAfter = [&](double seconds) {
        clock.skip(seconds);
        advance(1);
        return cloud.requests("GET /hospitalizedStatus").size();
    };
    EXPECT_EQ(pollsAfter(0), 1);
    clock.setUtc(clock.utc().addDays(-1)); // The owner corrects the phone's clock.
    EXPECT_EQ(pollsAfter(1790), 1);
    EXPECT_EQ(pollsAfter(10), 2);

    cloud.robot().data("hospitalized").set(true);
    world().setInBackground(true);
    world().setInBackground(false);
    EXPECT_EQ(pollsAfter(0), 3);
    EXPECT_FALSE(robot().hospitalized);

    cloud.switches.fail("GET /hospitalizedStatus", 503);
    EXPECT_EQ(pollsAfter(1800), 4);
    hospital.Apply();
    EXPECT_TRUE(robot().hospitalized) << "a failed poll keeps the pending result";

    app().setCuid("");
    EXPECT_EQ(pollsAfter(1800), 4);
}

TEST_F(Pollers, OneFailingRobotIsLeftOutOfTheModesButSpoilsAPatrolPoll)
{
    cloud.switches.fail("GET /mivo-2/shadow", 500);
    await(PollingDeviceShadowStateManager::Instance().StartPollingAndApplyImmediately());
    EXPECT_TRUE(robot().developmentMode());
    EXPECT_EQ(robot(Cloud::newRobotId).deviceShadowMode, "NORMAL");

    auto &patrol = PollingPatrolManager::Instance();
    cloud.robot().data("patrol/missions").set(QJsonArray{QJsonObject{{"type", "patrol"}, {"state", "ONGOING"}}});
    await(patrol.StartPollingAndApplyImmediately());
    EXPECT_TRUE(robot().patrolling);

    cloud.robot().data("patrol/missions").remove();
    cloud.switches.fail("listCurrentMissions", 500, 1);
    await(patrol.StartPollingAndApplyImmediately());
    EXPECT_TRUE(robot().patrolling);
}

TEST_F(Pollers, AForcedValueAppliesAtOnceAndReplacesARunningPoll)
{
    auto &shadow = PollingDeviceShadowStateManager::Instance();
    cloud.switches.hold("GET /shadow", 2);
    advance(1);
    ASSERT_TRUE(shadow.IsStartNow());

    cloud.robot().data("mode").set("ZURA");
    shadow.SetForce(Cloud::robotId, "ZURA");
    EXPECT_TRUE(robot().primMode());
    advance(1);
    cloud.switches.release();
    advance(1);
    shadow.Apply();
    EXPECT_TRUE(robot().primMode());
    EXPECT_TRUE(robot(Cloud::newRobotId).developmentMode());
}

TEST_F(Pollers, APollThatIsItselfRefusedForAPatrolIsNotRepeated)
{
    cloud.switches.answer("listCurrentMissions",
                          Response({{"errorCode", quorAPIConst::FORBIDDEN_ERROR_CODE_PATROLLING}}, 403));
    PollingPatrolManager::Instance();
    advance(2);
    EXPECT_EQ(cloud.requests("listCurrentMissions").size(), 2); // One for each robot.
    EXPECT_TRUE(robot().patrolling);
}

TEST_F(Pollers, ARepeaterPausesFromOneAnswerToTheNextRequest)
{
    cloud.switches.delay("GET /systemStatus", 2);
    PollingAPIProc repeater(tasks(), 5, [] {
        return quorAPIController::Instance().Request(quorAPIRequest_GetRobotsSystemStatus(Cloud::robotId));
    });
    EXPECT_TRUE(await(repeater.StartCoroutine())->IsSuccess());
    clock.setUtc(clock.utc().addDays(-1)); // The owner corrects the phone's clock.
    advance(13);
    EXPECT_EQ(repeater.ResponseCnt(), 2);
    EXPECT_EQ(cloud.requests("GET /systemStatus").size(), 3);

    repeater.Stop();
    repeater.Start();
    advance(3);
    EXPECT_EQ(repeater.ResponseCnt(), 1);
}
