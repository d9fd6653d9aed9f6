#include "server/polling/setting_change.h"

#include "server/testing/signed_in_fixture.h"

namespace {

using Road = SettingChange::Road;
using enum Util::APIUtility::PutAndPolling::ERROR_PHASE;

class SettingChanges : public SignedInTest {
public:
    static SettingChange volume(Road road, int percent)
    {
        SettingChange::Plan plan{Cloud::robotId, road,
                                 [=](auto &setting) { branch(setting.general).volume = {{percent}}; }};
        if (road == Road::Queue)
            plan.isApplied = [=](auto &setting) { return branch(branch(setting.general).volume).percent == percent; };
        return SettingChange(plan);
    }
};

TEST_F(SettingChanges, ConfirmByTheRulesOfTheirRoad)
{
    const std::tuple<Road, Temper, SettingChange::ERROR_PHASE> cases[] = {
        {Road::Queue, {}, SUCCESS},
        {Road::Queue, Temper::Stubborn, POLLING},
        {Road::Queue, Temper::Silent, POLLING},
        {Road::Processor, {}, SUCCESS},
        {Road::Processor, Temper::Stubborn, SUCCESS},
        {Road::Processor, Temper::Silent, POLLING},
    };
    int percent = 0;
    for (const auto &[road, temper, phase] : cases) {
        cloud.switches.robotTemper = temper;
        SettingChange change = volume(road, ++percent);
        await(change.apply());
        EXPECT_EQ(change.phase(), phase) << percent;
    }
}

TEST_F(SettingChanges, CountWhenTheRobotReportsWhileTheAppIsInTheBackground)
{
    cloud.switches.robotDelay = 10;
    SettingChange change = volume(Road::Queue, 30);
    ASSERT_TRUE(await(change.write()));
    cloud.switches.hold("GET /systemSetting", 1);
    std::optional<bool> isConfirmed;
    tasks().run([&]() -> Task<> { isConfirmed = co_await change.confirm(); });
    advance(1);
    clock.skip(60);
    cloud.switches.release();
    ASSERT_TRUE(runUntil([&] { return isConfirmed.has_value(); }));
    EXPECT_EQ(isConfirmed, true);
}

TEST_F(SettingChanges, CountWhenOnlyTheAnswerGotLost)
{
    for (const Road road : {Road::Queue, Road::Processor}) {
        cloud.switches.delay("PUT /desired", 100, 1);
        EXPECT_TRUE(await(volume(road, road == Road::Queue ? 20 : 80).apply()));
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

    cloud.robot().data("setting/general/name").set("Kuro");
    ASSERT_TRUE(await(change.write()));
    EXPECT_EQ(cloud.requests("PUT /desired").last().json["general"]["name"], "Kuro");
    cloud.switches.fail("GET /systemSetting", 500, 2);
    EXPECT_TRUE(await(change.apply()));
    EXPECT_EQ(cloud.requests("PUT /desired").size(), 1);
}

TEST_F(SettingChanges, WaitForTheReportOfAnEarlierOneOnlyOnceThoughTheyAreWrittenAgain)
{
    cloud.switches.robotTemper = Temper::Stubborn;
    cloud.switches.robotDelay = 6;
    SettingChange earlier = volume(Road::Queue, 20);
    ASSERT_TRUE(await(earlier.write()));
    earlier.leaveToRobot();
    advance(3);
    SettingChange change({Cloud::robotId, Road::Queue, [](auto &setting) { branch(setting.general).name = "Kuro"; }});
    cloud.switches.fail("PUT /desired", 404, 1);
    ASSERT_FALSE(await(change.apply()));
    EXPECT_TRUE(await(change.apply()));
}

} // namespace
