/*
 * Runs the legacy processor and the `APIHelper` facade against a fake cloud, phone and clock, and
 * checks what goes over the wire, how a call ends, which popup appears and which flags and records
 * change. A test starts a call through `begin` or `finish`, disturbs the cloud through
 * `cloud.switches`, and moves time on by hand. The processor is a single instance reached through
 * `GetInstance`, so its flags and records carry over from one call to the next within a test.
 * Loops over several mishaps therefore call `backToNormal` before each one.
 */
#include "core/state/global_params.h"
#include "owner/session/session_helpers.h"
#include "server/legacy/api_helper.h"
#include "server/legacy/quor_processor.h"
#include "server/testing/request_fixture.h"

using enum LegacyResult::Outcome;

namespace {

using P = quorProcessor;

// Adds to the request fixture two ways to run a task: `begin` for calls that overlap or are
// interrupted, and `finish` for one that is simply to be waited for.
class Legacy : public RequestTest {
public:
    Legacy() { loadScreen(); }

    static P &processor() { return P::GetInstance(); }
    // Enough for most operations. Tests that need a body, a token or another robot add it to a
    // copy.
    P::Arg_Parameters ids() const { return {.cuid = cuid, .cdid = cdid, .cmid = "high-five", .cpid = "photo-1"}; }

    // Starts the task; its result appears when it has ended.
    template <class T> std::shared_ptr<std::optional<T>> begin(Task<T> task)
    {
        // Shared between the test and the running task, so it outlives whichever of them lets go
        // first. It stays empty until the task has ended, which is how a test sees that a call is
        // still waiting.
        const auto result = std::make_shared<std::optional<T>>();
        // The lambda is a coroutine and takes the task and the slot as parameters, which are moved
        // into its frame. Captures would live in the lambda object, which is gone at the end of
        // this statement while the coroutine may still be suspended.
        tasks().run([](Task<T> inner, auto slot) -> Task<> { *slot = co_await inner; }(std::move(task), result));
        return result;
    }
    // Closes the popup that the task ends in, if any.
    template <class T> T finish(Task<T> task)
    {
        // A call that ends in a popup gives no result until the popup is closed. Waiting for the
        // result alone would never get there, so the popup counts as a reason to stop waiting as
        // well.
        const auto result = begin(std::move(task));
        EXPECT_TRUE(runUntil([&] { return *result || processor().IsShowErrorPopup(); }));
        if (!*result)
            confirmPopup();
        // `value()` throws when the task still hasn't ended, so a hanging call fails the test
        // instead of giving an empty result.
        return result->value();
    }
    // Undoes what a mishap may have left behind: switches in the cloud, the count of requests, a
    // lost network and the popups of the previous screen. It has to run before the next mishap is
    // set, because it would clear that too.
    void backToNormal()
    {
        cloud.switches.clear();
        cloud.forgetRequests();
        fakePhone.state.network = Phone::Network::Wifi;
        loadScreen();
    }
};

// Sends 34 operations from a table, then `post_applications`, then the three that have no request.
// The remaining two, sign-in and activation, have a test of their own.
TEST_F(Legacy, TheCloudAcceptsAndAnswersEveryOperation)
{
    cloud.load({"contents", "photos", "spare_robot"});
    cloud.data("owner/contents/high-five/cdid").set("");
    // The `$` ends the pattern after `/users`, so that the longer addresses below it, such as the
    // POST to `/users/owner-1/robots`, keep their usual answers.
    cloud.switches.answer("POST /users$", Response(QJsonObject()));
    // The rows run in this order against one cloud, and it isn't the order of the enum: writes
    // such as the PUT of a desired extension or the scan message stand before the reads that
    // follow them up, and the photo is deleted after the others have been read. `body` holds only
    // what is passed in as `body_json`; a body that an operation makes itself is part of
    // `onTheWire`.
    const struct {
        P::eRESTAPI_Method method;
        QString onTheWire, body;
    } operations[] = {
        {P::get_contents,
         "GET /gateway/v2/contents/search?version=latest&idType=cmid&idValue=high-five&extensionTargetCdid=mivo-1 "
         "[token]"},
        {P::get_robots_contentList, "GET /gateway/v2/robots/mivo-1/contentList?filterHidden=false [token]"},
        {P::get_robots_presintalledContents, "GET /gateway/v2/mivo-1/preinstallContents [token]"},
        {P::post_users, "POST /gateway/v2/users [token]", R"({"cuid":"new"})"},
        {P::get_users_contents, "GET /gateway/v2/users/owner-1/contents?forceUpdate=false&targetCdid=mivo-2 [token]"},
        {P::put_users_contents, "PUT /gateway/v2/users/owner-1/contents/high-five [token]", R"({"cdid":"mivo-1"})"},
        {P::get_users_settings, "GET /gateway/v2/users/owner-1/settings [token]"},
        {P::put_users_settings, "PUT /gateway/v2/users/owner-1/settings [token]", R"({"name":"n"})"},
        {P::get_users_robots, "GET /gateway/v2/users/owner-1/robots [token]"},
        {P::post_users_robots, "POST /gateway/v2/users/owner-1/robots [token]", R"({"productKey":"MIVO-0000-0003"})"},
        {P::get_users_robots_associationToken, "GET /gateway/v2/users/owner-1/robots/mivo-1/associationToken"},
        {P::post_users_robots_desired_contents, "POST /gateway/v2/users/owner-1/robots/mivo-1/desiredContents [token]",
         R"({"cmid":"high-five"})"},
        {P::delete_users_robots_desired_contents,
         "DELETE /gateway/v2/users/owner-1/robots/mivo-1/desiredContents [token]", R"({"cmid":"high-five"})"},
        {P::get_robots_systemStatus, "GET /gateway/v2/robots/mivo-1/systemStatus [token]"},
        {P::get_robots_systemSetting, "GET /gateway/v2/robots/mivo-1/systemSetting [token]"},
        {P::put_systemSetting_desired, "PUT /gateway/v2/robots/mivo-1/systemSetting/desired [token]",
         R"({"general":{"name":"n"}})"},
        {P::get_robots_messages, "GET /gateway/v2/robots/mivo-1/messages?cuid=owner-1 [token]"},
        {P::post_user_id_eulaAgreement, "POST /gateway/v2/users/owner-1/eulaAgreement [token]", R"({"version":"1"})"},
        {P::get_user_id_eulaArgeement, "GET /gateway/v2/users/owner-1/eulaAgreement [token]"},
        {P::get_robots_brain, "GET /gateway/v2/robots/mivo-1/brain [token]"},
        {P::get_robots_installableContents,
         "GET /gateway/v2/robots/mivo-1/installableContents?filter=&filterHidden=false [token]"},
        {P::put_contents_id_extentions_id_desired,
         "PUT /gateway/v2/contents/high-five/extensions/mivo-1/desired [token]", R"({"author":"a"})"},
        {P::get_contents_id_extentions_id_desired,
         "GET /gateway/v2/contents/high-five/extensions/mivo-1/desired [token]"},
        {P::get_contents_id_extentions_id, "GET /gateway/v2/contents/high-five/extensions/mivo-1 [token]"},
        {P::get_eula_latest, "GET /gateway/v2/eula/latest [token]"},
        {P::get_photos, "GET /photo/user-v2/robots/mivo-1/photos [token]"},
        {P::get_photos_original,
         "GET /photo/user-v2/robots/mivo-1/photos/photo-1/original?projectionType=equirectangular [token]"},
        {P::get_photos_thumbnail,
         "GET /photo/user-v2/robots/mivo-1/photos/photo-1/thumbnail?format=jpeg&size=1024 [token]"},
        {P::delete_photos, R"(DELETE /photo/user-v2/robots/mivo-1/photos?deleteAll=false [token] ["photo-2"])"},
        {P::post_devices_message,
         R"(POST /devices/v2/devices/mivo-1/message [token] [key] {"attr":"","msg":"/zr/system/wireless/scan"})"},
        {P::get_robots_systemSetting_ssidScanResult,
         "GET /gateway/v2/robots/mivo-1/systemSetting/ssidScanResult [token]"},
        {P::put_init_robot, R"(PUT /initialization/v1/robots/mivo-1/initialize [token] {"mode":""})"},
        {P::get_init_robots_status, "GET /initialization/v1/robots/mivo-1/initialize/status [token]"},
        {P::get_app_version, "GET /app/v1/applications/version"},
    };
    // One set of arguments serves all rows, since each operation takes just the fields that it
    // needs.
    P::Arg_Parameters arguments = ids();
    arguments.targetCdid = Cloud::newRobotId;
    arguments.item = R"(["photo-2"])";
    arguments.devices_message_msg = P::Devices_Message_Type_ScanSSID;
    for (const auto &[method, onTheWire, body] : operations) {
        // Set in every row, also to an empty text, so that no row sends the body of the one
        // before.
        arguments.body_json = body;
        EXPECT_EQ(finish(processor().call(method, arguments)).outcome, Answered) << onTheWire;
        // A row without a body would end in a blank, which `trimmed` removes: "GET
        // /gateway/v2/eula/latest [token]" plus " " plus "" is compared without the last
        // character.
        EXPECT_EQ(lastReceived(), (onTheWire + ' ' + body).trimmed());
        advance(3, 0.5);
    }
    EXPECT_EQ(processor().get_contents_Data_response_raw.cmid, "high-five");
    EXPECT_EQ(processor().get_photos_Data_response_raw.count, 312);
    // Shows that the Base64 text was decoded: the text itself wouldn't load as an image.
    EXPECT_FALSE(QImage::fromData(processor().photo_original).isNull());

    // Kept out of the table because its body comes from the processor's own record and not from
    // the arguments.
    EXPECT_TRUE(finish(processor().call(P::post_applications, {})).isAnswered());
    EXPECT_FALSE(processor().caid.isEmpty());

    cloud.forgetRequests();
    // These have a row with a name and nothing else. They must end in an error without sending
    // anything, which the count of 0 below confirms; the earlier requests have to be forgotten
    // first.
    for (const auto undefined : {P::get_robots_id_fotaAgreements_version, P::delete_robots_id_fotaAgreements_version,
                                 P::delete_federated_token})
        EXPECT_EQ(finish(processor().call(undefined, {})).outcome, Error);
    EXPECT_TRUE(hasLogged("ERROR: API Definition Error."));
    EXPECT_EQ(received(), 0);
}

// The processor has one status record for both calls, so each answer is read from the call's own
// result.
TEST_F(Legacy, TwoReadsAtOnceEachGetTheirOwnAnswer)
{
    // Names the robot, so only the first call is slow. At 0.5 it is still waiting, and after 1.5
    // in all both have ended, the second one first.
    cloud.switches.delay("mivo-1/systemStatus", 1);
    const auto slow = begin(processor().call(P::get_robots_systemStatus, {.cdid = cdid}));
    const auto quick = begin(processor().call(P::get_robots_systemStatus, {.cdid = Cloud::newRobotId}));
    advance(0.5);
    EXPECT_FALSE(*slow);
    advance(1);
    EXPECT_EQ(slow->value().read<get_robots_systemStatus_Data_response>()->cdid, "mivo-1");
    EXPECT_EQ(quick->value().read<get_robots_systemStatus_Data_response>()->cdid, "mivo-2");
}

// Covers the older way of calling, which gives back no result: start, then watch the flag. The
// robot has to be registered beforehand, or there would be nothing to give the name to.
TEST_F(Legacy, ACallerThatPollsSeesTheFlagsAndTheRobotGetsItsName)
{
    app().InitRobotInfoList();
    RobotInfo robot;
    robot.cdid = cdid;
    app().RegisterRobot(robot);

    processor().RESTAPI_start(P::get_robots_systemSetting, ids());
    EXPECT_TRUE(processor().bRESTAPI_start);
    ASSERT_TRUE(runUntil([&] { return processor().get_robots_systemSetting_Data_response_pass_Flag; }));
    // By the time the flag is seen the call no longer counts as running, so a polling caller can
    // start its next one at once.
    EXPECT_FALSE(processor().bRESTAPI_start);
    EXPECT_EQ(processor().responseCode, 200);
    // The answer only puts the name aside through `keepSetting`; it reaches the list of robots
    // with this call.
    app().ApplyRobotInfoNameTmp();
    EXPECT_EQ(app().FindRobotInfo(cdid)->name, cloud.robot().data("setting/general/name").text());
    EXPECT_EQ(world().find<P>("QuorProcessor"), &processor());
}

// Each row is one mishap on the same read. Together they settle which failures are tried again,
// which popup is shown, and which of the caller's two functions runs after it is closed.
TEST_F(Legacy, ACallEndsOnEveryOutcome)
{
    // With `times` at 1 only the first request fails, so a second attempt succeeds; the default of
    // -1 keeps failing.
    const auto failing = [&](int status, int times = -1) {
        // Copies `status` and `times`, because the function runs long after this call has
        // returned.
        return [=, this] { cloud.switches.fail("/brain", status, times); };
    };
    // For example, a single 502 is followed by a second request that succeeds: answered, no popup,
    // two sends. A lasting 502 also gives two sends, but ends in the time-out popup. A 500 isn't
    // tried again, hence one send. `sends` is left out where the network library decides the
    // number.
    const struct {
        std::function<void()> mishap;
        LegacyResult::Outcome outcome;
        QString popup, followUp;
        std::optional<int> sends;
    } cases[] = {
        {failing(404), NotFound, "", "", 1},
        {failing(502, 1), Answered, "", "", 2},
        {failing(502), Error, "eTimeoutServer", "time-out", 2},
        {failing(401, 1), Answered, "", "", 2},
        {failing(401), Error, "eRetry", "retry", 2},
        {failing(500), Error, "eTimeoutServer", "time-out", 1},
        {failing(503), Error, "eMaintenance", "", 1},
        {failing(403), Error, "ePatrolling", "", 1},
        {[&] { cloud.switches.answer("/brain", Response::failure(403, "patrolling", "")); }, Error, "eRetry", "retry",
         1},
        {[&] { cloud.switches.answer("/brain", Response("<html>", "text/html")); }, Error, "eTimeoutServer", "time-out",
         1},
        {[&] { cloud.switches.answer("/brain", Response("{}", "application/json")); }, Error, "eTimeoutServer",
         "time-out", 1},
        {[&] { cloud.switches.drop("/brain"); }, Error, "eResponseZero", "retry", std::nullopt}, // Qt repeats a GET.
        {[&] { cloud.switches.hold("/brain"); }, TimedOut, "eTimeoutServer", "time-out", 1},
        {[&] { fakePhone.state.network = Phone::Network::None; }, NoNetwork, "eNotReachable", "retry", 0},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(&c - cases);
        backToNormal();
        // Comes after the reset, which would clear it, and before the call, which has to meet it.
        c.mishap();
        QString followUp;
        // The functions capture `followUp` by reference. That holds because `finish` doesn't
        // return before the call has ended.
        const LegacyResult result =
            finish(processor().call(P::get_robots_brain, {.cdid = cdid,
                                                          .Retry_Function = [&] { followUp += "retry"; },
                                                          .TimeOut_Function = [&] { followUp += "time-out"; }}));
        EXPECT_EQ(result.outcome, c.outcome);
        EXPECT_EQ(popupsShown(), c.popup);
        EXPECT_EQ(result.popupClosed, !c.popup.isEmpty());
        EXPECT_EQ(followUp, c.followUp);
        if (c.sends)
            EXPECT_EQ(received("/brain"), c.sends);
        // The 404 row raises the flag as well, because the brain operation lists 404 as expected.
        // A poller is left without the flag exactly where a popup has told the user.
        EXPECT_EQ(processor().get_robots_brain_Data_response_pass_Flag, c.popup.isEmpty());
        EXPECT_FALSE(processor().bRESTAPI_start);
    }
    // Collected over all rows: of all these mishaps just one reports a patrol.
    EXPECT_EQ(events, QStringList{"patrolling mivo-1"});
}

// A PUT of the same settings can be repeated without a second effect, a POST that registers a
// robot can't. So the first is answered in spite of a dropped connection, while the second ends in
// an error after one request.
TEST_F(Legacy, WhatDoesNoHarmTwiceIsSentAgainAfterABrokenConnection)
{
    P::Arg_Parameters arguments = ids();
    arguments.body_json = R"({"name":"n"})";
    cloud.switches.drop("/settings", 1);
    EXPECT_EQ(finish(processor().call(P::put_users_settings, arguments)).outcome, Answered);
    backToNormal();
    // Only the first request is slow, so a second one would have been answered in time. The
    // outcome shows that a time-out, unlike a broken connection, isn't followed by another
    // attempt.
    cloud.switches.delay("/settings", 100, 1);
    EXPECT_EQ(finish(processor().call(P::put_users_settings, arguments)).outcome, TimedOut);
    backToNormal();
    cloud.switches.drop("/robots", 1);
    EXPECT_EQ(finish(processor().call(P::post_users_robots, arguments)).outcome, Error);
    EXPECT_EQ(received(), 1);
}

// The clock jumps by 25, more than the 21 that are enough for a time-out elsewhere in these tests,
// while the answer is already on its way. It must still be taken.
TEST_F(Legacy, AnAnswerThatCameInTheBackgroundIsNotLate)
{
    const auto call = begin(processor().call(P::get_robots_brain, ids()));
    clock.skip(25);
    step(2);
    EXPECT_TRUE(call->has_value() && call->value().isAnswered());
}

// Stopping applies to the call that was started last. The earlier one goes on waiting and is
// answered once the cloud lets go.
TEST_F(Legacy, ACallEndsWhenItIsStoppedOrItsRefreshIsReset)
{
    cloud.switches.hold("");
    const auto earlier = begin(processor().call(P::get_robots_brain, ids()));
    const auto last = begin(processor().call(P::get_robots_systemStatus, ids()));
    step();
    processor().Stop_RESTAPI_process();
    step();
    EXPECT_EQ(last->value().outcome, Stopped);
    cloud.switches.release();
    step(2);
    EXPECT_EQ(earlier->value().outcome, Answered);

    // With the id token expired the next call has to wait for a refresh, which is held back here.
    // Resetting the refresh must end the waiting call too, or it would never return.
    cloud.tokens().expire(Tokens::Id);
    cloud.switches.hold("/federated_token");
    const auto parked = begin(processor().call(P::get_robots_brain, ids()));
    advance(1);
    processor().RefreshToken_Reset();
    step(2);
    EXPECT_EQ(parked->value().outcome, Stopped);
}

// Signs out while a sign-in and two reads are under way and lets their answers arrive afterwards.
// None of them may fill a record or bring the tokens back.
TEST_F(Legacy, NothingOfAnOwnerOutlivesTheSignOut)
{
    // Fills the settings record and raises its flag first; otherwise the checks at the end would
    // pass without anything having been cleared.
    EXPECT_TRUE(finish(processor().call(P::get_users_settings, ids())).isAnswered());
    cloud.switches.hold("");
    // A 401 normally leads to a new attempt. After the sign-out it must not start a refresh, so
    // the sign-in stays the only request for a token.
    cloud.switches.fail("/brain", 401);
    const Secret token(cloud.tokens().signInToken());
    const auto calls = {
        begin(processor().call(P::post_federated_token,
                               {.federated_token = token, .federated_grant_type = P::Federated_Grant_type_Signin})),
        begin(processor().call(P::get_robots_brain, ids())),
        begin(processor().call(P::get_robots_systemStatus, ids())),
    };
    // Lets the requests go out before the sign-out, so that their answers really come too late.
    step();
    Util::Utility::SignOut(true);
    cloud.switches.release();
    advance(1);

    for (const auto &call : calls)
        EXPECT_EQ(call->value().outcome, Stopped);
    EXPECT_TRUE(shared<quorAPIParam>().idToken.isEmpty() && shared<quorAPIParam>().refreshToken.isEmpty());
    EXPECT_EQ(received("/federated_token"), 1);
    EXPECT_EQ(processor().get_robots_systemStatus_Data_response_raw.cdid, QString());
    EXPECT_EQ(processor().get_users_settings_Data_response_raw.setting.name, QString());
    EXPECT_FALSE(processor().get_users_settings_Data_response_pass_Flag);
}

// The screen is replaced while the call waits, and then time passes the limit. The call still
// reports its time-out to whoever holds the result, but the new screen shows no popup for it.
TEST_F(Legacy, AFailureOfWhatAScreenThatHasGoneAskedForIsNotTold)
{
    cloud.switches.hold("/brain");
    const auto call = begin(processor().call(P::get_robots_brain, ids()));
    loadScreen();
    advance(21);
    EXPECT_EQ(popupsShown(), "");
    EXPECT_EQ(call->value().outcome, TimedOut);
}

// Follows the ignore flag through four reads. The first succeeds and leaves it raised, the second
// meets a 404 and uses it up, the third meets a 404 without it and ends in a popup, and the fourth
// succeeds and lowers the not-found flag.
TEST_F(Legacy, A404IsAnAnswerOnlyToACallerThatSaidSo)
{
    const auto read = [&] { return finish(processor().call(P::get_robots_systemStatus, ids())).outcome; };
    processor().get_robots_systemStatus_404error_ignore_Flag = true;
    EXPECT_EQ(read(), Answered);
    cloud.switches.fail("/systemStatus", 404, 2);
    EXPECT_EQ(read(), NotFound);
    EXPECT_EQ(popupsShown(), "");
    EXPECT_EQ(read(), Error);
    EXPECT_EQ(popupsShown(), "eRetry");
    EXPECT_TRUE(processor().get_robots_systemStatus_404error_Flag);
    EXPECT_EQ(read(), Answered);
    EXPECT_FALSE(processor().get_robots_systemStatus_404error_Flag);
}

// Goes through the ways in which flag and popup combine. The eula read accepts every failure, the
// original photo accepts 504, and `delete_photos` raises its flag on a 500 although the popup
// appears too.
TEST_F(Legacy, SomeOperationsExpectTheirFailures)
{
    // `flag` is a reference, so it shows the state after the call and not the one from when the
    // table was built.
    const struct {
        P::eRESTAPI_Method method;
        int status;
        const bool &flag;
        bool isRaised;
        QString popup;
    } cases[] = {
        {P::get_eula_latest, 503, processor().get_eula_latest_Data_response_pass_Flag, true, ""},
        {P::get_photos_original, 504, processor().get_photos_original_response_pass_Flag, true, ""},
        {P::delete_photos, 500, processor().delete_photos_response_pass_Flag, true, "eTimeoutServer"},
        {P::post_users_robots, 409, processor().post_users_robots_Data_response_pass_Flag, true, ""},
        {P::post_users_robots, 403, processor().post_users_robots_Data_response_pass_Flag, false, "ePatrolling"},
    };
    // The two `post_users_robots` rows share one flag and expect opposite values, so it has to be
    // down again before the 403. That status is in the operation's list, yet the patrol popup
    // takes precedence and the flag stays down.
    for (const auto &c : cases) {
        backToNormal();
        cloud.switches.fail("", c.status);
        EXPECT_EQ(finish(processor().call(c.method, ids())).responseCode, c.status);
        EXPECT_EQ(c.flag, c.isRaised) << c.status;
        EXPECT_EQ(popupsShown(), c.popup);
    }
}

// The choice belongs to the arguments of one call. Even when the first deletion breaks off, the
// next one must send `deleteAll=false`, or it would remove every photo instead of one.
TEST_F(Legacy, DeleteAllIsNeverLeftOver)
{
    cloud.switches.drop("DELETE /photos");
    finish(processor().call(P::delete_photos, {.cdid = cdid, .deleteAll = true}));
    finish(processor().call(P::delete_photos, {.cdid = cdid, .item = R"(["photo-1"])"}));
    // The first and the last request are compared, so the check holds even if a dropped deletion
    // is sent more than once.
    EXPECT_EQ(cloud.requests("DELETE").first().parameter("deleteAll"), "true");
    EXPECT_EQ(cloud.requests("DELETE").last().parameter("deleteAll"), "false");
}

// Two reads find the id token expired while a third call asks for a refresh outright. All three
// must wait for the same request, which the delay of 1 keeps open long enough for them to meet.
TEST_F(Legacy, AllRefreshesAtOnceSpendOneRefreshToken)
{
    cloud.tokens().expire(Tokens::Id);
    cloud.switches.delay("/federated_token", 1);
    const auto first = begin(processor().call(P::get_robots_brain, ids()));
    const auto second = begin(processor().call(P::get_robots_systemStatus, ids()));
    const auto refresh =
        begin(processor().call(P::post_federated_token, {.federated_grant_type = P::Federated_Grant_type_Refresh}));
    advance(2);
    EXPECT_TRUE(first->value().isAnswered() && second->value().isAnswered() && refresh->value().isAnswered());
    EXPECT_TRUE(processor().post_federated_token_Data_response_pass_Flag);
    EXPECT_EQ(received("/federated_token"), 1);
}

// Signs in once directly and once through an activation; both ways must leave the same session
// behind.
TEST_F(Legacy, SignsInAlsoByWayOfAnActivation)
{
    for (const bool needsActivation : {false, true}) {
        // The assignment empties the shared parameters and gives back a reference to them, so
        // `session` shows what the sign-in writes later.
        auto &session = shared<quorAPIParam>() = {};
        P::SetSsid(Secret("session-1"));
        const Secret token(cloud.tokens().signInToken("session-1", needsActivation));
        EXPECT_TRUE(
            finish(processor().call(P::post_federated_token,
                                    {.federated_token = token, .federated_grant_type = P::Federated_Grant_type_Signin}))
                .isAnswered());
        EXPECT_EQ(session.cuid, cuid);
        EXPECT_EQ(P::GetCuidByIdtoken(session.idToken), cuid);
        EXPECT_TRUE(authorizedWith == session.idToken);
        // Checks that the refresh token's text hasn't reached the log.
        EXPECT_FALSE(hasLogged(session.refreshToken.reveal()));
    }
    // Nothing but a new sign-in helps when the sign-in itself fails, so the popup differs from the
    // time-out that a 500 gives elsewhere.
    cloud.switches.fail("/federated_token", 500);
    finish(processor().call(P::post_federated_token, {.federated_grant_type = P::Federated_Grant_type_Signin}));
    EXPECT_EQ(popupsShown(), "eReSignin");
    EXPECT_FALSE(P::GetCuidByIdtoken(Secret("no token")));
}

// Compares the quiet option with the usual one. Quiet drops the popups for failed requests,
// time-outs and a missing network, but maintenance is shown all the same. Retries happen in either
// case, as the single 401 and the single 502 end in success.
TEST_F(Legacy, TheFacadeIsQuietWhenAskedAndNeverTakesAFailureForASuccess)
{
    using enum apiHelper_Result;
    const auto quiet = apiHelper_Options::IgnoreError(), usual = apiHelper_Options::Default();
    const auto failing = [&](int status, int times = -1) {
        return [=, this] { cloud.switches.fail("/brain", status, times); };
    };
    // The 404 with the usual options shows no popup because the brain operation expects it. The
    // facade still reports an error, where a poller would just see the flag raised.
    const struct {
        apiHelper_Options options;
        std::function<void()> mishap;
        apiHelper_Result result;
        QString popup;
    } cases[] = {
        {quiet, failing(401, 1), Success, ""},
        {quiet, failing(401), ResponseError, ""},
        {quiet, failing(500), ResponseError, ""},
        {quiet, failing(502, 1), Success, ""},
        {quiet, failing(502), ResponseError, ""},
        {quiet, failing(503), ResponseError, "eMaintenance"},
        {quiet, [&] { cloud.switches.hold("/brain"); }, RequestTimeout, ""},
        {quiet, [&] { fakePhone.state.network = Phone::Network::None; }, NoConnections, ""},
        {usual, failing(404), ResponseError, ""},
        {usual, failing(500), ResponseError, "eTimeoutServer"},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(&c - cases);
        backToNormal();
        c.mishap();
        const auto brain = finish(APIHelper::GetRobotsBrain(cdid, c.options));
        EXPECT_EQ(brain.Result, c.result);
        // The record is filled exactly on success, so a failure can't hand out the brain of an
        // earlier call.
        EXPECT_EQ(brain.Response.cdid == cdid, c.result == Success);
        EXPECT_EQ(popupsShown(), c.popup);
        // The facade lowers the flag itself, also after a success, so nothing is left raised for a
        // caller that polls.
        EXPECT_FALSE(processor().get_robots_brain_Data_response_pass_Flag);
    }
}

TEST_F(Legacy, AContentIdCannotBreakOutOfItsBody)
{
    // Pasted between the quotes of a ready-made text, this would give `{"cmid":"a", "version":
    // "b"}`, which has two keys. Escaped, it stays one value, and comparing the whole object shows
    // that no key was added.
    const QString cmid = R"(a", "version": "b)";
    finish(APIHelper::PostUsersRobotsDesiredContents(cuid, cdid, cmid, "1", apiHelper_Options::IgnoreError()));
    EXPECT_EQ(cloud.requests().last().json, QJsonValue(QJsonObject{{"cmid", cmid}}));
}

} // namespace
