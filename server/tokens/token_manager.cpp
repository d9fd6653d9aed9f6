/*
 * Exchanges a sign-in token or the stored refresh token for new credentials, one exchange at a
 * time, and puts them into the shared session. RequestUpdateToken() starts UpdateTokenCore(),
 * which goes through exchangeToken() and, if the server asks for it, activate(); both send by way
 * of sendAhead(). Credentials that arrive go to takeCredentials(), which fills the shared
 * quorAPIParam and the preferences. m_state keeps a second exchange from starting, and the
 * controller's count of cancellations, noted at the start, tells the later steps whether the
 * update has been cancelled meanwhile.
 */
#include "server/tokens/token_manager.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/session_hooks.h"
#include "engine/support/log.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/open_popup.h"

namespace {

const post_federated_token_Data_response &credentialsIn(const post_federated_token_Data_response &answer)
{
    return answer;
}

const post_federated_token_Data_response &credentialsIn(const post_activation_Data_response &answer)
{
    return answer.credentials;
}

// A parsed answer without an id_token counts as none, so an empty JSON object doesn't overwrite
// the session. The credentialsIn() overloads let both kinds of answer share this test.
template <class Answer> std::optional<Answer> readCredentials(const quorAPIProc &proc)
{
    const std::optional<Answer> answer = proc.read<Answer>();
    return answer && !credentialsIn(*answer).id_token.isEmpty() ? answer : std::nullopt;
}

} // namespace

void quorAPITokenManager::RequestUpdateToken(std::optional<Secret> signinToken, std::optional<Secret> ssid)
{
    Log::debug(signinToken ? "[quorAPITokenManager] Update with a sign-in token" : "[quorAPITokenManager] Refresh");
    run(UpdateTokenCore(std::move(signinToken), std::move(ssid)));
}

Task<bool> quorAPITokenManager::updateToken(std::optional<Secret> signinToken, std::optional<Secret> ssid)
{
    // The count tells success apart from cancellation, since both end in STABLE. When another
    // update is running, these tokens are dropped and its result is reported instead.
    const int updatesBefore = m_updates;
    RequestUpdateToken(std::move(signinToken), std::move(ssid));
    co_await until([this] { return !isTokenUpdating(); });
    co_return m_updates > updatesBefore;
}

bool quorAPITokenManager::IsEnableFederatedToken() const
{
    return m_state == STABLE && !shared<quorAPIParam>().federatedToken.isEmpty();
}

bool quorAPITokenManager::IsEnableRefreshToken() const
{
    return m_state == STABLE && !shared<quorAPIParam>().refreshToken.isEmpty();
}

post_federated_token_Data_response quorAPITokenManager::GetPostFederatedTokenResponse() const
{
    const auto &session = shared<quorAPIParam>();
    return {session.tokenType, session.idToken, m_expiresIn, session.refreshToken};
}

void quorAPITokenManager::takeCredentials(const post_federated_token_Data_response &credentials, bool isSignIn)
{
    auto &session = shared<quorAPIParam>();
    session.tokenType = credentials.token_type;
    session.idToken = credentials.id_token;
    if (isSignIn || !credentials.refresh_token.isEmpty()) // Otherwise the old one stays valid.
        session.refreshToken = credentials.refresh_token;
    m_expiresIn = credentials.expires_in;
    PlayerPref_Manager::SetString("SIGNIN", session.refreshToken.reveal());
    PlayerPref_Manager::SetString("SIGNIN_SSID", session.ssid.reveal());
    PlayerPref_Manager::Save();
    // A refresh leaves the user's identity alone. A sign-in with an unreadable token empties it
    // rather than keeping the previous user's.
    if (isSignIn) {
        const Json::Object claims = GetTokenPayload(session.idToken).value_or(Json::Object());
        session.cuid = sub = claims["sub"].toString();
        iss = claims["iss"].toString();
        sub_type = claims["sub_type"].toString();
    }
    m_updateTime = world().clock().real();
    ++m_updates;
}

std::optional<Json::Object> quorAPITokenManager::GetTokenPayload(const Secret &idToken)
{
    const QByteArray payload = AlignLength(idToken.reveal().section('.', 1, 1)).toLatin1();
    return Json::read<Json::Object>(QByteArray::fromBase64(payload, QByteArray::Base64UrlEncoding));
}

QString quorAPITokenManager::AlignLength(const QString &base64)
{
    // Rounds up to a multiple of four: 22 characters give (22 + 3) / 4 * 4 = 24, so two '=' are
    // added; 24 stay 24.
    return base64.leftJustified((base64.size() + 3) / 4 * 4, '=');
}

void quorAPITokenManager::update()
{
    const double now = world().clock().real();
    if (now - m_lastCheck < UPDATE_CHECK_TIMER)
        return;
    m_lastCheck = now;
    if (shared<SessionHooks>().takeUsageEventsWishForToken())
        RequestUpdateTokenFromPlugin();
}

Task<> quorAPITokenManager::UpdateTokenCore(std::optional<Secret> signinToken, std::optional<Secret> ssid)
{
    const auto &hooks = shared<SessionHooks>();
    if (m_state != UPDATING) {
        // Set before the first wait, so that a second call in the meantime finds it and skips the
        // exchange.
        m_state = UPDATING;
        m_timesCancelledBefore = quorAPIController::Instance().timesCancelled();
        const TaskHandle sign = run(showLongWait());
        const Outcome outcome =
            co_await exchangeToken(quorAPIRequest_PostFederatedToken(signinToken, ssid), signinToken.has_value());
        sign.stop();
        const bool isLost = outcome == Outcome::Refused || outcome == Outcome::Unreachable;
        if (isLost) {
            Log::warning("[quorAPITokenManager] The session can't be kept");
            const bool isRefused = outcome == Outcome::Refused;
            // Noted before the popup, as the session may change while it is open. A refused
            // sign-in token leaves this false, and signOut() is then told not to forget.
            const bool hasOfferedRefreshToken = !signinToken && !shared<quorAPIParam>().refreshToken.isEmpty();
            co_await hooks.showLostSessionPopup(isRefused);
            hooks.signOut(isRefused && hasOfferedRefreshToken);
        }
        // Only now, after popup and sign-out: until then further updates are dropped and
        // updateToken() keeps waiting.
        m_state = isLost ? ERROR : STABLE;
        if (outcome == Outcome::Cancelled)
            co_return;
    }
    // Reached also when an update was already running; the token passed on is then the one still
    // held.
    hooks.authorizeUsageEvents(shared<quorAPIParam>().idToken);
}

// Every request waits for the new token, also those for which the screen shows no sign of waiting.
Task<> quorAPITokenManager::showLongWait()
{
    co_await realSeconds(UNNOTICED_WAIT);
    for (;;) {
        co_await until([] {
            return !Util::Utility::IsShowLoadingIcon() && !UIDisabledManager::Enable() && !OpenPopup::topmost();
        });
        const LoadingGuard loading(false);
        const QPointer scene = world().sceneRoot(); // The next one may get its address.
        // Leaving the loop body drops the guard and its icon before the next round looks for a
        // free screen; otherwise that round would wait for its own icon.
        co_await until([=] { return world().sceneRoot() != scene; });
    }
}

auto quorAPITokenManager::exchangeToken(quorAPIRequest_PostFederatedToken request, bool isSignIn) -> Task<Outcome>
{
    const double began = world().clock().real();
    for (;;) {
        // Judged before sending: a try begun at 10 seconds whose refusal is seen at 70, after a
        // stay in the background, is still followed by another.
        const bool isLastTry = world().clock().real() - began > TIMEOUT;
        const ApiProc proc = co_await sendAhead(request);
        if (!proc)
            co_return Outcome::Cancelled;
        if (const auto answer = readCredentials<post_federated_token_Data_response>(*proc)) {
            takeCredentials(*answer, isSignIn);
            co_return Outcome::Updated;
        }
        if (proc->isPassingFault())
            co_return Outcome::Unreachable;

        const QString error = proc->GetErrorResponse().error;
        if (error == quorAPIConst::ERROR_ACCOUNT_NEED_ACTIVATION)
            co_return co_await activate(request.activationCodeIn(proc->IAPI().GetResponseBytes()), isSignIn);
        const bool hasToken = isSignIn || !shared<quorAPIParam>().refreshToken.isEmpty(); // None never turns valid.
        if (error != quorAPIConst::ERROR_AUTH_INVALID_TOKEN || !hasToken || isLastTry)
            co_return Outcome::Refused;
        if (co_await until([this] { return isCancelled(); }, quorAPIConst::REFUSED_TOKEN_PAUSE))
            co_return Outcome::Cancelled;
    }
}

auto quorAPITokenManager::activate(Secret code, bool isSignIn) -> Task<Outcome>
{
    if (code.isEmpty())
        co_return Outcome::Refused;
    const ApiProc proc = co_await sendAhead(quorAPIRequest_PostActivation(code));
    if (!proc)
        co_return Outcome::Cancelled;
    const auto answer = readCredentials<post_activation_Data_response>(*proc);
    if (!answer)
        co_return proc->isPassingFault() ? Outcome::Unreachable : Outcome::Refused;
    takeCredentials(answer->credentials, isSignIn);
    // After takeCredentials(), which on a sign-in sets cuid from the token's claims; the userId of
    // the answer has the last word.
    shared<quorAPIParam>().cuid = answer->userId;
    co_return Outcome::Updated;
}

// Tries again a few times after a passing fault. None when cancelled. An answer that came just before a sign-out counts
// as cancelled too, or it would undo that.
template <class Request> Task<ApiProc> quorAPITokenManager::sendAhead(Request request)
{
    constexpr double longestPause = 8, patience = 20; // One silent request uses it up.
    const double began = world().clock().real();
    // Pauses of 1, 2, 4 and 8 seconds make five tries at most; the fifth has pause = 16 and is the
    // last. Past 20 seconds the next try is the last, whatever its pause.
    for (double pause = 1;; pause *= 2) {
        const bool isLastTry = pause > longestPause || world().clock().real() - began > patience;
        const ApiProc proc = quorAPIController::Instance().Request(request, quorAPIController::HIGH, false, false);
        proc->DisableRetryAndUpdateToken = true; // A refusal would wait for the very update that it belongs to.
        co_await proc->WaitUntilDone();
        if (isCancelled())
            co_return nullptr;
        if (!proc->isPassingFault() || readCredentials<typename Request::ResponseBody>(*proc) || isLastTry)
            co_return proc;
        if (co_await until([this] { return isCancelled(); }, pause))
            co_return nullptr;
    }
}

bool quorAPITokenManager::isCancelled() const
{
    // Compares counts, so a cancellation between two looks isn't missed, even when it is long
    // over.
    return quorAPIController::Instance().timesCancelled() != m_timesCancelledBefore;
}
