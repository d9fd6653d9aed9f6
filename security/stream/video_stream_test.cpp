/*
 * Drives the stream controller against a fake cloud and checks which POST and DELETE requests for
 * /stream follow from a start, a cancel, a stop or a change of scene. start() launches
 * StartStream() as a task on a component of the current scene, and ends() runs the world until
 * that task has left its outcome in `result`. The tests set up cloud.switches before the step that
 * should meet them, and then judge by the recorded requests, the fake robot's state or the words
 * on the screen.
 */
#include "owner/session/testing/session_fixture.h"
#include "security/stream/video_stream_controller.h"
#include "ui/loading/loading_popup.h"

namespace {

using Controller = quorVideoStreamController;
using enum eStringID;

class VideoStream : public OwnerTest {
protected:
    VideoStream() { openScreen(); }

    void openScreen() { loadQml("import Mivo.Ui; AppScene {}"); }
    void start(Controller::Options options = {})
    {
        // Without the reset, ends() would return at once with the outcome of an earlier start in
        // the same test.
        result.reset();
        world().add<Component>(world().sceneRoot())->run([=, this]() -> Task<> {
            result = (co_await Controller::Instance().StartStream(options)).has_value();
        });
    }
    bool ends()
    {
        return runUntil([this] { return result.has_value(); });
    }
    // The `$` keeps out requests whose path goes on after /stream, so that only the start and the
    // stop themselves are counted.
    qsizetype sent(const QString &method) { return cloud.requests(method + " /stream$").size(); }
    void cancel() { world().findByType<quorLoadingPopupController>()->OnClickNoButton(); }
    // An omitted reason or url is still sent, as an empty string.
    static Response says(const QString &status, const QString &reason = {}, const QString &url = {})
    {
        return QJsonObject{{"status", status}, {"reason", reason}, {"hlsUrl", url}};
    }

    // Unset while a start is under way. Then true if it gave an Hls, and false after a failure or
    // a cancel.
    std::optional<bool> result;
};

TEST_F(VideoStream, EachFailedStartHasItsWordsAndLeavesNothingRunning)
{
    // `isStopped` is whether a DELETE must follow. A POST refused with 500 or 409 has started
    // nothing. Once the POST has been answered with a body, even an unreadable one, the stream may
    // be running, so each later failure on /hls needs the stop as well.
    const struct {
        QString request;
        Response answer;
        eStringID words;
        bool isStopped;
    } cases[] = {
        {"POST /stream", Response::failure(500), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, false},
        {"POST /stream", Response::failure(409), QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, false},
        {"POST /stream", says("stopping"), QUOR_STR_ERR_STREAMING_STOP_PROCESS, true},
        {"POST /stream", says("stopped", "attentionOff"), QUOR_STR_ERR_STREAMING_SLEEP, true},
        {"POST /stream", Response("<html>", "text/html"), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, true},
        {"/hls", Response::failure(404), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, true},
        {"/hls", Response::failure(409), QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, true},
        {"/hls", says("stopped", "batteryLow"), QUOR_STR_ERR_STREAMING_BATTERY_LOW, true},
        {"/hls", says("stopping"), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, true},
        {"/hls", says("ready", {}, "http://127.0.0.1/a.m3u8"), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, true},
        {"/hls", says("playing"), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, true},
        {"/hls", says("playing", {}, "file:///etc/hostname"), QUOR_STR_ERR_STREAMING_CONNECT_FAIL, true},
    };
    for (const auto &[request, answer, words, isStopped] : cases) {
        SCOPED_TRACE(qPrintable(request + answer.body));
        cloud.switches.clear();
        cloud.forgetRequests();
        cloud.switches.answer(request, answer);
        start();
        // The dialog has to be confirmed before ends(), because a failed start returns only once
        // its dialog has closed.
        ASSERT_TRUE(confirm(words));
        ASSERT_TRUE(ends());
        EXPECT_EQ(result, false);
        // The bool counts as 0 or 1, so this also fails if the stop is sent twice.
        EXPECT_EQ(sent("DELETE"), isStopped);
        EXPECT_FALSE(LoadingPopupManager::Instance().IsOpen());
    }
}

TEST_F(VideoStream, OnlyAStartThatMayHaveReachedTheRobotIsStopped)
{
    // Stands for a request that gets no answer at all, and so has no HTTP status.
    constexpr int lost = 0;
    // After a lost request or a gateway error (502 to 504) nobody knows whether the start got
    // through, so it must be stopped. The 4xx answers are clear refusals and need no DELETE.
    const std::pair<int, bool> answers[] = {{lost, true}, {502, true},  {503, true},  {504, true}, {400, false},
                                            {403, false}, {404, false}, {409, false}, {429, false}};
    for (const auto &[status, isStopped] : answers) {
        SCOPED_TRACE(status);
        // The error dialogs are not confirmed in this test. A new screen leaves the previous start
        // and its dialog behind.
        openScreen();
        cloud.switches.clear();
        cloud.forgetRequests();
        status == lost ? cloud.switches.drop("POST /stream") : cloud.switches.fail("POST /stream", status);
        start();
        advance(2);
        EXPECT_EQ(sent("DELETE"), isStopped);
    }
}

TEST_F(VideoStream, BelongsToItsScreenUnlessHandedOver)
{
    start();
    ASSERT_TRUE(ends() && *result);
    Controller::Instance().handOverToNextScene();
    openScreen();
    start();
    ASSERT_TRUE(ends() && *result);
    // The second start has taken over the running stream: still one POST after two successful
    // starts.
    EXPECT_EQ(sent("POST"), 1);
    EXPECT_EQ(sent("DELETE"), 0);
    EXPECT_TRUE(fakePhone.asked.keepAwake);

    // The handover was good for one change of scene only. This one comes without it, so the stream
    // is stopped and the phone may sleep again.
    openScreen();
    advance(0.2);
    EXPECT_EQ(sent("DELETE"), 1);
    EXPECT_FALSE(fakePhone.asked.keepAwake);
}

TEST_F(VideoStream, AScreenThatEndsDuringTheStartStopsAfterTheAnswerAndTheNextStartWaitsForThat)
{
    // Only the first POST is held back, so the one of the second start is answered normally.
    cloud.switches.hold("POST /stream", 1);
    start();
    advance(0.5);
    openScreen();
    start();
    advance(1);
    // The first screen has gone, but its POST is still unanswered. Neither the stop nor the second
    // POST may overtake it.
    EXPECT_EQ(sent("DELETE"), 0);
    EXPECT_EQ(sent("POST"), 1);

    cloud.switches.release();
    ASSERT_TRUE(ends() && *result);
    EXPECT_EQ(sent("DELETE"), 1);
    // The order must be POST, DELETE, POST. A DELETE at the end would have stopped the new
    // screen's stream.
    EXPECT_EQ(cloud.requests("/stream$").last().method, "POST");
}

TEST_F(VideoStream, ACancelDuringTheRequestWaitsForItsAnswer)
{
    cloud.switches.hold("POST /stream", 1);
    start();
    advance(0.5);
    // The second press checks that an impatient owner can't close the popup early either.
    for (int cancels = 0; cancels < 2; ++cancels) {
        cancel();
        advance(1);
        EXPECT_TRUE(LoadingPopupManager::Instance().IsOpen());
    }

    cloud.switches.release();
    advance(1);
    EXPECT_EQ(result, false);
    EXPECT_EQ(sent("DELETE"), 1);
    EXPECT_FALSE(LoadingPopupManager::Instance().IsOpen());
}

TEST_F(VideoStream, AStopIsSentUntilItIsHeardAndTheNextStartHurriesIt)
{
    // Asks the fake robot rather than counting requests, since a DELETE that failed has been sent
    // but has stopped nothing.
    const auto isFilming = [this] { return !cloud.robot().data("stream/isStopped").flag(); };
    for (const int status : {0, 429, 500, 503}) {
        SCOPED_TRACE(status);
        start();
        ASSERT_TRUE(ends() && *result);
        // Only the first DELETE fails. The robot is therefore still filming after half a second,
        // and a repeat has to reach it within the next five.
        status == 0 ? cloud.switches.drop("DELETE /stream", 1) : cloud.switches.fail("DELETE /stream", status, 1);
        Controller::Instance().StopStream();
        advance(0.5);
        EXPECT_TRUE(isFilming());
        advance(5);
        EXPECT_FALSE(isFilming());
    }

    start();
    ASSERT_TRUE(ends() && *result);
    cloud.forgetRequests();
    cloud.switches.drop("DELETE /stream", 2);
    Controller::Instance().StopStream();
    advance(0.5);
    // This start comes while the lost stop is still being repeated. One second later there must be
    // two DELETEs and the new POST.
    start();
    advance(1);
    EXPECT_EQ(sent("DELETE"), 2);
    EXPECT_EQ(sent("POST"), 1);

    ASSERT_TRUE(ends() && *result);
    cloud.switches.fail("DELETE /stream", 500, 2);
    // The new start is refused while the stop is still failing. That must not make the controller
    // forget the stop, which has to get through within three seconds.
    cloud.switches.fail("POST /stream", 409, 1);
    Controller::Instance().StopStream();
    start();
    advance(3);
    EXPECT_FALSE(isFilming());
}

TEST_F(VideoStream, WaitsForASleepingRobotWhenAskedTo)
{
    // The first two POSTs find the robot asleep and the third gets the normal answer, hence three.
    // Without `waitsForWakeUp` the same answer ends the start with a dialog.
    cloud.switches.answer("POST /stream", says("stopped", "attentionOff"), 2);
    start({.waitsForWakeUp = true});
    ASSERT_TRUE(ends() && *result);
    EXPECT_EQ(sent("POST"), 3);
}

TEST_F(VideoStream, SaysWhyItEndedInTheWordsOfTheLastStart)
{
    auto &stream = Controller::Instance();
    // The type is given only here. The calls below don't take one, so the wording at the end shows
    // that the controller has kept it.
    start({.type = Controller::FunctionType::EMERGENCY});
    ASSERT_TRUE(ends() && *result);
    cloud.robot().data("streamState").set(QJsonObject{{"status", "stopped"}, {"reason", "timeLimit"}});
    const auto why = await(stream.GetStreamErrorResult());
    EXPECT_TRUE(why.showsReason);
    // A frame rate of 3 is below the limit of 7, but a stream that ended for its time limit must
    // not be blamed on the network.
    EXPECT_FALSE(Controller::IsFpsError(why.stream, 3));
    // Run as a task instead of awaited, because the dialog has to be confirmed while this is still
    // going on.
    tasks().run(stream.ShowStreamErrorResult(why.stream, true, false, 3));
    EXPECT_TRUE(confirm(QUOR_STR_GUD_STREAMING_SEC_TIME_LIMIT));
}

} // namespace
