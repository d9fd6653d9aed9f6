#include "server/queue/answer_errors.h"

namespace {

bool isAskedOfRobot(const IquorAPIRequest &request)
{
    const QString address = request.URL();
    const bool namesRobot = address.contains("/robots/") || address.contains("/devices/");
    return namesRobot && request.Cuid().isEmpty()
           && !address.startsWith(quorAPIConst::addressOf(quorAPIConst::QUOR_PHOTO_SERVER));
}

} // namespace

ErrorPopup_Manager::ErrorState errorOfAnswer(const IquorAPIRequest &request, qint64 status, bool isPatrolling)
{
    using enum ErrorPopup_Manager::ErrorState;
    if (isPatrolling)
        return ePatrolling;
    if (status == 0)
        return eResponseZero;
    if (status == 503)
        return eMaintenance;
    const bool isRefusal = status >= 400 && status < 500;
    return isRefusal && isAskedOfRobot(request) ? eRetry : eTimeoutServer;
}

bool tellsNothing(const IquorAPIRequest &request, const QByteArray &answer)
{
    // Of the other orders, the status alone tells of success.
    const bool awaitsData = request.Type() == quorAPIConst::QUOR_API_TYPE::GET || request.URL().endsWith("/execute");
    return awaitsData && isAskedOfRobot(request) && answer.trimmed() == "{}";
}
