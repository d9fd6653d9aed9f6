/*
 * Judges answers by the request's address, method and body as well as by the status.
 * errorOfAnswer() picks the popup's state by the first rule that fits, and tellsNothing() looks
 * into short JSON objects for refusals and missing data. Neither keeps any state.
 */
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

// One of the first three members must say something, and no member outside the list may be there:
// {"code": 5, "description": "x"} is a refusal, but {"code": 5, "name": "x"} is a record that
// happens to have a code.
bool isRefusal(const Json::Object &answer)
{
    constexpr const char *members[] = {"error", "errorCode", "code", "description", "summary"};
    const auto says = [&](const char *name) {
        const Json::Value &value = answer[name];
        return !value.isNull() && value != Json::Value("") && value != Json::Value(0);
    };
    return (says("error") || says("errorCode") || says("code"))
           && std::ranges::all_of(answer, [&](const Json::Object::Entry &member) {
                  return std::ranges::count(members, member.first) > 0;
              });
}

// The friend service says of each question how it went, and then what it has found, if only null.
bool lacksBody(const Json::Object::Entry &field)
{
    // A missing result counts as success, so such a field needs a body too; one that reports a
    // failure may do without.
    const bool isSuccess = field.second["response"]["result"].toString("SUCCESS") == "SUCCESS";
    return isSuccess && !field.second.toObject().contains("body");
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
    // A 404 for a robot's address gives eRetry; the same 404 elsewhere, or a 500 from anywhere,
    // gives eTimeoutServer.
    const bool isRefusal = status >= 400 && status < 500;
    return isRefusal && isAskedOfRobot(request) ? eRetry : eTimeoutServer;
}

bool tellsNothing(const IquorAPIRequest &request, const QByteArray &answer)
{
    // A longer answer is taken to say something and isn't parsed here.
    constexpr qsizetype longest = 4096;
    const auto record = answer.size() < longest ? Json::read<Json::Object>(answer) : std::nullopt;
    // True for a refusal, false for what is too long or no JSON object.
    if (!record || isRefusal(*record))
        return record.has_value();
    if (request.Type() == quorAPIConst::GET) // A file may be empty.
        return record->isEmpty()
               && !request.URL().startsWith(quorAPIConst::addressOf(quorAPIConst::QUOR_STATIC_SERVER));
    const QString question = request.Type() == quorAPIConst::POST ? request.BodyString() : QString();
    if (!question.startsWith(R"({"query":)")) // Of an order, the status alone tells of success.
        return false;

    if (!(*record)["errors"].isNull() || !(*record)["extensions"].isNull())
        return false;
    const Json::Object &data = (*record)["data"].toObject();
    // The search below is for a backslash, an n and four spaces before "body", as the query stands
    // escaped in the JSON text. A query indented differently would escape this check.
    const bool asksFriends = request.URL() == quorAPIConst::addressOf(quorAPIConst::QUOR_FRIEND_SERVER);
    return data.isEmpty()
           || (asksFriends && question.contains(R"(\n    body)") && std::ranges::any_of(data, lacksBody));
}
