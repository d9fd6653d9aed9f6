/*
 * Runs setting changes against a simulated cloud and robot, and checks which report ends the wait,
 * how its time is counted and where a repeated call goes on. The requests that reach the cloud
 * show what was written and how often. The tests of the wait's outcome and of lost answers take
 * both roads; the others keep to the queue's.
 */
#include "server/polling/setting_change.h"

#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/testing/signed_in_fixture.h"

namespace {

using Road = SettingChange::Road;
using enum Util::APIUtility::PutAndPolling::ERROR_PHASE;

class SettingChanges : public SignedInTest {
public:
    static SettingChange volume(Road road, int percent, bool needsWish = true)
    {
        SettingChange::Plan plan{Cloud::robotId, road,
                                 [=](auto &setting) { branch(setting.general).volume = {{percent}}; }};
        // Without this the plan has no isApplied, and the first newer report may end the wait
        // whatever volume it holds. branch() makes what is missing, so a report without a volume
        // is compared too.
        if (needsWish)
            plan.isApplied = [=](auto &setting) { return branch(branch(setting.general).volume).percent == percent; };
        return SettingChange(plan);
    }
};

// Without a wish, SUCCESS says only that the robot has reported: a hesitant or stubborn one ends
// the wait although the new volume isn't shown. With a wish, the hesitant robot is waited for and
// the stubborn one runs into the deadline.
TEST_F(SettingChanges, WaitForTheWishOrForAnyNewerReport)
{
    const struct {
        bool needsWish;
        Temper temper;
        bool hesitates;
        SettingChange::ERROR_PHASE phase;
        bool isShown;
    } cases[] = {
        {true, {}, true, SUCCESS, true},
        {true, Temper::Stubborn, false, POLLING, false},
        {true, Temper::Silent, false, POLLING, false},
        {false, {}, false, SUCCESS, true},
        {false, {}, true, SUCCESS, false},
        {false, Temper::Stubborn, false, SUCCESS, false},
        {false, Temper::Silent, false, POLLING, false},
    };
    // Rises from 1 to 14 over both roads, so no case can pass on the volume that an earlier one
    // has set.
    int percent = 0;
    for (const Road road : {Road::Queue, Road::Processor}) {
        for (const auto &[needsWish, temper, hesitates, phase, isShown] : cases) {
            SCOPED_TRACE(++percent);
            cloud.switches.robotTemper = temper;
            cloud.robot().data("hesitates").set(hesitates);
            SettingChange change = volume(road, percent, needsWish);
            await(change.apply());
            EXPECT_EQ(change.phase(), phase);
            EXPECT_EQ(change.reported().systemSetting.general->volume->percent == percent, isShown);
            advance(3);
        }
    }
}

TEST_F(SettingChanges, CountWhenTheRobotReportsWhileTheAppIsInTheBackground)
{
    cloud.switches.robotDelay = 10;
    SettingChange change = volume(Road::Queue, 30);
    ASSERT_TRUE(await(change.write()));
    // Keeps the first poll open while 60 seconds go by, twice what the wait allows. As that poll
    // began before the deadline, another follows if it brings nothing new, and by then the robot's
    // 10 seconds are long over.
    cloud.switches.hold("GET /systemSetting", 1);
    std::optional<bool> isConfirmed;
    tasks().run([&]() -> Task<> { isConfirmed = co_await change.confirm(); });
    // Lets confirm() get as far as the held request before the clock jumps.
    advance(1);
    clock.skip(60);
    cloud.switches.release();
    ASSERT_TRUE(runUntil([&] { return isConfirmed.has_value(); }));
    EXPECT_EQ(isConfirmed, true);
}

TEST_F(SettingChanges, OutlastALostAnswerAndFailedReads)
{
    cloud.switches.robotDelay = 25; // Longer than an answer is waited for.
    for (const Road road : {Road::Queue, Road::Processor}) {
        // Only the first write's answer is held back, for longer than anyone waits; write() still
        // gives true, because the write may have worked.
        cloud.switches.delay("PUT /desired", 100, 1);
        // Each road asks for a volume of its own, so the second can't be confirmed by what the
        // first has set.
        SettingChange change = volume(road, road == Road::Queue ? 20 : 80);
        ASSERT_TRUE(await(change.write()));
        // A 500 is an answer, not a network error, so two of them don't end the wait on the
        // queue's road either.
        cloud.switches.fail("GET /systemSetting", 500, 2);
        EXPECT_TRUE(await(change.confirm()));
    }
    EXPECT_FALSE(hasLogged("show error_popup"));
}

TEST_F(SettingChanges, WriteNothingWithoutAFreshReadAndGoOnWhereTheyFailed)
{
    SettingChange change = volume(Road::Queue, 80);
    cloud.switches.fail("GET /systemSetting", 404, 1);
    EXPECT_FALSE(await(change.apply()));
    EXPECT_EQ(change.phase(), GET_BEFORE_PUT);
    EXPECT_TRUE(cloud.requests("PUT /desired").isEmpty());

    // Changed at the robot between the two attempts: the name turns up in the write only if the
    // setting was read again.
    cloud.robot().data("setting/general/name").set("Kuro");
    ASSERT_TRUE(await(change.write()));
    EXPECT_EQ(cloud.requests("PUT /desired").last().json["general"]["name"], "Kuro");
    cloud.switches.fail("GET /systemSetting", 500, 2);
    EXPECT_TRUE(await(change.apply()));
    // Still one write: the last apply() found the time of the earlier one and only polled, past
    // two failed reads.
    EXPECT_EQ(cloud.requests("PUT /desired").size(), 1);
}

TEST_F(SettingChanges, LeftToTheRobotAreExpectedAndWrittenAlongUntilItReports)
{
    cloud.switches.robotDelay = 6;
    const auto expectedVolume = [this] {
        const ApiProc proc = await(send(quorAPIRequest_GetRobotsSystemSetting(Cloud::robotId)));
        return SettingChange::expected(*proc->read<SettingChange::Reported>()).general->volume->percent;
    };
    SettingChange earlier = volume(Road::Queue, 20, false);
    ASSERT_TRUE(await(earlier.leaveToRobot()));
    EXPECT_EQ(expectedVolume(), 20);
    SettingChange change({Cloud::robotId, Road::Queue, [](auto &setting) { branch(setting.general).name = "Kuro"; }});
    // Sets the two writes 2 seconds apart, so with a delay of 6 the robot reports the volume at
    // about 6 and the name at about 8. The wait has to pass over the first report.
    advance(2);
    ASSERT_TRUE(await(change.apply()));
    EXPECT_EQ(cloud.requests("PUT /desired").last().json["general"]["volume"]["percent"], 20);
    EXPECT_EQ(change.reported().systemSetting.general->name, "Kuro") << "not only the earlier change";

    // The robot has reported since, so the 20 left to it is out of force; if it still applied, it
    // would hide this 70.
    cloud.robot().data("setting/general/volume/percent").set(70);
    EXPECT_EQ(expectedVolume(), 70);
}

} // namespace
