#pragma once

#include "server/queue/api_param.h"

#include <QThread>
#include <QUrl>

#include <atomic>
#include <memory>
#include <optional>

struct HttpAnswer {
    qint64 status = 0;
    std::optional<QByteArray> body;
    QString error; // The transport's; it never quotes the address.
    HeaderMap headers;

    // Status 200, and all of it arrived.
    bool isGood() const { return status == 200 && error.isEmpty(); }
    // Whatever the case of its name. Null when there is none.
    QString header(const QString &name) const;
};

// One request and its answer, shared between the main thread and the client's.
struct HttpExchange {
    static constexpr qint64 largestAnswer = 128 << 20;

    QString url;
    QString method;
    HeaderMap headers;
    std::optional<QByteArray> body;
    // A longer answer is a failure.
    qint64 mostBytes = largestAnswer;

    double started = 0; // By the real-time clock.
    std::atomic<float> progress = 0;
    std::atomic<bool> done = false;
    HttpAnswer answer; // To be read once done.
};

// TLS, or plain http and ws to this machine alone.
bool isPermittedAddress(const QUrl &url);

// The app's HTTP client: shared<HttpClient>(). It has a thread of its own, as Qt's network manager takes
// milliseconds to wake and to load certificates. It has no time-outs, cookies or cache.
// Only a GET may reach the server more than once.
class HttpClient : public QObject {
public:
    HttpClient();
    ~HttpClient() override;

    void start(std::shared_ptr<HttpExchange> exchange);
    void abort(std::shared_ptr<HttpExchange> exchange);

private:
    class Worker;

    QThread m_thread;
    Worker *m_worker;
};
