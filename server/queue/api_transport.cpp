/*
 * Carries a request to the shared HTTP client and keeps what comes back. quorAPI starts an
 * exchange through quorAPICore; once that is done, MemoryResponse() copies the answer, which then
 * outlives Dispose(). The text of a failed answer is turned into error fields that don't depend on
 * the service's naming.
 */
#include "server/queue/api_transport.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"

namespace {

void takeTextOf(const Json::Value &value, QString &target)
{
    // A number or boolean is taken as its JSON text, so 42 becomes "42". Null leaves the target as
    // it was.
    if (value.isString())
        target = value.toString();
    else if (value.isObject() || value.isArray())
        target = "(structured value)";
    else if (!value.isNull())
        target = Json::write(value);
}

} // namespace

bool quorAPICore::Request(const QString &url, const QString &method, const HeaderMap &headers,
                          std::optional<QByteArray> body, qint64 mostBytes)
{
    // A finished exchange also counts as held until Dispose() lets go of it.
    if (m_exchange)
        return false;
    m_exchange.reset(new HttpExchange{url, method, headers, std::move(body), mostBytes});
    m_client = &shared<HttpClient>();
    m_client->start(m_exchange);
    return true;
}

bool quorAPICore::Request(const IquorAPIRequest &request)
{
    return Request(request.URL(), quorAPIConst::REQUEST_METHOD_NAME(request.Type()), request.Header(), request.Body());
}

void quorAPICore::Dispose()
{
    // Lets go of the exchange first, so a second call does nothing. Only one that still runs is
    // aborted, and only while the client exists.
    if (const auto exchange = std::exchange(m_exchange, {}); exchange && !exchange->done && m_client)
        m_client->abort(exchange);
}

QString IquorAPI::GetResponseRaw() const
{
    if (!m_answer.body)
        return {};
    // The empty string isn't null, which lets callers tell an empty body from no answer.
    return m_answer.body->isEmpty() ? QString("") : QString::fromUtf8(*m_answer.body);
}

bool IquorAPI::isRefusedForPatrol() const
{
    const auto refusal = m_answer.status == 403 ? GetResponse<forbidden_error_response>() : std::nullopt;
    return refusal && refusal->errorCode == quorAPIConst::FORBIDDEN_ERROR_CODE_PATROLLING;
}

quorAPI::quorAPI(AnyRequest request, const quorAPIContext &context)
{
    m_request = std::move(request);
    m_context = context;
}

bool quorAPI::RequestCore(bool isRetry)
{
    if (!m_core.Request(*m_request))
        return false;
    m_context.RequestStartTime = world().clock().real();
    if (!isRetry)
        m_context.ProcStartTime = m_context.RequestStartTime;
    // Otherwise the status of the previous answer could be read while the new exchange runs. When
    // nothing was sent, the old answer and times stay.
    m_answer = {};
    return true;
}

bool quorAPI::Retry()
{
    // Needed first, as Request() refuses while the previous exchange is held.
    Dispose();
    return RequestCore(true);
}

void quorAPIResponse_Error::AnalyzeErrorResponse(const QString &text)
{
    if (text.isNull())
        return;
    if (const auto body = Json::read<Json::Object>(text))
        take(*body);
    else
        Log::debug("The error answer is no JSON object");
}

void quorAPIResponse_Error::take(const Json::Object &body)
{
    error = body["error"].toString(error);
    // A number beyond the range of int, such as 3000000000, leaves the code unchanged.
    if (const Json::Value &number = body["code"]; number.isInteger() && std::in_range<int>(number.toInteger()))
        code = number.toInt();
    takeTextOf(body["description"], description);
    // Later members win: with both "error_code" and "errorCode" present, the latter stays, and
    // "summary" replaces "description".
    takeTextOf(body["error_code"], error);
    takeTextOf(body["errorCode"], error);
    takeTextOf(body["summary"], description);
}
