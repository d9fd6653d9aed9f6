#include "server/queue/patient_request.h"

bool isPassingFault(const quorAPIProc &proc)
{
    constexpr int requestTimeout = 408, tooManyRequests = 429;
    const qint64 status = proc.status();
    return !proc.IsErrorResponse() || status < 400 || status >= 500 || status == requestTimeout
           || status == tooManyRequests;
}

bool hasLostAnswer(const quorAPIProc &proc)
{
    return !proc.IsCancel() && !proc.IsNetworkError() && (proc.IsTimeout() || proc.status() == 0);
}
