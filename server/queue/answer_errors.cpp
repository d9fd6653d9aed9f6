#include "server/queue/answer_errors.h"

#include "core/json/json.h"

namespace {

bool isAskedOfRobot(const IquorAPIRequest &request)
{
    const QString address = request.URL();
    const bool namesRobot = address.contains("/robots/") || address.contains("/devices/");
    return namesRobot && request.Cuid().isEmpty()
           && !address.startsWith(quorAPIConst::addressOf(quorAPIConst::QUOR_PHOTO_SERVER));
}

bool lacks(const QByteArray &answer, const QString &member)
{
    const auto record = Json::read(answer);
    return record && (*record)[member].isNull();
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
    const bool isRead = request.Type() == quorAPIConst::QUOR_API_TYPE::GET;
    if (!isAskedOfRobot(request) || !(isRead || request.URL().endsWith("/execute")))
        return false;
    const bool isSettings = request.URL().endsWith("/systemSetting");
    return answer.trimmed() == "{}" || (isSettings && lacks(answer, "systemSetting"));
}
