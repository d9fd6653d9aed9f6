#include "core/json/compress_function.h"
#include "server/device/device_messages.h"
#include "server/device/device_requests.h"
#include "server/graphql/friend_requests.h"
#include "server/graphql/patrol_requests.h"
#include "server/queue/plain_request.h"
#include "server/rest/content_requests.h"
#include "server/rest/encyclopedia_requests.h"
#include "server/rest/file_requests.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_requests.h"
#include "server/rest/user_requests.h"
#include "server/shop/shop_requests.h"
#include "server/testing/request_fixture.h"

#include <random>

using enum quorAPIController::PRIORITY;

namespace {

class Queue : public RequestTest {
public:
    // A web page, of which the stand-in has one under every name.
    AnyRequest page(const QString &name) { return quorAPIRequest_CheckDomain(cloud.origin() + "/site/" + name); }
    AnyRequest status() { return quorAPIRequest_GetRobotsSystemStatus(cdid); }

    // Gives the page names in the order of their arrival, counted from the last time the requests
    // were forgotten and not just from these frames. The name is the last part of the path, so
    // "/site/b" is listed as "b".
    QString pagesAskedAfter(int frames)
    {
        step(frames);
        step(1, 0); // Lets the last one arrive. What this frame starts is still on its way.
        QStringList names;
        for (const auto &request : cloud.requests("/site/"))
            names << request.path.section('/', -1);
        return names.join(' ');
    }

    // The target goes into the header as it stands, so it may be a whole address, a path, or a
    // name relative to the page that was asked for.
    void redirect(const QString &pattern, const QString &target)
    {
        Response moved(QJsonObject(), 302);
        moved.headers["Location"] = target;
        cloud.switches.answer(pattern, moved);
    }
};

TEST_F(Queue, StartsOneAFrameByPriorityAfterTheForceList)
{
    queue().Request(page("a"), LOW);
    queue().Request(page("b"), MIDDLE);
    const ApiProc cancelled = queue().Request(page("x"), MIDDLE);
    queue().Request(page("c"), MIDDLE);
    queue().Request(page("d"), HIGH);
    queue().Request(page("e"), LOW);
    // The third argument puts this one on the force list, which is why it overtakes even the HIGH
    // one although it is LOW itself.
    queue().Request(page("forced"), LOW, true, false);
    cancelled->Cancel();
    EXPECT_TRUE(cancelled->IsDone());

    EXPECT_EQ(pagesAskedAfter(4), "forced d b"); // The cancelled one used up a frame.
    // The settling frame of the call above has already started "c", so these two frames start "a"
    // and "e". Within one priority the order of asking is kept: "b" before "c", "a" before "e".
    EXPECT_EQ(pagesAskedAfter(2), "forced d b c a e");
}

TEST_F(Queue, KeepsSixteenOnTheWireAndLetsOnlyForcedOnesPass)
{
    cloud.switches.hold("/site/");
    QList<ApiProc> procs;
    for (int i = 0; i < 20; ++i)
        procs << queue().Request(page("p"));
    // At one start a frame, 20 requests need 20 frames. After 30 it is the limit that holds the
    // last four back, not a lack of time.
    step(30);
    EXPECT_EQ(received(), 16);

    procs[0]->Cancel();
    procs[1]->Cancel();
    // The first frame removes the two cancelled ones, 16 - 2 = 14, and starts nothing in their
    // place. The next two frames start one each, and the fourth finds the wire full again while
    // two still wait.
    for (const int running : {14, 15, 16, 16}) {
        step();
        EXPECT_EQ(queue().RequestCount(), running);
    }

    // Counts at once, without waiting for a frame, and goes beyond the limit: 16 + 1 = 17.
    queue().RequestImm(page("at-once"));
    EXPECT_EQ(queue().RequestCount(), 17);
    queue().Request(page("forced"), LOW, true, false);
    queue().Request(page("forced"), LOW, true, false);
    // One frame starts both forced requests, 17 + 2 = 19, so neither the limit nor the pace of one
    // a frame holds for them.
    step();
    EXPECT_EQ(queue().RequestCount(), 19);

    cloud.switches.release();
    ASSERT_TRUE(runUntil([&] { return queue().RequestCount() == 0 && procs.last()->IsSuccess(); }));
    // The server's late answer must not turn a cancelled request into a successful one.
    EXPECT_TRUE(procs[0]->IsCancel() && !procs[0]->IsSuccess());
}

TEST_F(Queue, CancelAllEndsEverythingBeforeNewRequestsStart)
{
    cloud.switches.hold("/site/old");
    const ApiProc running = queue().Request(page("old"));
    // One frame to start the request and one to let it reach the server, so that CancelAll() meets
    // one request on the wire and one in the queue.
    step(2);
    const ApiProc queued = queue().Request(page("old"));

    queue().CancelAll();
    // Asked for after CancelAll() but before the next frame: it has to outlive the clean-up that
    // this frame does.
    const ApiProc next = queue().Request(page("new"));
    EXPECT_TRUE(queued->IsDone() && queued->IsCancel());
    // An immediate request can't wait for the clean-up as a queued one does, so in between it
    // comes back cancelled.
    EXPECT_TRUE(queue().RequestImm(page("meanwhile"))->IsCancel());
    step();
    EXPECT_TRUE(running->IsDone() && running->IsCancel());
    EXPECT_EQ(queue().RequestCount(), 0);

    ASSERT_TRUE(runUntilDone(next));
    // Just one "old" arrived. The queued one and "meanwhile" were ended before they reached the
    // server.
    EXPECT_EQ(pagesAskedAfter(1), "old new");
}

TEST_F(Queue, JudgesAnswers)
{
    // `times` is how often the answer is given before the server goes back to its usual one,
    // `sends` how many requests must arrive. A 502 is tried once more: given once, the second try
    // gets 200; given five times, the second 502 stands. The other failures here arrive once, and
    // a 201 is no success either.
    const struct {
        Response answer;
        int times;
        int status, sends;
    } cases[] = {
        {Response::failure(502), 1, 200, 2},
        {Response::failure(502), 5, 502, 2},
        {Response::failure(503), 5, 503, 1},
        {Response::failure(404), 5, 404, 1},
        {Response(QJsonObject(), 201), 5, 201, 1},
        {Response::failure(401, "ACCOUNT_NEED_ACTIVATION", ""), 5, 401, 1},
        {Response::failure(403, "FORBIDDEN", ""), 5, 403, 1},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.status);
        cloud.switches.clear();
        cloud.forgetRequests();
        cloud.switches.answer("systemStatus", c.answer, c.times);
        const ApiProc proc = exchange(status());
        EXPECT_EQ(proc->status(), c.status);
        EXPECT_EQ(received(), c.sends);
        EXPECT_EQ(proc->IsSuccess(), c.status == 200);
        EXPECT_EQ(proc->IsErrorResponse(), c.status != 200);
        EXPECT_EQ(proc->IsSuccessOr404(), c.status == 200 || c.status == 404);
        EXPECT_EQ(proc->read<get_robots_systemStatus_Data_response>().has_value(), c.status == 200);
    }
    // None of the cases above may touch the rest of the app, not even the 401 and the 403 with
    // error words of their own.
    EXPECT_EQ(events, QStringList());

    // It is the error word and not the bare status that marks a robot as patrolling: the 403 with
    // "FORBIDDEN" above left no event.
    cloud.switches.fail("systemStatus", 403);
    EXPECT_EQ(exchange(status())->GetErrorResponse().error, "patrolling");
    EXPECT_EQ(events, QStringList{"patrolling mivo-1"});
}

TEST_F(Queue, AWriteGoesOutOnceWhenAReusedLineClosesOnIt)
{
    cloud.switches.answer("/site/write", Response::droppedConnection());
    for (const auto &[method, body] : {std::pair{"POST", "{}"}, {"PUT", "{}"}, {"POST", ""}, {"DELETE", ""}}) {
        // Leaves an open connection behind for the write to use. On a fresh line the case under
        // test wouldn't come up.
        ASSERT_TRUE(exchange(page("warm"))->IsSuccess());
        cloud.forgetRequests();
        // Goes to the transport directly, past the queue, so a second arrival could only come from
        // a repeat below the queue's own rules. The bodies vary because a write without one must
        // not be taken for something harmless to repeat.
        quorAPICore write;
        write.Request(cloud.origin() + "/site/write", method, {}, QByteArray(body));
        ASSERT_TRUE(runUntil([&] { return write.IsDone(); }));
        EXPECT_EQ(write.answer().status, 0);
        EXPECT_EQ(received(), 1) << method << body;
    }
}

TEST_F(Queue, AnUnreadableAnswerGivesNothingButKeepsItsHeaders)
{
    cloud.switches.answer("systemStatus", Response("<html>", "text/html"));
    const ApiProc proc = exchange(status());
    // The status is a good one, so a caller learns from the empty result of read() alone that the
    // body was no JSON. The raw text stays available, and header names are found whatever their
    // case.
    EXPECT_FALSE(proc->read<get_robots_systemStatus_Data_response>());
    EXPECT_EQ(proc->IAPI().GetResponseRaw(), "<html>");
    EXPECT_EQ(proc->IAPI().GetResponseHeader("content-TYPE"), "text/html");
}

TEST_F(Queue, AServerThatSaysNoneHasNotFailed)
{
    // Reads the answer as the ResponseBody of the request's own type, so each line below tests the
    // reader of that one service. Setting an answer replaces the one before.
    const auto isRead = [this]<class Request>(const Request &request, const char *answer) {
        cloud.switches.answer("", Response(answer, "application/json"));
        return exchange(request)->template read<typename Request::ResponseBody>().has_value();
    };
    const QString &cuid = this->cuid, &cdid = this->cdid;

    // What is empty may be missing.
    EXPECT_TRUE(isRead(quorAPIRequest_GetPhotos(cdid, 0, 10), R"({"count": 0})"));
    EXPECT_TRUE(isRead(quorAPIRequest_GetUsersSettings(cuid), R"({"cuid": "owner-1", "setting": null})"));
    EXPECT_TRUE(isRead(quorAPIRequest_GetUsersSettingsPatrol(cuid), R"({"patrolSetting": {}})"));
    EXPECT_TRUE(isRead(quorAPIRequest_GetRobotsMessages(cdid), R"({"cdid": "mivo-1"})"));
    EXPECT_TRUE(isRead(quorAPIRequest_GetHealthAlerts(cdid), R"({"cdid": "mivo-1", "alerts": null})"));
    EXPECT_TRUE(isRead(quorAPIRequest_GetRobotsContentList(cdid, true), R"({"cdid": "mivo-1"})"));
    EXPECT_TRUE(isRead(quorAPIRequest_GetEncyclopediaFoodsList(cuid, cdid), R"({"cuid": "owner-1"})"));
    // Shared by three lists, which it leaves empty, and further down by the currency, where the
    // same text must not be read: a missing list means none, but a missing balance doesn't mean
    // zero.
    constexpr auto success = R"({"statusInfo": {"isSuccess": 1, "code": 0}})";
    EXPECT_TRUE(isRead(quorAPIRequest_PurchaseGetCurrencyProducts(), success));
    EXPECT_TRUE(isRead(quorAPIRequest_PurchaseGetUsersItems(cuid, cdid, "food"), success));
    EXPECT_TRUE(isRead(quorAPIRequest_PurchaseGetUsersStampCards(cuid), success));
    const quorAPIRequest_AppSyncFriendQueryRobotFriends friends(cdid, {}, {}, {}, {}, {}, {});
    // Here either half may be null as long as it is named. Further down, an answer that leaves
    // "body" out altogether is refused.
    EXPECT_TRUE(isRead(friends, R"({"data": {"robotFriends": {"response": null, "body": {"friends": null}}}})"));
    EXPECT_TRUE(isRead(friends, R"({"data": {"robotFriends": {"response": {"result": "SUCCESS"}, "body": null}}})"));
    const quorAPIRequest_AppSyncVorlithQueryGetCurrentMap map(cdid);
    // A null under the query's own name says that there is no map. A null or empty "data" says
    // nothing about maps and is refused below.
    EXPECT_TRUE(isRead(map, R"({"data": {"getCurrentMap": null}})"));
    EXPECT_TRUE(isRead(quorAPIRequest_PutRobotsBackupBioInfo(cdid, true),
                       R"({"error": "", "code": 0, "enableBackupBioInfo": true})"));

    // Nothing at all isn't "none".
    EXPECT_FALSE(isRead(quorAPIRequest_GetPhotos(cdid, 0, 10), "{}"));
    EXPECT_FALSE(isRead(quorAPIRequest_GetUsersSettingsPatrol(cuid), "{}"));
    EXPECT_FALSE(isRead(quorAPIRequest_PostDeviceCapabilitiesExecute(cdid).SetMode("quiet"), "{}"));
    // Four ways of saying nothing, from no text at all to a "data" object without the query's name
    // in it.
    for (const char *answer : {"", "{}", R"({"data": null})", R"({"data": {}})"})
        EXPECT_FALSE(isRead(map, answer)) << answer;
    EXPECT_FALSE(isRead(friends, R"({"data": {"robotFriends": null}})"));
    EXPECT_FALSE(isRead(friends, R"({"data": {"robotFriends": {"response": {"result": "SUCCESS"}}}})"));
    EXPECT_FALSE(isRead(quorAPIRequest_PurchaseGetUsersCurrency(cuid), success));

    // Nor is what a screen would show as "off", or as a food that nobody has found.
    EXPECT_FALSE(isRead(quorAPIRequest_GetRobotsSystemSetting(cdid), R"({"cdid": "mivo-1", "updatedAt": 5})"));
    EXPECT_FALSE(isRead(quorAPIRequest_GetRobotsBackupBioInfo(cdid), R"({"cdid": "mivo-1"})"));
    EXPECT_FALSE(isRead(quorAPIRequest_DeviceShadowState(cdid), R"({"deviceId": "mivo-1", "state": null})"));
    EXPECT_FALSE(isRead(quorAPIRequest_GetContentPermission(cdid, "bow", "public_share"), R"({"updatedAt": 5})"));
    EXPECT_FALSE(isRead(quorAPIRequest_GetEncyclopediaFoodsDetail(cuid, cdid, "food"), R"({"cuid": "owner-1"})"));
}

TEST_F(Queue, ARefusalWithA200IsAFailureUnlessItsServiceWordsIt)
{
    // Asks just for IsSuccess(), without reading the body as the request's type, so this is the
    // judgement made before a caller looks at the content.
    const auto isSuccess = [this](const AnyRequest &request, const char *answer) {
        cloud.switches.answer("", Response(answer, "application/json"));
        return exchange(request)->IsSuccess();
    };
    const quorAPIRequest_PutUsersSettingsPatrol order(cuid, {});
    EXPECT_FALSE(isSuccess(order, R"({"error": "INTERNAL", "code": 7, "description": ""})"));
    // A code other than 0 is enough for a failure, even without an error word. An empty word with
    // code 0 is none, and neither is an empty object.
    EXPECT_FALSE(isSuccess(order, R"({"code": 7})"));
    EXPECT_TRUE(isSuccess(order, R"({"error": "", "code": 0, "description": "done"})"));
    EXPECT_TRUE(isSuccess(order, "{}"));

    // These services put a refusal into their own answer. IsSuccess() stays true for them, so
    // whoever asks has to read the body to learn of a "FAILURE" or an `isSuccess` of 0.
    const quorAPIRequest_AppSyncFriendQueryTutorialStatus question(cdid);
    EXPECT_TRUE(isSuccess(question, R"({"data": {"tutorialStatus": {"response": {"result": "FAILURE"}}}})"));
    EXPECT_TRUE(isSuccess(question, R"({"data": {"tutorialStatus": null}, "errors": []})"));
    EXPECT_TRUE(isSuccess(quorAPIRequest_PurchaseGetUsersCurrency(cuid), R"({"statusInfo": {"isSuccess": 0}})"));
    const AppSync::Friend::ProfileInput name{.ownerNickname = "Nobody"};
    EXPECT_TRUE(isSuccess(quorAPIRequest_AppSyncFriendMutationUpdateRobotProfile(cdid, name),
                          R"({"data": {"updateRobotProfile": {"response": {"result": "SUCCESS"}}}})"));
}

TEST_F(Queue, AfterABrokenConnectionOnlyWhatMayComeTwiceIsSentAgain)
{
    // The number is how many arrivals are expected. All three go out as a POST to the same kind of
    // address, so the method can't decide whether a repeat is allowed; the request itself has to
    // say so.
    const std::pair<AnyRequest, int> cases[] = {
        {quorAPIRequest_DevicesMessageMapLock(Cloud::robotId), 2},
        {quorAPIRequest_DevicesMessageMapReset(Cloud::robotId), 1},
        {quorAPIRequest_DevicesMessageApplicationPackageNominated(Cloud::robotId, "app", "trick"), 1},
    };
    cloud.switches.drop("POST /message");
    for (const auto &[request, sends] : cases) {
        cloud.forgetRequests();
        // The connection breaks on the second try as well, so the status stays 0 for the one that
        // is repeated too.
        EXPECT_EQ(exchange(request)->status(), 0);
        EXPECT_EQ(received(), sends) << qPrintable(request->BodyString());
    }
}

TEST_F(Queue, AProbeIsNeverSentAgain)
{
    for (const int failure : {401, 502}) {
        cloud.switches.fail("systemStatus", failure);
        const ApiProc proc = queue().Request(status());
        // Set after Request() and still in time, because a queued request starts with a later
        // frame.
        proc->DisableRetryAndUpdateToken = true;
        ASSERT_TRUE(runUntilDone(proc));
        EXPECT_EQ(proc->status(), failure);
    }
    // One arrival for each of the two failures. Without the flag the 502 alone would have arrived
    // twice.
    EXPECT_EQ(received(), 2);
}

TEST_F(Queue, TimesOutAfterTwentySecondsUnlessGivenMore)
{
    // Done before the clock moves on. It is looked at again at the end, since time that passes
    // later must not make a finished request late.
    const ApiProc early = exchange(page("quick"));
    cloud.switches.delay("systemStatus", 30);
    const ApiProc usual = queue().Request(status()), patient = queue().Request(status());
    // Both limits have to be raised to outlast the delay of 30 seconds; the usual one is 20.
    patient->setProcTimeoutTime(40);
    patient->setRequestTimeoutTime(40);

    advance(19.9);
    EXPECT_FALSE(usual->IsDone());
    // 19.9 + 0.2 = 20.1 seconds, just past the limit.
    advance(0.2);
    EXPECT_TRUE(usual->IsDone() && usual->IsTimeout());
    // A time-out is a state of its own. Code that asks only for the other three would miss it.
    EXPECT_FALSE(usual->IsSuccess() || usual->IsErrorResponse() || usual->IsNetworkError());

    const ApiProc nextTry = queue().Request(status());
    // The new request has its own twenty seconds: it is still waiting after 19, though the clock
    // has moved 39 since the first ones were asked for.
    advance(19);
    EXPECT_FALSE(nextTry->IsDone());
    ASSERT_TRUE(runUntilDone(patient));
    EXPECT_TRUE(patient->IsSuccess());
    EXPECT_FALSE(early->IsTimeout());
}

TEST_F(Queue, AnAnswerThatCameInTheBackgroundIsNotLate)
{
    cloud.switches.fail("systemStatus", 502, 1);
    const ApiProc proc = queue().Request(status());
    // Two rounds, one for the 502 and one for the repeat. Each jump of 25 seconds is longer than
    // the limit of 20, so an answer that is already there has to be taken before the time is
    // judged.
    for (int answers = 0; answers < 2; ++answers) {
        step();
        clock.skip(25);
    }
    ASSERT_TRUE(runUntilDone(proc));
    EXPECT_TRUE(proc->IsSuccess() && !proc->IsTimeout());
}

TEST_F(Queue, WithoutANetworkNothingIsSentOrSentAgain)
{
    cloud.switches.fail("systemStatus", 502);
    const ApiProc resent = queue().Request(status());
    step();
    // The network goes away after the first request was sent but before its 502 is dealt with. The
    // repeat that a 502 would get is dropped and ends as a network error, like the request that
    // never left; hence one arrival in all.
    fakePhone.state.network = Phone::Network::None;
    const ApiProc unsent = exchange(status());

    EXPECT_TRUE(resent->IsNetworkError());
    EXPECT_TRUE(unsent->IsNetworkError());
    EXPECT_EQ(received(), 1);
    EXPECT_EQ(queue().RequestCount(), 0);
}

TEST_F(Queue, RepeatsOnlyAGoodAnswerToTheSameAreaQuery)
{
    cloud.load({"friends"});
    const auto areas = [&](bool all = true) {
        return exchange(quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion(all));
    };
    // Each is given once and must not be kept: a failed status, a 200 without data, and a 200
    // whose own result is "FAILURE".
    for (const Response &bad :
         {Response::failure(500), Response(R"({"data": null, "errors": []})", "application/json"),
          Response(R"({"data": {"homeAreaAndRegion": {"response": {"result": "FAILURE"}}}})", "application/json")}) {
        cloud.switches.answer("homeAreaAndRegion", bad, 1);
        areas();
    }
    const ApiProc good = areas();
    // The very same ApiProc comes back, not just an equal answer. The four arrivals below are the
    // three bad answers and the first good one.
    EXPECT_EQ(areas(), good);
    EXPECT_EQ(received(), 4);

    // Another argument makes another query, which doesn't get the answer kept for the first.
    const ApiProc other = areas(false);
    EXPECT_NE(other, good);
    // Drops the kept answer as well, so the same query is sent afresh afterwards.
    queue().CancelAll();
    EXPECT_NE(areas(false), other);
    // Other requests aren't shared, even when they are equal and follow each other directly.
    EXPECT_NE(exchange(status()), exchange(status()));
}

TEST_F(Queue, AZippedAnswerCountsOnlyWhole)
{
    const QByteArray text = R"({"words":")" + QByteArray(5000, 'w') + "\"}";
    const QByteArray gzip = Util::CompressFunction::Compress(text);
    // Whole, without its end, and cut in half. The last 8 bytes of a gzip file are its checksum
    // and length, so taking 9 also cuts into the data. Nearly all the text could still be unpacked
    // then, but the answer must fail and hand out none of it.
    for (const QByteArray &sent : {gzip, gzip.chopped(9), gzip.first(gzip.size() / 2)}) {
        Response response(sent, "application/json");
        response.headers.insert("Content-Encoding", "gzip");
        cloud.switches.answer("/brain", response, 1);
        const ApiProc proc = exchange(quorAPIRequest_GetRobotsBrain(cdid));
        EXPECT_EQ(proc->IsSuccess(), sent == gzip);
        EXPECT_EQ(proc->IAPI().GetResponseBytes(), sent == gzip ? text : QByteArray());
    }

    // Noise can't be compressed, so its zipped form is longer than the 5000 bytes themselves. The
    // generator has its default seed and gives the same bytes in each run.
    QByteArray noise(5000, 0);
    std::generate(noise.begin(), noise.end(), std::minstd_rand());
    Response longer(Util::CompressFunction::Compress(noise), "application/octet-stream");
    ASSERT_GT(longer.body.size(), noise.size());
    longer.headers.insert("Content-Encoding", "gzip");
    cloud.switches.answer("/package", longer);
    // The limit is exactly the unpacked size. The answer gets through although more bytes than
    // that come over the wire, so the limit must not be held against the zipped length.
    EXPECT_TRUE(await(plainRequest("GET", cloud.origin() + "/package", 5, noise.size())).body == noise);
}

TEST_F(Queue, EncodesIdsAndRefusesThoseThatLeadElsewhere)
{
    // In the path, a space, "?", "#" and "%" are encoded and "é" becomes its two UTF-8 bytes. In
    // the query, "&" and "=" are encoded so that the value can't add a parameter, while "," and
    // "+" stay.
    exchange(quorAPIRequest_GetRobotsMessages("a b?#%é", "x&y=1,2+3"));
    EXPECT_EQ(lastReceived(), "GET /gateway/v2/robots/a%20b%3F%23%25%C3%A9/messages?cuid=x%26y%3D1,2%2B3 [token]");
    // Slashes are part of this id and have to stay as they are for the address to match.
    cloud.switches.answer("/executions/robots/mivo-1/7", QJsonObject{{"status", "SUCCEEDED"}});
    EXPECT_TRUE(exchange(quorAPIRequest_GetExecutions("robots/mivo-1/7"))->IsSuccess());
    EXPECT_EQ(exchange(quorAPIRequest_GetRobotSubscriptions(""))->status(), 400);
    EXPECT_FALSE(hasLogged("cuid=") || hasLogged(shared<quorAPIParam>().idToken.reveal()));

    cloud.forgetRequests();
    // Each would leave the place it is meant for: by dots that climb the path, by a line break, or
    // by a scheme that reads local files.
    const AnyRequest refused[] = {
        quorAPIRequest_GetRobotsBrain("."),
        quorAPIRequest_GetRobotsBrain(".."),
        quorAPIRequest_GetRobotsBrain("mivo-1/../mivo-2"),
        quorAPIRequest_GetRobotsBrain("mivo\n1"),
        quorAPIRequest_GetStatic("static/../../gateway/v2/eula/latest"),
        quorAPIRequest_CheckDomain("file:///etc/hostname"),
    };
    for (const AnyRequest &request : refused) {
        const ApiProc proc = exchange(request);
        // Refused before sending, so there is an error response but no HTTP status. A status of 0
        // alone therefore doesn't mean a broken connection.
        EXPECT_TRUE(proc->IsErrorResponse() && proc->status() == 0);
    }
    EXPECT_EQ(received(), 0);
}

TEST_F(Queue, CredentialsFollowARedirectOnlyWithinTheirOrigin)
{
    const QString elsewhere = cloud.origin().replace("127.0.0.1", "localhost");
    redirect("/systemStatus", elsewhere + "/site/thief");
    redirect("/brain", "/site/home");
    redirect("/site/moved", elsewhere + "/site/abroad");

    EXPECT_TRUE(exchange(quorAPIRequest_GetRobotsBrain(cdid))->IsSuccess());
    EXPECT_TRUE(exchange(page("moved"))->IsSuccess());
    // The redirect isn't followed and its 302 is the final answer, so "thief" is missing from the
    // arrivals below. The brain request stays within its origin and is followed, as is the plain
    // page that goes abroad.
    EXPECT_EQ(exchange(status())->status(), 302);
    EXPECT_EQ(pagesAskedAfter(1), "home moved abroad");

    // The relative name leads back to the same page. The client has to give up at some point and
    // return the last 302 instead of going round for ever.
    redirect("/site/circle", "circle");
    EXPECT_EQ(exchange(page("circle"))->status(), 302);
}

TEST_F(Queue, KeepsNoCookies)
{
    Response sweet{QJsonObject()};
    // The path "/" covers both pages, so a client that kept cookies would send this one with the
    // second request.
    sweet.headers["Set-Cookie"] = "visitor=1; Path=/";
    cloud.switches.answer("/site/", sweet);
    exchange(page("first"));
    exchange(page("second"));
    EXPECT_FALSE(cloud.requests().last().headers.contains("cookie"));
}

TEST(Transport, SpeaksInTheClearOnlyToThisMachine)
{
    // Encrypted schemes may go to any host, plain ones just to the loopback addresses and
    // "localhost".
    for (const char *address :
         {"https://example.org/", "wss://example.org", "http://127.0.0.1:80/", "ws://[::1]/", "http://localhost/"})
        EXPECT_TRUE(isPermittedAddress(QUrl(address))) << address;
    // The third host merely begins like the loopback address, so comparing the start of the name
    // wouldn't do. Other schemes are refused even for this machine, as are addresses without a
    // host.
    for (const char *address : {"http://example.org/", "ws://10.0.0.1/", "http://127.0.0.1.example.org/",
                                "ftp://localhost/", "/v2/users", ""})
        EXPECT_FALSE(isPermittedAddress(QUrl(address))) << address;
}

TEST(Transport, ReadsTheErrorBodiesOfAllServices)
{
    // Expected are error, code and description in this order; "before", 1 and "before" are the
    // starting values and stay where the body has nothing usable. In the first, "errorCode" wins
    // over "error"; in the second, "summary" wins over "description". The code 4294967296 is 2^32,
    // which doesn't fit into 32 bits, so 1 stays instead of a value cut down to 0.
    const std::pair<const char *, const char *> cases[] = {
        {R"({"error": "a", "errorCode": "b", "code": 5})", "b 5 before"},
        {R"({"summary": "s", "description": "d", "error_code": 17})", "17 1 s"},
        {R"({"error": null, "code": "5", "description": true})", "before 1 true"},
        {R"({"error": 3, "code": 4294967296})", "before 1 before"},
        {"<html>Bad gateway</html>", "before 1 before"},
    };
    for (const auto &[body, expected] : cases) {
        quorAPIResponse_Error parsed{"before", 1, "before"};
        parsed.AnalyzeErrorResponse(body);
        EXPECT_EQ(QString("%1 %2 %3").arg(parsed.error).arg(parsed.code).arg(parsed.description), expected);
    }
}

} // namespace
