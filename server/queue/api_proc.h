#pragma once

#include "engine/tasks/task.h"
#include "server/queue/api_transport.h"
#include "server/queue/errors_told_once.h"

// The service can't or won't do what was asked. Of an order to a robot, mostly because it can't reach that.
bool isRefusal(qint64 status);

// The handle of one request: the queue drives it, and the caller waits on it and reads the outcome.
class quorAPIProc : public std::enable_shared_from_this<quorAPIProc> {
public:
    explicit quorAPIProc(AnyRequest request, const quorAPIContext &context = {}) : m_api(std::move(request), context) {}

    // These can be changed until the request starts.
    bool DisableRetryAndUpdateToken = false;
    void setProcTimeoutTime(double seconds) { m_procTimeout = seconds; }
    void setRequestTimeoutTime(double seconds) { m_requestTimeout = seconds; }

    const ErrorsToldOnce errorsToldOnce = ErrorsToldOnce::covering();

    Task<> WaitUntilDone() const;
    // Blocks input meanwhile.
    Task<> WaitUntilDoneWithLoadingIcon() const;
    // A queued request is done at once, a running one in the next frame.
    void Cancel();

    bool IsDone() const { return m_endTime.has_value(); }
    bool IsSuccess() const { return m_success; }
    bool IsSuccessOr404() const { return m_success || status() == 404; }
    bool IsCancel() const { return m_cancel; }
    bool IsRetry() const { return m_retry; }
    bool IsNetworkError() const { return m_networkError; }
    // A 401 that no fresh token could mend: the request takes none, or nobody is signed in.
    bool isRefusedForGood() const { return m_refusedForGood; }
    bool IsErrorResponse() const { return !m_success && !m_networkError && !IsTimeout(); }
    // Whatever isn't the server's refusal: no answer, one that says nothing, or one from a server in trouble.
    bool isPassingFault() const { return !IsErrorResponse() || !isRefusal(status()); }
    // It was sent, and nobody heard what came of it: the server may have done it all the same.
    bool hasLostAnswer() const { return !m_cancel && !m_networkError && (IsTimeout() || status() == 0); }

    // Seconds since the first and the latest send. They stop when the request ends.
    double GetProcTimer() const { return timeSince(m_api.GetContext().ProcStartTime + m_procUnwatched); }
    double GetRequestTimer() const { return timeSince(m_api.GetContext().RequestStartTime + m_requestUnwatched); }
    bool IsProcTimeout() const { return m_procTimeout <= GetProcTimer(); }
    bool IsRequestTimeout() const { return m_requestTimeout <= GetRequestTimer(); }
    bool IsTimeout() const { return IsProcTimeout() || IsRequestTimeout(); }

    // The answer; nothing when the request failed or its answer can't be read as T.
    template <class T> std::optional<T> read() const
    {
        std::optional<T> answer = m_success ? m_api.GetResponse<T>() : std::nullopt;
        m_unreadable = m_success && !answer;
        return answer;
    }
    // Successful, and the last read() could make sense of it.
    bool isAnswered() const { return m_success && !m_unreadable; }
    qint64 status() const { return m_api.GetResponseCode(); }
    float progress() const { return IsDone() ? 1 : m_api.Progress(); }
    const IquorAPI &IAPI() const { return m_api; }
    const quorAPIResponse_Error &GetErrorResponse() const { return m_error; }

private:
    friend class quorAPIController;

    void send();
    void Ctrl();
    bool wantsRetry();
    double pauseBeforeRetry() const;
    void CancelFromSystem();
    void SetNetworkError();
    void end(double time);
    double timeSince(double start) const;

    quorAPI m_api;
    quorAPIResponse_Error m_error;
    double m_procTimeout = quorAPIConst::GENERAL_PROC_TIME_OUT;
    double m_requestTimeout = quorAPIConst::GENERAL_REQUEST_TIME_OUT;
    std::optional<double> m_endTime;
    double m_lastLook = 0;
    double m_procUnwatched = 0, m_requestUnwatched = 0; // How long answers lay unseen.
    mutable bool m_unreadable = false;
    int m_refusedTokens = 0;
    bool m_started = false, m_sent = false, m_refusedForGood = false;
    bool m_cancel = false, m_retry = false, m_success = false, m_networkError = false;
};

using ApiProc = std::shared_ptr<quorAPIProc>;
