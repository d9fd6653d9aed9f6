/*
 * Takes one request from its first send to its end. After send(), each call of Ctrl() looks for a
 * timeout or an answer and then either ends the request or sets m_retry, which asks for another
 * send(). The end time doubles as the done flag: once it is set, waiters go on and the timers
 * stand still.
 */
#include "server/queue/api_proc.h"

#include "core/state/session_hooks.h"
#include "engine/support/build.h"
#include "engine/support/log.h"
#include "server/queue/answer_errors.h"
#include "server/queue/api_controller.h"
#include "server/tokens/token_manager.h"
#include "ui/loading/loading_icon.h"

namespace {

// Takes the pointer by value, so the coroutine keeps the request alive even if the caller drops
// its handle while waiting.
Task<> waitFor(std::shared_ptr<const quorAPIProc> proc)
{
    co_await until([&] { return proc->IsDone(); });
}

Task<> behindLoadingIcon(Task<> wait)
{
    // Lives in the coroutine's frame, so it is released when the wait ends, also by an exception.
    const LoadingGuard loading;
    co_await wait;
}

void trace(const quorAPIProc &proc, const QString &event)
{
    if (isDeveloperBuild) {
        Log::debug(QString("[quorAPI] %1 %2 (%3 running)")
                       .arg(proc.IAPI().GetRequest().summary(), event)
                       .arg(quorAPIController::Instance().RequestCount()));
    }
}

// Or one that is about to begin.
bool hasSession()
{
    const auto &session = shared<quorAPIParam>();
    return !session.idToken.isEmpty() || !session.refreshToken.isEmpty()
           || quorAPITokenManager::Instance().isTokenUpdating();
}

} // namespace

bool isRefusal(qint64 status)
{
    // So 404 is a refusal, while 408, 429, 500 and 0 are not: the same request may succeed later.
    constexpr int requestTimeout = 408, tooManyRequests = 429;
    return status >= 400 && status < 500 && status != requestTimeout && status != tooManyRequests;
}

Task<> quorAPIProc::WaitUntilDone() const
{
    return waitFor(shared_from_this());
}

Task<> quorAPIProc::WaitUntilDoneWithLoadingIcon() const
{
    return behindLoadingIcon(WaitUntilDone());
}

void quorAPIProc::Cancel()
{
    if (!m_started)
        CancelFromSystem();
    else if (!IsDone())
        m_cancel = true;
}

void quorAPIProc::CancelFromSystem()
{
    // Keeps the outcome of a finished request: it can't turn into a cancelled one afterwards.
    if (IsDone())
        return;
    m_cancel = true;
    end(world().clock().real());
}

void quorAPIProc::SetNetworkError()
{
    m_networkError = true;
    end(world().clock().real());
}

void quorAPIProc::send()
{
    m_retry = false;
    m_lastLook = world().clock().real();
    m_requestUnwatched = 0;
    // Only the first send sets ProcStartTime. Retry() leaves it alone, so the limit for the whole
    // request runs on across resends, while the limit for a single send starts anew.
    if (std::exchange(m_sent, true))
        m_api.Retry();
    else
        m_api.RequestCore(false);
    trace(*this, "sent");
}

void quorAPIProc::Ctrl()
{
    const double now = world().clock().real(); // Read first: an answer found in time must not end as late.
    const double sinceLastLook = now - std::exchange(m_lastLook, now);
    // Takes the gap since the last look off both timers. If 63 s have passed since the send and
    // the last look was 60 s ago, the request timer falls to 3 s and the answer still counts. The
    // gaps add up for the whole request, but send() resets that of the single one.
    if (IsTimeout() && m_api.IsDone()) { // There are no frames in the background, but answers come all the same.
        m_procUnwatched += sinceLastLook;
        m_requestUnwatched = sinceLastLook;
    }
    if (IsTimeout()) {
        end(world().clock().real());
        return trace(*this, "timed out");
    }
    if (!m_api.IsDone())
        return;

    m_api.MemoryResponse();
    // A good status isn't enough: an answer that tells nothing for this request is handled as a
    // failure.
    m_success = m_api.isGood() && !tellsNothing(m_api.GetRequest(), m_api.GetResponseBytes());
    if (!m_success) {
        if (m_api.isRefusedForPatrol())
            shared<SessionHooks>().markPatrolling(m_api.GetRequest().Cdid());
        // Has to run before the next step, which compares the error name found here.
        m_error.AnalyzeErrorResponse(m_api.GetResponseRaw());
        m_refusedForGood = status() == 401
                           && (!m_api.GetRequest().IsUseUserToken() || !hasSession()
                               || m_error.error == quorAPIConst::ERROR_ACCOUNT_NEED_ACTIVATION);
        m_retry = !DisableRetryAndUpdateToken && wantsRetry();
    }
    if (!m_retry)
        end(now);
    trace(*this, QString("answered %1 after %2 s").arg(status()).arg(GetProcTimer(), 0, 'f', 3));
}

bool quorAPIProc::wantsRetry()
{
    quorAPIContext &context = m_api.context();
    // Both cases share one extra try: after a 502 has used it up, a lost connection ends the
    // request.
    const bool isWorthAnother = status() == 502 || (status() == 0 && m_api.GetRequest().mayComeTwice());
    if (isWorthAnother && context.RetryCount_502 < 1) {
        ++context.RetryCount_502;
        return true;
    }
    if (status() != 401 || m_refusedForGood)
        return false;

    ++m_refusedTokens;
    quorAPITokenManager &tokens = quorAPITokenManager::Instance();
    // Compares the last token update with this send. Updated at 100 and sent at 105, the newest
    // token was refused, so a new one is requested; updated at 107, the resend simply picks up the
    // newer one.
    if (tokens.GetTokenUpdateTime() <= context.RequestStartTime) // Otherwise a newer token is already there.
        tokens.RequestUpdateToken();
    return true;
}

double quorAPIProc::pauseBeforeRetry() const
{
    // The first refused token is followed by a resend without pause; from the second on there is
    // one, so that repeated refusals don't follow each other at full speed.
    return status() == 401 && m_refusedTokens > 1 ? quorAPIConst::REFUSED_TOKEN_PAUSE : 0;
}

void quorAPIProc::end(double time)
{
    m_endTime = time;
    m_retry = false;
    // Aborts an exchange that still runs. An answer stored by MemoryResponse() stays readable.
    m_api.Dispose();
}

double quorAPIProc::timeSince(double start) const
{
    // Zero until the first send, so time spent in the queue doesn't count towards the limits.
    return !m_sent ? 0 : (m_endTime ? *m_endTime : world().clock().real()) - start;
}
