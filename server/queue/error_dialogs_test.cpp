/*
 * Checks which popup a failed request brings, which action closing it runs, and what the dialogs
 * leave behind for taps, the loading icon, other flows and the next scene. A test tells the fake
 * cloud how to misbehave, lets a request run into it and passes the result to a dialog. Most
 * expectations are strings of popup names, to which outcomeOf adds the action that ran. The
 * cloud's switches outlast a single request, so the loops over cases set them anew on each round.
 */
#include "core/prefs/player_pref_manager.h"
#include "owner/session/session_wiring.h"
#include "server/device/device_messages.h"
#include "server/graphql/patrol_requests.h"
#include "server/queue/api_popup_manager.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_requests.h"
#include "server/rest/user_requests.h"
#include "server/shop/shop_requests.h"
#include "server/testing/request_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"

namespace {

class ErrorDialogs : public RequestTest {
public:
    ErrorDialogs() { loadScreen(); }
    AnyRequest brain() { return quorAPIRequest_GetRobotsBrain(cdid); }

    // The popup that the dialog shows and the action that closing it runs: "eRetry retry".
    QString outcomeOf(decltype(quorAPIController::ProcGeneralErrorDialog) dialog, const ApiProc &proc)
    {
        QString action;
        const TaskHandle running = tasks().run(dialog(
            proc, [&] { action = " retry"; }, [&] { action = " time-out"; }));
        // A dialog with nothing to show has ended by now, and there is no popup to confirm.
        if (running.isRunning())
            confirmPopup();
        // Both actions write to a local of this function, so the dialog must be over before it
        // returns.
        EXPECT_FALSE(running.isRunning());
        return popupsShown() + action;
    }
};

TEST_F(ErrorDialogs, EachFailureHasItsPopup)
{
    // The inner lambda copies the answer, as the parameter is gone by the time the case calls it.
    const auto answering = [&](Response answer) { return [=, this] { cloud.switches.answer("/brain", answer); }; };
    // A 502 ends in " retry" because the dialog uses the retry for both actions unless the request
    // really timed out; the held request did, and runs its own. The states eUnknown and
    // eNotReachable lose their actions, so only the name is left. The two 403s differ in their
    // bodies: the plain text is a refusal, the other tells of a patrol.
    const std::pair<std::function<void()>, QString> cases[] = {
        {[] {}, ""},
        {answering(Response::failure(502)), "eTimeoutServer retry"},
        {answering(Response::failure(401, "ACCOUNT_NEED_ACTIVATION", "")), "eUnknown"},
        {answering(Response::failure(404)), "eRetry retry"},
        {answering(Response("Forbidden", "text/plain", 403)), "eRetry retry"},
        {answering(Response::failure(403)), "ePatrolling"},
        {answering(Response::failure(503)), "eMaintenance"},
        {answering(Response::droppedConnection()), "eResponseZero retry"},
        {[&] { cloud.switches.hold("/brain"); }, "eTimeoutServer time-out"},
        {[&] { fakePhone.state.network = Phone::Network::None; }, "eNotReachable"},
    };
    for (const auto &[mishap, expected] : cases) {
        loadScreen(); // Each scene gets popups of its own.
        cloud.switches.clear();
        mishap();
        const ApiProc proc = exchange(brain());
        clock.skip(25);
        EXPECT_EQ(outcomeOf(quorAPIController::ProcGeneralErrorDialog, proc), expected);
    }
    // Without a request there is nothing to claim the error from, so this popup is shown each
    // time.
    EXPECT_EQ(outcomeOf(quorAPIController::ProcGeneralErrorDialog, nullptr), "eUnknown");

    const ApiProc cancelled = queue().Request(brain());
    cancelled->Cancel();
    EXPECT_EQ(outcomeOf(quorAPIController::ProcGeneralErrorDialog, cancelled), "");
}

TEST_F(ErrorDialogs, TheOwnerIsSentToTheRobotsSwitchesOnlyByARefusalOfWhatTheRobotWasAsked)
{
    // The second column holds for a 404 only. The system status, for one, expects "eRetry retry"
    // at 404 but "eTimeoutServer retry" at 500 and 504.
    const std::pair<AnyRequest, const char *> cases[] = {
        {quorAPIRequest_GetRobotsSystemStatus(cdid), "eRetry"},
        {QuorAPIRequest_PostDeviceMessage(cdid, "{}", "/zr/brain/memory/start"), "eRetry"},
        {quorAPIRequest_GetUsersSettings(Cloud::ownerId), "eTimeoutServer"},
        {quorAPIRequest_GetRobotsMessages(cdid, Cloud::ownerId), "eTimeoutServer"},
        {quorAPIRequest_GetPhotos(cdid, 0, 1), "eTimeoutServer"},
        {quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(cdid), "eTimeoutServer"},
        {quorAPIRequest_PurchaseGetUsersCurrency(Cloud::ownerId), "eTimeoutServer"},
    };
    for (const int status : {404, 500, 504}) {
        cloud.switches.fail("", status);
        for (const auto &[request, popup] : cases) {
            loadScreen();
            EXPECT_EQ(outcomeOf(quorAPIController::ProcGeneralErrorDialog, exchange(request)),
                      QString(status == 404 ? popup : "eTimeoutServer") + " retry")
                << request->summary() << status;
        }
    }
}

TEST_F(ErrorDialogs, AnUnreadableAnswerIsToldAndTheDialogSaysHowItEnded)
{
    using enum ErrorPopup_Manager::Ending;
    const auto endingOf = [&](Response answer, const std::function<void()> &close) {
        cloud.switches.clear();
        cloud.switches.answer("/brain", answer);
        const ApiProc proc = exchange(brain());
        EXPECT_FALSE(proc->read<get_robots_brain_Data_response>());
        std::optional<quorAPIController::Ending> ending;
        // The ending stays empty if the dialog is still open when it is returned, and the
        // comparison then fails.
        tasks().run([&]() -> Task<> { ending = co_await quorAPIController::ProcGeneralErrorDialog(proc); });
        advance(0.3);
        close();
        advance(0.3);
        return ending;
    };
    // Such a page comes with status 200, so only the failed read shows that it isn't the robot's
    // answer.
    const Response portal("<html>Welcome to the hotel</html>", "text/html", 200);
    EXPECT_EQ(endingOf(portal, [&] { tapText("OK"); }), Ok);
    EXPECT_EQ(endingOf(portal, [&] { pressBack(); }), BackKey);
    EXPECT_EQ(popupsShown(), "eTimeoutServer eTimeoutServer");
}

TEST_F(ErrorDialogs, NoIdiomLetsASecondTapThroughWhileItsWriteIsUnderWay)
{
    const auto write = [this]() -> Task<> {
        const LoadingGuard loading;
        co_await send(brain());
    };
    const auto after = [this](auto step) -> Task<> {
        const LoadingGuard loading;
        co_await step();
        co_await send(brain());
    };
    auto &question = SimplePopupSquareManager::Instance();
    // Each idiom reaches the same write by another way. In the first, the inner guard ends at once
    // and must not lift the block of the outer one.
    const std::pair<const char *, std::function<Task<>()>> idioms[] = {
        {"nested guards", [&] { return after([]() -> Task<> { co_return (void) LoadingGuard(); }); }},
        {"a question in a guard", [&] { return after([&] { return question.Ask({"Really?"}); }); }},
        {"an error in a guard", [&] { return after([] { return quorAPIController::ProcGeneralErrorDialog({}); }); }},
        {"a retry",
         [&]() -> Task<> {
             const LoadingGuard loading;
             co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eRetry,
                                                                              [&] { tasks().run(write); });
         }},
        {"a Yes callback",
         [&]() -> Task<> {
             // Show isn't awaited, so this idiom is over before OK is tapped, and the guard inside
             // the write is all that blocks the tap on Save.
             question.SetupOKOnly("Really?", "", [&] { tasks().run(write); });
             co_return (void) question.Show();
         }},
    };
    for (const auto &[name, idiom] : idioms) {
        SCOPED_TRACE(name);
        loadQml("import Mivo.Ui; AppScene { Pressable { objectName: 'Save'; property int taps; anchors.fill: parent; "
                "onClicked: ++taps } }");
        cloud.forgetRequests();
        // Held before the idiom starts, so that the write is still under way when Save is tapped
        // first.
        cloud.switches.hold("/brain");
        tasks().run(idiom());
        advance(0.4);
        if (isOnScreen("OK")) {
            // The guard around a popup has to give way while it is open, or its button couldn't be
            // tapped.
            EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
            tapText("OK");
        }
        advance(0.5);
        tap("Save");
        EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
        cloud.switches.release();
        advance(0.3);
        tap("Save");
        // Two taps, one counted: 2 would mean that the first got through during the write, 0 that
        // the block outlived it.
        EXPECT_EQ(object("Save")->property("taps"), 1);
        EXPECT_EQ(received("/brain"), 1);
    }
}

TEST_F(ErrorDialogs, APollWhoseValueNeverCameIsAFailureToo)
{
    // The answer is good here, and the general dialog would show nothing for it.
    EXPECT_EQ(outcomeOf(quorAPIController::ProcGeneralErrorDialogForPolling, exchange(brain())), "eRetry");
    cloud.switches.fail("/brain", 500);
    EXPECT_EQ(outcomeOf(quorAPIController::ProcGeneralErrorDialogForPolling, exchange(brain())),
              "eTimeoutServer retry");
}

TEST_F(ErrorDialogs, FlowsThatOverlapSilenceNothingThatFollowsThem)
{
    const ErrorsToldOnce first = ErrorsToldOnce::begin(), second = ErrorsToldOnce::begin();
    std::optional<ErrorsToldOnce::Cover> early(first), late(second);
    first.claim(ErrorPopup_Manager::eTimeoutServer);
    // The covers end in the order they began. The early one puts back what it found, no list at
    // all, and the late one then sees none and leaves it so. If it put back its own find, the
    // first flow's list would return, and the time-out claimed there would silence the popup
    // below.
    early.reset();
    late.reset();
    cloud.switches.fail("/brain", 500);
    // Passed without actions on purpose: with a retry the dialog wouldn't ask whether the error
    // was told before.
    tasks().run(quorAPIController::ProcGeneralErrorDialog(exchange(brain())));
    confirmPopup();
    EXPECT_EQ(popupsShown(), "eTimeoutServer");
}

TEST_F(ErrorDialogs, AWaitEndsWithItsSceneAndLeavesNothingBehind)
{
    // Nobody closes this popup; the change of scene alone has to end the task and take the popup
    // away.
    const TaskHandle dialog = tasks().run(quorAPIController::ProcGeneralErrorDialog(nullptr));
    loadScreen();
    EXPECT_FALSE(dialog.isRunning() || quorAPIPopupManager::Instance().IsShowErrorPopup());

    cloud.switches.hold("/brain");
    const TaskHandle waiting = tasks().run(sendWithLoadingIcon(brain()));
    advance(1);
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
    // The answer is still held, so only the end of the task can take the icon down.
    waiting.stop();
    advance(1);
    EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
}

TEST_F(ErrorDialogs, ALostSessionIsToldThenSignedOutBeforeTheAppStartsOver)
{
    connectSession();
    PlayerPref_Manager::SetString("SIGNIN", "stale");
    cloud.tokens().expire(Tokens::Id);
    cloud.switches.fail("/federated_token", 400);
    const ApiProc proc = queue().Request(brain());
    advance(2);
    // The test opens no dialog itself; the failed renewal of the token has to bring this popup.
    EXPECT_EQ(popupsShown(), "eReSignin");
    shot("re-sign-in");

    // Going back instead of tapping OK must lead to the sign-out just the same.
    pressBack();
    ASSERT_TRUE(runUntil([] { return world().sceneName() == "1001_101_boot_logo"; }));
    EXPECT_EQ(PlayerPref_Manager::GetString("SIGNIN"), "");
    EXPECT_TRUE(shared<quorAPIParam>().refreshToken.isEmpty());
    step();
    EXPECT_TRUE(proc->IsCancel());
}

} // namespace
