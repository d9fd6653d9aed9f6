/*
 * Tests robot status, holds, firmware checks and agreements against a fake cloud and phone. Most
 * tests use `cloud.switches` to make a request fail, hang or answer oddly, then move the clock and
 * check the outcome or count the requests that the cloud saw. A task that shows an error popup
 * goes on only once that is closed, so such tests run it alongside and press back meanwhile.
 */
#include "core/state/global_params.h"
#include "owner/robots/agreement_requests.h"
#include "owner/robots/dance_progress.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/robot_hold.h"
#include "owner/robots/status_requests.h"
#include "server/queue/api_popup_manager.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/screen/input_block.h"

using namespace Util::Utility;

class RobotStatus : public SignedInTest {
public:
    RobotStatus()
    {
        loadQml("import Mivo.Ui; AppScene {}");
        app().setCuid(Cloud::ownerId);
        app().InitRobotInfoList();
    }

    // Closes any error popup on the way.
    template <class T> T awaitPastPopups(Task<T> task)
    {
        // The task runs inside another one, so that the loop can press back while it waits at a
        // popup. After 100 rounds of 0.5 seconds without a result, value() throws and the test
        // fails.
        std::optional<T> result;
        tasks().run([&]() -> Task<> { result = co_await task; });
        for (int i = 0; i < 100 && !result; ++i) {
            advance(0.5);
            pressBack();
        }
        return result.value();
    }
};

TEST_F(RobotStatus, ARobotIsOnLineOnlyWhenItsTimeStampMoves)
{
    const struct {
        Temper temper;
        int firstReadFailsWith;
        bool connected;
    } cases[] = {
        {Temper::Obedient, 0, true},
        {Temper::Silent, 0, false},
        {Temper::Silent, 500, false}, // The next read only gives the baseline.
        {Temper::Silent, 404, true},  // A new robot's first status counts as new.
    };
    for (const auto &[temper, failure, connected] : cases) {
        cloud.switches.robotTemper = temper;
        // Only the first read fails, the one that should give the baseline. After a 500 the second
        // read has to supply it, while a 404 sets it to 0, which the silent robot's existing stamp
        // already beats.
        if (failure)
            cloud.switches.fail("GET /systemStatus", failure, 1);
        EXPECT_EQ(awaitPastPopups(CheckRobotConnetingNetworkWithSystemStatus(Cloud::robotId))
                      == ePollingResult::Success,
                  connected)
            << failure;
    }
}

TEST_F(RobotStatus, AnOutageIsToldOfOnce)
{
    fakePhone.state.network = Phone::Network::None;
    std::optional<LatestStatus> latest;
    tasks().run([&]() -> Task<> { latest = co_await GetLatestSystemStatus(Cloud::robotId); });
    advance(1);
    // The task must still be waiting at the popup here.
    EXPECT_FALSE(latest);
    pressBack();
    // Back was pressed just once. A second popup would hold the task up and leave `latest` empty,
    // although ten seconds are ample for the five checks.
    advance(10);
    EXPECT_TRUE(latest);
}

TEST_F(RobotStatus, AServerThatHangsIsNotAskedAgainOnceThatIsTold)
{
    // The hang begins either before the first read or once the watch is under way, as both places
    // have their own way out on a time-out.
    for (const bool hangsAtOnce : {true, false}) {
        cloud.switches.robotTemper = Temper::Silent;
        std::optional<LatestStatus> latest;
        tasks().run([&]() -> Task<> { latest = co_await GetLatestSystemStatus(Cloud::robotId); });
        if (!hangsAtOnce)
            advance(1.5);
        cloud.switches.hold("GET /systemStatus");
        EXPECT_TRUE(runUntil([] { return quorAPIPopupManager::Instance().IsShowErrorPopup(); }));
        advance(0.5);
        pressBack();
        advance(2);
        // This has to be an ASSERT, because the next line reads through `latest`.
        ASSERT_TRUE(latest) << hangsAtOnce;
        EXPECT_EQ(latest->result, ePollingResult::Failed);
        // Lifts the hold, so that the second round can start with a server that answers.
        cloud.switches.clear();
    }
}

TEST_F(RobotStatus, WithNoRobotOnLineTheFirstThatCanStartIsSetUp)
{
    // This robot comes first but has been set up already, so the choice must pass over it.
    app().RegisterRobot({.cdid = "done", .userSetupCompleted = true});
    app().RegisterRobot({.cdid = Cloud::newRobotId});
    app().RegisterRobot({.cdid = Cloud::robotId});
    cloud.switches.robotTemper = Temper::Silent;
    EXPECT_EQ(await(app().GetInitialStateCdid()), false);
    EXPECT_EQ(app().initial_state_cdid, Cloud::newRobotId);

    cloud.switches.robotTemper = Temper::Obedient;
    cloud.switches.fail("GET /mivo-2/systemStatus", 404);
    EXPECT_EQ(await(app().GetInitialStateCdid()), true);
    // Being registered earlier no longer helps the new robot: one that is on line wins.
    EXPECT_EQ(app().initial_state_cdid, Cloud::robotId);
}

TEST_F(RobotStatus, AMapThatCannotBeUnlockedIsTriedEverMoreRarely)
{
    RobotHold map = RobotHold::lockedMap(Cloud::robotId);
    await(map.begun());
    cloud.switches.fail("map_lock", 503);
    // Drops the requests made while locking, so that only the attempts to unlock are counted.
    cloud.forgetRequests();
    map.letGo();
    advance(3600, 1);
    // Fewer than 20 attempts in an hour means more than three minutes between them on average, so
    // the waits must have grown.
    EXPECT_LT(cloud.requests("map_lock").size(), 20);
    cloud.switches.clear();
    // The attempts may become rare but must not stop: once the server recovers, the map has to be
    // unlocked within ten minutes.
    EXPECT_TRUE(runUntil([] { return !RobotHold::isAny(); }, 600));
}

TEST_F(RobotStatus, TheCameraIsOffSoonAfterAnOutage)
{
    RobotHold film = RobotHold::stream(quorAPIRequest_PostRobotsStream(Cloud::robotId), 600);
    await(film.begun());
    cloud.switches.fail("DELETE /stream", 503);
    film.letGo();
    advance(140, 0.25);
    cloud.switches.clear();
    // After 140 seconds of failures the next attempt must still come within 20. A camera left on
    // matters more than a locked map, which may take 600.
    EXPECT_TRUE(runUntil([] { return !RobotHold::isAny(); }, 20));
}

TEST_F(RobotStatus, FirmwareVersionsCompareAsNumbers)
{
    // Compared as text, "1.9" would come after "1.10". The last three aren't taken for versions
    // that can be compared, so even "2" is refused.
    const std::pair<const char *, bool> againstOnePointTen[] = {
        {"1.10", true}, {"1.9", false}, {"10.0", true}, {"1.10.0", true}, {"2", false}, {"2.0b", false}, {"", false}};
    for (const auto &[version, available] : againstOnePointTen)
        EXPECT_EQ(RobotFirmwareVersion::IsPhotoShootEnabledSettingAvailableVersion(version), available) << version;
}

TEST_F(RobotStatus, AnOldFirmwareVersionIsReadAgainBeforeAFeatureIsRefused)
{
    using namespace RobotFirmwareVersion;
    // The stored version is too old for the feature, so the check has to ask the server before it
    // says no.
    app().RegisterRobot({.cdid = Cloud::robotId, .firmwareVersion = "2.00"});
    cloud.switches.fail("GET /systemStatus", 500, 1);
    const auto check = [](eAvailableType type) { return CheckAvailableFirmwareVersion(Cloud::robotId, type, true); };
    // The read fails, but the stored version is still known to be old, so the answer is No and not
    // Unknown.
    EXPECT_EQ(awaitPastPopups(check(eAvailableType::Friend)), Support::No);
    // The input block must be gone even though the read failed.
    EXPECT_FALSE(UIDisabledManager::Enable());

    EXPECT_EQ(await(check(eAvailableType::Friend)), Support::Yes);
    EXPECT_EQ(await(check(eAvailableType::Bite)), Support::Yes);
    // One read failed and one succeeded. The check for Bite made no third, because the version
    // read for Friend was good enough for it.
    EXPECT_EQ(cloud.requests("GET /systemStatus").size(), 2);
}

TEST_F(RobotStatus, AFirmwareVersionThatCouldNotBeReadIsToldAndNotTakenForAnOldOne)
{
    using namespace RobotFirmwareVersion;
    // No version is stored, so there is nothing to fall back on when the read fails.
    app().RegisterRobot({.cdid = Cloud::robotId});
    // Two error codes, a body that isn't JSON, and a good answer with an empty version must all
    // end alike.
    const std::function<void()> failures[] = {
        [&] { cloud.switches.fail("GET /systemStatus", 500); },
        [&] { cloud.switches.fail("GET /systemStatus", 404); },
        [&] { cloud.switches.answer("GET /systemStatus", Response("<html>", "text/html")); },
        [&] { cloud.robot().data("status/firmwareVersion").set(""); },
    };
    for (const auto &fail : failures) {
        cloud.switches.clear();
        fail();
        std::optional<Support> support;
        tasks().run([&]() -> Task<> {
            support = co_await CheckAvailableFirmwareVersion(Cloud::robotId, eAvailableType::Friend, true);
        });
        EXPECT_TRUE(runUntil([] { return quorAPIPopupManager::Instance().IsShowErrorPopup(); }));
        advance(0.5);
        pressBack();
        advance(1);
        // An empty optional would differ as well, so this also proves that the task has ended.
        EXPECT_EQ(support, Support::Unknown);
    }
}

TEST_F(RobotStatus, ANewRobotsDancesAreNotedOnce)
{
    cloud.load({"friends"});
    // The second run builds the robot list afresh and adds the same robot again, which must not
    // send its dances a second time.
    for (int run = 0; run < 2; ++run) {
        app().InitRobotInfoList();
        await(app().AddRobotInfo(Cloud::robotId, "Mochi", "male", "", true, "", "", "7.00"));
    }
    EXPECT_EQ(cloud.requests("robotAbilityContentProgress").size(), 1);
    EXPECT_TRUE(DanceProgress::LoadFriendDanceProgressLatestUpdatedAt(Cloud::robotId));
}

TEST_F(RobotStatus, AnAgreementIsSentAndReadBackAndATimeOutIsToldApart)
{
    EXPECT_EQ(await(RequestPostEulaAgreement("9.0.0")), 200);
    EXPECT_EQ(await(RequestGetEulaAgreement()).version, "9.0.0");

    // A refusal leaves both fields unset, whereas the hang below sets `timedOut`, so a caller can
    // tell the two apart.
    cloud.switches.fail("GET /eula/latest", 404, 1);
    const EulaVersion refused = await(RequestGetLatestEulaVersion());
    EXPECT_FALSE(refused.version || refused.timedOut);
    cloud.switches.hold("GET /eula/latest");
    EXPECT_TRUE(await(RequestGetLatestEulaVersion()).timedOut);
}
