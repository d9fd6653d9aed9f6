/*
 * Runs the write-and-poll loop and the robot reads built on it against a simulated cloud, whose
 * robot can obey, report its old value or stay silent. The fixture's turnUp() is the common
 * exchange; the tables vary the robot's temper, the limit and the request that fails. Time is the
 * simulated clock's, so durations can be checked too.
 */
#include "server/polling/robot_reads.h"
#include "server/rest/robot_requests.h"
#include "server/testing/error_popups.h"
#include "server/testing/signed_in_fixture.h"

using namespace Util::APIUtility;
using PutAndPolling::ERROR_PHASE;
using PutAndPolling::PROC_PHASE;
using Setting = get_robots_systemSetting_Data_response;

namespace {

// The volume starts at 20 and turnUp() asks for 80, so the value in the last read tells whether
// the robot followed the wish.
class PutAndPoll : public SignedInTest {
public:
    PutAndPoll() { cloud.robot().data("setting/general/volume/percent").set(20); }

    Task<PutAndPolling::Outcome> turnUp(double limit)
    {
        put_robots_systemSetting_desired_Data wish;
        wish.general.emplace().volume = {{80}};
        return PutAndPolling::Request(limit,
                                      PutAndPolling::writing(quorAPIRequest_PutRobotsSystemSettingDesired(cdid, wish)),
                                      PutAndPolling::reading<Setting>(quorAPIRequest_GetRobotsSystemSetting(cdid)));
    }

    const QString cdid = Cloud::robotId;
};

TEST_F(PutAndPoll, EndsWithWhatTheRobotReportsOrWhenItStaysSilent)
{
    // The columns are the temper, the limit, the phase reached, the volume in the last read and
    // the seconds it takes. The stubborn robot reports 20 again, which is a success because its
    // update time has changed.
    const std::tuple<Temper, double, ERROR_PHASE, int, double> cases[] = {
        {Temper::Silent, 30, ERROR_PHASE::POLLING, 20, 30.7},
        {Temper::Silent, 0, ERROR_PHASE::POLLING, 20, 1.2},
        {Temper::Stubborn, 30, ERROR_PHASE::SUCCESS, 20, 3.3},
        {Temper::Obedient, 30, ERROR_PHASE::SUCCESS, 80, 3.3},
    };
    // Reads come about 1, 2 and 3 seconds after the write, so the third is the first to see a
    // report after 2.5. With the requests' own time that makes about 3.3.
    cloud.switches.robotDelay = 2.5;
    for (const auto &[temper, limit, phase, volume, duration] : cases) {
        SCOPED_TRACE(enumName(temper).toStdString());
        // Longer than the robot's delay, so a report from the case before can't pass for an answer
        // in this one.
        advance(3);
        cloud.switches.robotTemper = temper;
        const double began = clock.now();
        const auto outcome = await(turnUp(limit));
        EXPECT_EQ(outcome.phase, phase);
        EXPECT_EQ(outcome.result<Setting>()->systemSetting.general->volume->percent, volume);
        // Repeated polls overwrite one entry, so there are three however many reads were made.
        EXPECT_EQ(outcome.table.size(), 3);
        // The tolerance is below the pause of one second: a poll too many or too few would show.
        EXPECT_NEAR(clock.now() - began, duration, 0.7);
    }
}

TEST_F(PutAndPoll, StopsAtTheStepThatFails)
{
    // The second column is the number of frames before the failure sets in. With 0 the first GET
    // fails already; after 30 the first read and the write are through, so the GET that fails is a
    // poll.
    const std::tuple<const char *, int, ERROR_PHASE, int> cases[] = {
        {"GET", 0, ERROR_PHASE::GET_BEFORE_PUT, 1},
        {"PUT", 0, ERROR_PHASE::PUT, 2},
        {"GET", 30, ERROR_PHASE::GET_AFTER_PUT, 3},
    };
    for (const auto &[method, afterFrames, phase, requests] : cases) {
        cloud.switches.clear();
        cloud.forgetRequests();
        tasks().run([this, method = method, count = afterFrames]() -> Task<> {
            co_await frames(count);
            cloud.switches.fail(method, 500);
        });
        const auto outcome = await(turnUp(30));
        EXPECT_EQ(outcome.phase, phase);
        EXPECT_EQ(outcome.error->status(), 500);
        EXPECT_EQ(cloud.requests().size(), requests);
    }
}

// The record is missing at first, so its time is empty and the first real report differs from it.
// The read before the write has no result, but that is no error, and the write is sent just once.
TEST_F(PutAndPoll, TakesARobotsFirstReportForAnAnswer)
{
    cloud.switches.fail("GET /systemStatus", 404, 2);
    const auto outcome = await(PollingSystemStatus(cdid, 30));
    EXPECT_TRUE(outcome.ok());
    EXPECT_FALSE(outcome.result<get_robots_systemStatus_Data_response>(PROC_PHASE::GET_BEFORE_PUT));
    EXPECT_EQ(cloud.requests("/zr/system/information/outdated").size(), 1);
}

TEST_F(PutAndPoll, TheConnectionCheckTellsTheOwnerWhatWentWrong)
{
    using enum eStringID;
    // The flag in the second column silences only the popup about a silent robot. The last case
    // has it off and still expects a popup, since a failed request is shown regardless. The write
    // here is a POST, so dropping it ends in the phase PUT.
    const std::tuple<Temper, bool, const char *, ERROR_PHASE, QString> cases[] = {
        {Temper::Obedient, true, "nothing", ERROR_PHASE::SUCCESS, ""},
        {Temper::Silent, false, "nothing", ERROR_PHASE::POLLING, ""},
        {Temper::Silent, true, "nothing", ERROR_PHASE::POLLING, textOf(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE)},
        {Temper::Obedient, false, "POST", ERROR_PHASE::PUT, textOf(QUOR_STR_ERR_GENERAL_CONNECT_ERR)},
    };
    for (const auto &[temper, tellsOfSilence, dropped, phase, popups] : cases) {
        cloud.switches.robotTemper = temper;
        cloud.switches.drop(dropped);
        ERROR_PHASE reached{};
        const auto check = [&, tells = tellsOfSilence]() -> Task<> { reached = co_await DeviceShadow(cdid, tells); };
        EXPECT_EQ(errorPopupsOf(*this, check), popups);
        EXPECT_EQ(reached, phase);
    }
}

TEST_F(PutAndPoll, TheRobotsLanguageFallsBackToTheRegions)
{
    cloud.robot().data("setting/general/cognitiveLanguage").set("en-US");
    // The run without a failure must come first, because the loop doesn't clear the switches.
    for (const int failure : {0, 404, 500}) {
        if (failure)
            cloud.switches.fail("systemSetting", failure);
        QString language;
        const auto ask = [&]() -> Task<> { language = co_await StartCheckingRobotLanguage(cdid); };
        // A 404 is kept from the owner and a 500 is shown, but both fall back to the region's
        // language.
        EXPECT_EQ(errorPopupsOf(*this, ask).isEmpty(), failure != 500);
        EXPECT_EQ(language, failure ? "ja-JP" : "en-US");
    }
}

TEST_F(PutAndPoll, TheRobotListHasAStatusForEachOrIsNothing)
{
    EXPECT_EQ(await(GetUserRobotsWithSystemStatusSafety(Cloud::ownerId))->size(), 2);

    const auto listAfter = [&](const QByteArray &text) {
        cloud.switches.clear();
        cloud.switches.answer("POST /friend/", Response(text, "application/json"));
        return await(GetUserRobotsWithSystemStatusSafety(Cloud::ownerId));
    };
    // The robot in this answer has no status, so the one found in the list must have been filled
    // in.
    const QByteArray bare = R"({"data": {"userRobots": {"response": {"result": "SUCCESS"}, "body": [{"cdid": "a"}]}}})";
    EXPECT_TRUE(listAfter(bare)->first().systemStatus);
    EXPECT_FALSE(listAfter(QByteArray(bare).replace("SUCCESS", "FAILURE")));
    // The last brace is cut off to add a field. Even an empty list of errors makes the answer
    // unacceptable.
    EXPECT_FALSE(listAfter(bare.chopped(1) + R"(, "errors": []})"));
}

} // namespace
