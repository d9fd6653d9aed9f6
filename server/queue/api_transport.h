#pragma once

#include "core/json/json.h"
#include "server/queue/api_request.h"
#include "server/queue/http_client.h"

#include <QPointer>

// One HTTP exchange at a time.
class quorAPICore {
public:
    quorAPICore() = default;
    ~quorAPICore() { Dispose(); }
    Q_DISABLE_COPY_MOVE(quorAPICore)

    // False, and nothing sent, while an exchange is held.
    bool Request(const QString &url, const QString &method, const HeaderMap &headers, std::optional<QByteArray> body,
                 qint64 mostBytes = HttpExchange::largestAnswer);
    bool Request(const IquorAPIRequest &request);
    bool IsDone() const { return m_exchange && m_exchange->done; }
    float Progress() const { return m_exchange ? m_exchange->progress.load() : 0; }
    // An empty one until the exchange is done.
    HttpAnswer answer() const { return IsDone() ? m_exchange->answer : HttpAnswer(); }
    // Aborts an exchange that still runs.
    void Dispose();

private:
    std::shared_ptr<HttpExchange> m_exchange;
    QPointer<HttpClient> m_client;
};

// Times are those of the real-time clock.
struct quorAPIContext {
    double ProcStartTime = 0;
    double RequestStartTime = 0;
    int RetryCount_502 = 0;
};

// Nothing when it can't be read as T. A record that comes in several shapes, or would say something false without one
// of its members, reads itself.
template <class T> std::optional<T> readAnswer(const QByteArray &answer)
{
    if constexpr (requires { T::fromAnswer(answer); })
        return T::fromAnswer(answer);
    else
        return Json::read<T>(answer);
}

// A request and its last answer, as callers read them.
class IquorAPI {
public:
    const IquorAPIRequest &GetRequest() const { return *m_request; }
    const quorAPIContext &GetContext() const { return m_context; }

    qint64 GetResponseCode() const { return m_answer.status; }
    QString GetResponseHeader(const QString &name) const { return m_answer.header(name); }
    const HeaderMap &GetResponseHeaders() const { return m_answer.headers; }
    QString GetErrorString() const { return m_answer.error; }
    QByteArray GetResponseBytes() const { return m_answer.body.value_or(QByteArray()); }
    // Null when no answer came.
    QString GetResponseRaw() const;
    // Nothing when no answer came or it can't be read as T.
    template <class T> std::optional<T> GetResponse() const { return readAnswer<T>(GetResponseBytes()); }

    bool isGood() const { return m_answer.isGood(); }
    // A 403 which says that the robot is out on patrol.
    bool isRefusedForPatrol() const;

protected:
    ~IquorAPI() = default;

    AnyRequest m_request;
    quorAPIContext m_context;
    HttpAnswer m_answer;
};

// Sends one request, as often as it takes, and remembers the answer beyond the exchange.
class quorAPI final : public IquorAPI {
public:
    explicit quorAPI(AnyRequest request, const quorAPIContext &context = {});

    bool RequestCore(bool isRetry);
    bool Retry();
    bool IsDone() const { return m_core.IsDone(); }
    float Progress() const { return m_core.Progress(); }
    void MemoryResponse() { m_answer = m_core.answer(); }
    void Dispose() { m_core.Dispose(); }
    quorAPIContext &context() { return m_context; }

private:
    quorAPICore m_core;
};

// The body of a 403.
struct forbidden_error_response {
    QString errorCode;
    QString summary;
    JSON_RECORD(errorCode, summary)
};

// The body of a failed answer. The services name its members in several ways.
struct quorAPIResponse_Error {
    QString error;
    int code = 0;
    QString description;

    // What the text doesn't say stays as it was.
    void AnalyzeErrorResponse(const QString &text);
    void take(const Json::Object &body);
    // Some descriptions are JSON themselves.
    template <class T> std::optional<T> ParseDescription() const { return Json::read<T>(description); }
};
