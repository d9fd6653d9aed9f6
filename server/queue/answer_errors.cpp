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

// What an answer can't do without, by the end of its address. A last slash stands for an id.
bool lacksItsData(const QString &address, const QByteArray &answer)
{
    constexpr std::pair<const char *, const char *> indispensable[] = {{"/systemSetting", "systemSetting"},
                                                                       {"/backupBioInfo", "enableBackupBioInfo"},
                                                                       {"/contentList", "contentList"},
                                                                       {"/photos", "items"},
                                                                       {"/settings", "setting"},
                                                                       {"/healthAlerts", "alerts"},
                                                                       {"/shadow/state", "state"},
                                                                       {"/messages", "messages"},
                                                                       {"/permission/public_share", "permit"},
                                                                       {"/currency", "currency"},
                                                                       {"/currencyProducts", "products"},
                                                                       {"/itemProducts", "products"},
                                                                       {"/items", "itemList"},
                                                                       {"/encyclopediaFoods", "items"},
                                                                       {"/encyclopediaFoods/", "foodDetail"},
                                                                       {"/stampCards", "selectedStampCard"}};
    const QString path = address.section('?', 0, 0);
    for (const auto &[end, member] : indispensable) {
        if (path.endsWith(end) || path.left(path.lastIndexOf('/') + 1).endsWith(end)) {
            const auto record = Json::read(answer);
            const Json::Value status = record ? (*record)["statusInfo"] : Json::Value();
            const bool isRefusedByShop =
                !status.isNull() && (status["isSuccess"].toInt(0) != 1 || status["code"].toInt(0) != 0);
            return record && record->isObject() && (*record)[member].isNull() && !isRefusedByShop;
        }
    }
    return false;
}

// The same of the friend service, by the field that was asked for. A refusal rightly comes without: it has words of its
// own.
bool lacksItsBody(const IquorAPIRequest &request, const QByteArray &answer)
{
    constexpr std::pair<const char *, const char *> indispensable[] = {{"robotFriends", "friends"},
                                                                       {"candidateRobotFriends", "friends"},
                                                                       {"tutorialStatus", "tutorialStatus"},
                                                                       {"userItems", "itemList"}};
    if (request.URL() != quorAPIConst::addressOf(quorAPIConst::QUOR_FRIEND_SERVER))
        return false;
    const QString question = request.BodyString();
    for (const auto &[field, member] : indispensable) {
        if (!question.contains(field + QString("(")))
            continue;
        const Json::Value envelope = Json::read(answer).value_or(Json::Value());
        const Json::Value &asked = envelope["data"][field];
        return envelope["data"].isObject() && envelope["errors"].isNull()
               && asked["response"]["result"].toString("SUCCESS") == "SUCCESS" && asked["body"][member].isNull();
    }
    return false;
}

// A GraphQL service names whatever it was asked for, if only as null.
bool answersNoField(const QByteArray &answer)
{
    return answer.size() < 32 && QByteArray(answer).replace(' ', "").trimmed() == R"({"data":{}})";
}

// A refusal that came with a 200.
bool isErrorBody(const QByteArray &answer)
{
    constexpr qsizetype longest = 4096;
    constexpr const char *members[] = {"error", "errorCode", "code", "description", "summary"};
    const auto body = answer.size() < longest ? Json::read<Json::Object>(answer) : std::nullopt;
    return body && (!(*body)["error"].isNull() || !(*body)["errorCode"].isNull())
           && std::ranges::all_of(
               *body, [&](const Json::Object::Entry &member) { return std::ranges::count(members, member.first) > 0; });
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
    const bool isEmpty = answer.trimmed() == "{}" && isAskedOfRobot(request);
    return isErrorBody(answer) || answersNoField(answer) || (isEmpty && (isRead || request.URL().endsWith("/execute")))
           || (isRead && lacksItsData(request.URL(), answer)) || lacksItsBody(request, answer);
}
