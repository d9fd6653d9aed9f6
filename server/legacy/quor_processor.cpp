/*
 * Sends REST operations straight to the server and carries each call through one or more attempts.
 * startCall makes a shared Call and runs perform on it; perform repeats attempt, which sends
 * through exchange and hands the answer to takeAnswer or takeFailure, and the Sequel that comes
 * back decides whether to end, show a popup, send again or refresh the token first. A Call keeps
 * its own result, while the processor's response fields are overwritten by whichever attempt came
 * last. Calls refused with a 401 share one token refresh and wait in its action list.
 */
#include "server/legacy/quor_processor.h"

#include "core/state/session_hooks.h"
#include "core/util/app_debug.h"
#include "engine/support/build.h"
#include "engine/tasks/answer.h"
#include "server/queue/answer_errors.h"
#include "server/tokens/token_manager.h"
#include "ui/popups/scene_popup.h"

using namespace quorAPIConst;
using Util::Utility::GetErrorPopupManager;
using ErrorState = ErrorPopup_Manager::ErrorState;

namespace {

// The types are deduced from the hook alone, so a caller may pass a braced list, as takeFailure
// does, and have it converted to the hook's parameter type.
template <class... Arguments>
bool allows(const std::function<bool(Arguments...)> &hook, std::type_identity_t<Arguments>... arguments)
{
    return !hook || hook(arguments...);
}

void trace(const char *operation, const QString &event)
{
    if (isDeveloperBuild)
        AppDebug::Log(QString("[quorProcessor] %1: %2").arg(operation, event));
}

// Unlike the queue, the processor keeps "errorCode" apart from the error.
void readErrorBody(LegacyResult &result)
{
    // A body that can't be read as a JSON object counts as an empty object, so a failure without a
    // usable body takes the same path.
    Json::Object body = Json::read<Json::Object>(result.answer).value_or(Json::Object());
    result.errorCode = body["errorCode"].toString();
    body.remove("errorCode");
    result.error.take(body);
}

bool isPatrolling(const LegacyResult &result)
{
    // Depends on readErrorBody having filled errorCode; before that a 403 can't be told apart from
    // other refusals.
    return result.responseCode == 403 && result.errorCode == FORBIDDEN_ERROR_CODE_PATROLLING;
}

} // namespace

// What one call carries across its attempts. It is shared by the running task, by m_sent and by
// the caller that waits, so it outlives whichever of them lets go first.
struct quorProcessor::Call {
    eRESTAPI_Method method;
    Arg_Parameters arguments;
    LegacyResult result;
    AnyRequest request;
    TaskHandle task;
    // Becomes null when that scene root is destroyed, which is how tell knows that the screen has
    // gone.
    QPointer<QObject> scene = world().sceneRoot();
    ErrorsToldOnce errorsToldOnce = ErrorsToldOnce::covering();
    double sentAt = 0;
    // True only while exchange waits for the transport. A call in its popup or waiting for a
    // refresh is off the wire and can't be stopped through this flag.
    bool isOnWire = false;
    // This and hasRepeated belong to the whole call and are not reset between attempts, which
    // keeps perform's loop finite.
    bool hasRefreshed = false;
    bool hasRepeated = false;
};

// What follows an attempt.
struct quorProcessor::Sequel {
    enum Step { End, Popup, Repeat, RefreshAndRepeat };

    // Both constructors are implicit, so a function can return a plain step or an ErrorState, and
    // the latter means Popup.
    Sequel(Step step) : step(step) {}
    Sequel(ErrorState popup) : step(Popup), popup(popup) {}

    Step step;
    ErrorState popup{};
};

Task<LegacyResult> quorProcessor::call(eRESTAPI_Method method, Arg_Parameters arguments)
{
    lowerPassFlag(method);
    const CallPointer started = startCall(method, std::move(arguments));
    // When the wait reports that the task didn't finish, the caller gets a default result instead
    // of a half-filled one.
    co_return co_await started->task ? started->result : LegacyResult();
}

void quorProcessor::RESTAPI_start(eRESTAPI_Method method, Arg_Parameters arguments, bool)
{
    startCall(method, std::move(arguments));
}

void quorProcessor::Stop_RESTAPI_process()
{
    // The last entry may have ended already, and then nothing happens: if A is on the wire and B,
    // sent after it, has ended, A goes on.
    if (!m_sent.isEmpty())
        stopIfOnWire(m_sent.last());
    bRESTAPI_start = false;
}

void quorProcessor::endSession()
{
    // The list is emptied before the calls are stopped, so nothing that runs meanwhile finds them
    // there. Calls that wait for a refresh are off the wire and are ended by RefreshToken_Reset
    // below.
    std::ranges::for_each(std::exchange(m_sent, {}), stopIfOnWire);
    bRESTAPI_start = false;
    RefreshToken_Reset();
    // Replaces only the inherited part with a fresh one, which puts its flags and stored answers
    // back to their defaults.
    static_cast<LegacyOperations &>(*this) = LegacyOperations();
}

void quorProcessor::stopIfOnWire(const CallPointer &call)
{
    if (std::exchange(call->isOnWire, false))
        call->task.stop();
}

auto quorProcessor::startCall(eRESTAPI_Method method, Arg_Parameters arguments) -> CallPointer
{
    // A popup still on view keeps the functions of the call it belongs to. tell sets them again
    // just before it shows this call's own popup.
    if (const ErrorPopup_Manager *popup = GetErrorPopupManager(); popup && popup->IsHideComplete())
        ErrorPopupSetParam(arguments.Retry_Function, arguments.TimeOut_Function);
    const CallPointer started(new Call{method, std::move(arguments)});
    started->task = run(perform(started));
    return started;
}

Task<> quorProcessor::perform(CallPointer call)
{
    Sequel sequel = co_await attempt(call);
    while (sequel.step == Sequel::Repeat || sequel.step == Sequel::RefreshAndRepeat) {
        if (sequel.step == Sequel::RefreshAndRepeat && !co_await waitForRefresh()) {
            // The result still holds the 401 of the last attempt. It is emptied so that the caller
            // sees a stopped call, and no popup follows.
            call->result = {};
            co_return;
        }
        sequel = co_await attempt(call);
    }
    if (sequel.step == Sequel::Popup)
        co_await tell(call, sequel.popup);
}

Task<> quorProcessor::tell(CallPointer call, ErrorState failure)
{
    // What a screen that has gone had asked for needs no words.
    if (!call->scene || !call->errorsToldOnce.claim(failure))
        co_return;

    // Other calls may have come between.
    ErrorPopupSetParam(call->arguments.Retry_Function, call->arguments.TimeOut_Function);
    ShowErrorPopup(failure);
    // Without a popup manager there is nothing to wait for, and popupClosed stays as it was.
    if (ErrorPopup_Manager *popup = GetErrorPopupManager()) {
        co_await untilClosed(popup);
        call->result.popupClosed = true;
    }
}

auto quorProcessor::attempt(CallPointer call) -> Task<Sequel>
{
    const Operation &row = operation(call->method);
    const Arg_Parameters &arguments = call->arguments;
    // Every attempt starts from a fresh result that already says Error, so an early return needs
    // to set the outcome only when it is something else.
    LegacyResult &result = call->result = {LegacyResult::Error};
    activeRESTAPI_apiMethod = call->method;
    responseCode = 0;
    bRESTAPI_start = false;
    shared<quorAPIParam>().federatedToken = arguments.federated_token;
    setFlag(row.notFoundFlag, false);

    if (phone().network() == Phone::Network::None) {
        trace(row.name, "no network");
        result.outcome = LegacyResult::NoNetwork;
        co_return allows(arguments.ErrorHandler.OnNoConnections) ? Sequel(ErrorState::eNotReachable) : Sequel::End;
    }
    if (!row.request) {
        AppDebug::LogError("ERROR: API Definition Error.");
        co_return Sequel::End;
    }
    // This grant never reaches exchange. It ends here whatever the outcome, without a popup or a
    // repeat from perform.
    if (call->method == post_federated_token && arguments.federated_grant_type == Federated_Grant_type_Refresh) {
        co_await refreshThroughTokenManager(call);
        co_return Sequel::End;
    }

    // The request is built anew for each attempt, so a repeat uses what the arguments and the
    // processor hold by then.
    const std::optional<HttpAnswer> answer = co_await exchange(call, row.request(arguments, *this));
    if (!answer) {
        trace(row.name, "timed out");
        result.outcome = LegacyResult::TimedOut;
        co_return allows(arguments.ErrorHandler.OnRequestTimeout) ? Sequel(ErrorState::eTimeoutServer) : Sequel::End;
    }
    responseCode = result.responseCode = answer->status;
    result.answer = answer->body.value_or(QByteArray());
    // A good status isn't enough. If takeAnswer rejects the body, a 200 goes on to takeFailure and
    // is handled like other failures there.
    if (answer->isGood() && takeAnswer(*call))
        co_return Sequel::End;
    co_return takeFailure(*call);
}

// A refresh token can be spent only once, so there is one place that spends it. That place also tells of a failure.
Task<> quorProcessor::refreshThroughTokenManager(CallPointer call)
{
    quorAPITokenManager &tokens = quorAPITokenManager::Instance();
    bRESTAPI_start = true;
    const bool isRefreshed = co_await tokens.updateToken();
    bRESTAPI_start = false;
    if (isRefreshed) {
        post_federated_token_Data_response_raw = tokens.GetPostFederatedTokenResponse();
        responseCode = 200;
        call->result = {LegacyResult::Answered, false, responseCode};
        call->result.answer = Json::write(post_federated_token_Data_response_raw);
    } else if (tokens.tokenState() == quorAPITokenManager::ERROR) {
        // The result remains the Error that attempt put there; the mark tells the caller that the
        // user has already been informed.
        call->result.popupClosed = true;
    } else {
        call->result = {};
    }
    // Raised on success, on failure and on a reset alike, so here it means that the call has
    // ended, not that it succeeded.
    post_federated_token_Data_response_pass_Flag = true;
}

// Nothing when the time is up. An answer counts however late it is seen, as after a stay in the background.
Task<std::optional<HttpAnswer>> quorProcessor::exchange(CallPointer call, AnyRequest request)
{
    const Clock &clock = world().clock();
    call->sentAt = clock.real();
    quorAPICore transport;
    transport.Request(*request);
    call->request = request;
    trace(operation(call->method).name, request->summary());

    // Ended calls stay listed until the next send. A repeated call loses its old entry here too,
    // so it stands in the list once, as the latest.
    m_sent.removeIf([](const CallPointer &sent) { return !sent->isOnWire; });
    m_sent.append(call);
    bRESTAPI_start = call->isOnWire = true;
    // At least one frame passes before the first check. With a send at 100 the limit is 120; if
    // the next frame comes at 130 and the transport is done, its answer is still returned,
    // otherwise the result is nothing.
    do
        co_await nextFrame();
    while (!transport.IsDone() && clock.real() < call->sentAt + CONST_TIME_OUT);
    bRESTAPI_start = call->isOnWire = false;
    co_return transport.IsDone() ? std::optional(transport.answer()) : std::nullopt;
}

bool quorProcessor::takeAnswer(Call &call)
{
    const Operation &row = operation(call.method);
    // An answer that tells nothing is never offered to keep. The credentials below are read from
    // the stored response, so keep must have had its turn first.
    if (tellsNothing(*call.request, call.result.answer) || (row.keep && !row.keep(*this, call.result.answer)))
        return false;
    const bool bringsCredentials = call.method == post_federated_token || call.method == post_activation;
    if (bringsCredentials) {
        const post_federated_token_Data_response &brought = post_federated_token_Data_response_raw;
        ApplyCredentials(brought.token_type, brought.id_token, brought.expires_in, brought.refresh_token,
                         call.arguments.federated_grant_type == Federated_Grant_type_Signin);
    }
    call.result.outcome = LegacyResult::Answered;
    setFlag(row.notFoundFlag, false);
    setFlag(row.passFlag, true);

    trace(row.name, "answered 200");
    // For an answer that brings credentials the text shows the status alone.
    if (QObject *text = isDeveloperBuild ? world().find("uSignInTestScene_DebugText") : nullptr)
        text->setProperty("text", "[ 200 ] " + (bringsCredentials ? QString() : QString(call.result.answer)));
    return true;
}

auto quorProcessor::takeFailure(Call &call) -> Sequel
{
    const Operation &row = operation(call.method);
    LegacyResult &result = call.result;
    // Must come first: the patrolling check, the sign-in handling and the fields below all read
    // what it fills in.
    readErrorBody(result);
    error = result.error.error;
    errorCode = result.errorCode;
    code = result.error.code;
    description = result.error.description;
    trace(row.name, QString("failed with %1 %2 %3 (%4)").arg(responseCode).arg(error, errorCode).arg(code));

    if (isPatrolling(result))
        shared<SessionHooks>().markPatrolling(call.arguments.cdid);
    if (result.responseCode == 404)
        setFlag(row.notFoundFlag, true);

    // Taken now: a sign-in that goes on as an activation leaves its arguments behind.
    const auto hook = call.arguments.ErrorHandler.OnResponseError;
    std::optional<Sequel> handled;
    if (call.method == post_federated_token)
        handled = afterRefusedSignIn(call);
    else if (isExpectedFailure(call))
        handled = Sequel::End;
    // A refused sign-in that leads to a popup or an activation counts as handled as well. row was
    // looked up before the method could change, so the flag raised is still the sign-in's.
    if (handled || call.method == delete_photos) // Some of the photos may be gone, so its caller must look too.
        setFlag(row.passFlag, true);
    if (handled && result.responseCode == 404)
        result.outcome = LegacyResult::NotFound;

    // The hook is also told of handled failures, but its answer counts only for the others. It
    // runs before the retry marks are set, so it sees hasRefreshed as false on the first 401 and
    // true on a second.
    const bool isAllowed =
        allows(hook, {result.responseCode, result.error.error, result.error.code, result.error.description,
                      call.hasRefreshed, call.arguments.RequestContext.RetryCount_502 > 0});
    return handled ? *handled : isAllowed ? afterUnexpectedFailure(call) : Sequel::End;
}

bool quorProcessor::isExpectedFailure(const Call &call)
{
    const Operation &row = operation(call.method);
    // An operation with such a flag is decided by it alone on a 404, even if its row lists 404 as
    // expected. Reading it lowers it, so it excuses one 404.
    if (call.result.responseCode == 404 && row.ignoreNotFoundFlag)
        return std::exchange(this->*row.ignoreNotFoundFlag, false);
    if (call.method == post_users_robots && isPatrolling(call.result))
        return false;
    return row.expectedFailures.contains(call.result.responseCode) || row.expectedFailures.contains(everyFailure);
}

// Nothing when it is to be treated like any other failure.
auto quorProcessor::afterRefusedSignIn(Call &call) -> std::optional<Sequel>
{
    const QString &reason = call.result.error.error;
    if (call.result.responseCode == 502)
        return std::nullopt;
    if (reason == ERROR_ACCOUNT_NEED_ACTIVATION) {
        m_activationCode = quorAPIRequest_PostFederatedToken::activationCodeIn(call.result.answer);
        call.method = post_activation;
        // Only the retry function survives; the hooks, tokens and other arguments of the sign-in
        // are dropped before the same call is sent as an activation.
        call.arguments = {.Retry_Function = call.arguments.Retry_Function};
        return Sequel::Repeat;
    }
    if (reason == ERROR_AUTH_INVALID_TOKEN) {
        if (!m_refresh.isRunning())
            return std::nullopt;
        // The window is fixed when the refresh starts and isn't moved by a retry. For a refresh
        // begun at 100 it ends at 130: a sign-in sent at 125 restarts the refresh, one sent at 131
        // leads to the popup.
        if (call.sentAt <= m_refreshEndTime) {
            RefreshTokenRetry();
            return Sequel::End;
        }
    }
    RefreshToken_Reset();
    return ErrorState::eReSignin;
}

// After a lost answer, for what does no harm when it comes twice.
bool quorProcessor::mayRepeat(Call &call)
{
    constexpr eRESTAPI_Method harmless[] = {put_users_settings, post_user_id_eulaAgreement, post_devices_message};
    // The mark is set only for a listed method, and the second lost answer finds it set and gives
    // false.
    return std::ranges::count(harmless, call.method) > 0 && !std::exchange(call.hasRepeated, true);
}

auto quorProcessor::afterUnexpectedFailure(Call &call) -> Sequel
{
    const qint64 status = call.result.responseCode;
    if (status == 401 && !std::exchange(call.hasRefreshed, true))
        return Sequel::RefreshAndRepeat;
    if (status == 0 && mayRepeat(call))
        return Sequel::Repeat;
    // The count is compared before it grows: 0 < 1 repeats, then 1 < 1 fails and a second 502
    // becomes a popup.
    if (status == 502 && call.arguments.RequestContext.RetryCount_502++ < 1)
        return Sequel::Repeat;
    return errorOfAnswer(*call.request, status, isPatrolling(call.result));
}

// False when the refresh was reset.
Task<bool> quorProcessor::waitForRefresh()
{
    // Noted before joining, because a reset drops the action and the answer would then never be
    // given. The changed count wakes the wait instead and makes it return false.
    const int resetsBefore = m_refreshResets;
    Answer<bool> ended;
    RefreshToken([give = ended.giver()] { give(true); });
    co_await until([&] { return ended.isGiven() || m_refreshResets != resetsBefore; });
    co_return m_refreshResets == resetsBefore;
}

void quorProcessor::RefreshToken(std::function<void()> retryAction)
{
    // Added before the check, so a call that comes during a refresh joins it instead of starting
    // another.
    m_RetryActionList.append(std::move(retryAction));
    if (m_refresh.isRunning())
        return;
    m_refreshEndTime = world().clock().real() + CONST_REFRESH_TOKEN_UPDATE_TIME_OUT;
    m_refresh = run(refresh());
}

void quorProcessor::RefreshTokenRetry()
{
    // The action list is left alone, so those who waited for the stopped refresh are served by the
    // new one.
    m_refresh.stop();
    m_refresh = run(refresh());
}

void quorProcessor::RefreshToken_Reset()
{
    m_refresh.stop();
    m_RetryActionList.clear();
    ++m_refreshResets;
}

Task<> quorProcessor::refresh()
{
    co_await quorAPITokenManager::Instance().updateToken();
    m_refresh = {}; // An action may ask for the next one.
    // The list is taken out first, so an action added by one of these waits for the next refresh
    // and doesn't disturb the loop.
    for (const auto &action : std::exchange(m_RetryActionList, {})) {
        if (action)
            action();
    }
}

void quorProcessor::ApplyCredentials(const QString &tokenType, const Secret &idToken, int expiresIn,
                                     const Secret &refreshToken, bool isSignIn)
{
    quorAPITokenManager::Instance().takeCredentials({tokenType, idToken, expiresIn, refreshToken}, isSignIn);
    shared<SessionHooks>().authorizeUsageEvents(idToken);
}

void quorProcessor::SetFederatedRefreshToken(const Secret &token)
{
    shared<quorAPIParam>().refreshToken = token;
}

void quorProcessor::SetSsid(const Secret &ssid)
{
    shared<quorAPIParam>().ssid = ssid;
}

std::optional<QString> quorProcessor::GetCuidByIdtoken(const Secret &idToken)
{
    const auto claims = quorAPITokenManager::GetTokenPayload(idToken);
    // A payload whose "sub" is missing or not a string is treated like a token that can't be
    // decoded.
    if (claims && (*claims)["sub"].isString())
        return (*claims)["sub"].toString();
    AppDebug::LogError("The ID token names no user");
    return std::nullopt;
}

void quorProcessor::ShowErrorPopup(ErrorState state)
{
    bRESTAPI_start = false;
    if (ErrorPopup_Manager *popup = GetErrorPopupManager())
        popup->ShowPopup(state, true, 0);
    else
        AppDebug::LogError("Processor_Error_Canvasが見つかりません");
}

void quorProcessor::ErrorPopupSetParam(std::function<void()> retry, std::function<void()> timeOut)
{
    if (ErrorPopup_Manager *popup = GetErrorPopupManager()) {
        popup->SetParam(std::move(retry));
        popup->SetTimeOutCallback(std::move(timeOut));
    }
}

bool quorProcessor::IsShowErrorPopup() const
{
    const ErrorPopup_Manager *popup = GetErrorPopupManager();
    return popup && popup->IsShowPopup();
}

void quorProcessor::setFlag(Flag flag, bool value)
{
    // Rows without a flag hold a null member pointer, which must not be followed; checking here
    // spares the callers.
    if (flag)
        this->*flag = value;
}

quorProcessor &Util::Utility::GetQuorProcessor()
{
    return quorProcessor::GetInstance();
}

#include "moc_quor_processor.cpp"
