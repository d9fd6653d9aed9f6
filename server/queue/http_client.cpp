#include "server/queue/http_client.h"

#include "core/json/compress_function.h"
#include "engine/scene/world.h"
#include "engine/support/loopback.h"
#include "engine/tasks/outside_work.h"

#include <QMetaEnum>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTimer>

namespace {

// What one network manager sends to one HTTP/1.1 host at a time; it would keep the rest waiting.
constexpr int requestsPerManager = 6;
// The other side takes a moment to notice a closed line. Until then the work isn't over.
constexpr int hangUpMs = 50;
constexpr int mostRedirects = 10;
// Seconds. Whoever gives up after that suspects the line.
constexpr double longestSilence = 5;
// The main thread reads the body of a failure.
constexpr qsizetype largestErrorBody = 256 << 10;

// When a reused line closes before the answer, Qt silently sends the request again, though the server may have acted
// on it. It can't with a body that refuses to rewind.
class SingleUseBody : public QIODevice {
public:
    explicit SingleUseBody(QByteArray bytes) : m_bytes(std::move(bytes)) { open(ReadOnly | Unbuffered); }

    qint64 size() const override { return m_bytes.size(); }
    bool reset() override { return false; }

private:
    qint64 readData(char *data, qint64 most) override
    {
        const QByteArrayView rest = QByteArrayView(m_bytes).sliced(pos());
        return std::copy_n(rest.begin(), std::min<qint64>(most, rest.size()), data) - data;
    }
    qint64 writeData(const char *, qint64) override { return -1; }

    const QByteArray m_bytes;
};

bool isSameOrigin(const QUrl &a, const QUrl &b)
{
    const int usualPort = a.scheme() == "https" ? 443 : 80;
    return a.scheme() == b.scheme() && a.host() == b.host() && a.port(usualPort) == b.port(usualPort);
}

bool mayFollow(const HttpExchange &exchange, const QUrl &target)
{
    const bool hasCredentials = exchange.headers.contains("Authorization") || exchange.headers.contains("x-api-key");
    return isPermittedAddress(target) && (!hasCredentials || isSameOrigin(exchange.url, target));
}

// Points the exchange to where the answer sends it, if it may go there. Qt's own following closes a line that the next
// request may already be using, and then sends that request twice.
bool redirect(HttpExchange &exchange, const HttpAnswer &answer)
{
    const bool keepsMethod = answer.status == 307 || answer.status == 308;
    const QString location = answer.header("Location");
    const QUrl target = QUrl(exchange.url).resolved(location);
    if (!(keepsMethod || (answer.status >= 301 && answer.status <= 303)) || location.isEmpty()
        || !mayFollow(exchange, target))
        return false;
    exchange.url = target.toString(QUrl::FullyEncoded);
    if (!keepsMethod) {
        exchange.method = "GET";
        exchange.body.reset();
    }
    return true;
}

QNetworkRequest requestOf(const HttpExchange &exchange)
{
    QNetworkRequest request(exchange.url);
    for (const auto &[name, value] : exchange.headers.asKeyValueRange())
        request.setRawHeader(name.toUtf8(), value.toUtf8());
    // Qt unpacks by itself unless it is told what to ask for, and takes a stream that ends early for whole.
    request.setRawHeader("Accept-Encoding", "gzip");
    // Over HTTP/2 Qt 6.4 never gives up a dead line, and doesn't try IPv4 beside an IPv6 that leads nowhere.
    request.setAttribute(QNetworkRequest::Http2AllowedAttribute, false);
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    for (const auto automatism :
         {QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::CookieSaveControlAttribute,
          QNetworkRequest::AuthenticationReuseAttribute})
        request.setAttribute(automatism, QNetworkRequest::Manual);
    return request;
}

void unpack(HttpAnswer &answer, qint64 mostBytes)
{
    if (!answer.body || answer.body->isEmpty()
        || !answer.header("Content-Encoding").contains("gzip", Qt::CaseInsensitive))
        return;
    answer.body = Util::CompressFunction::Decompress(*answer.body, mostBytes);
    if (!answer.body && answer.error.isEmpty())
        answer.error = "The answer was cut short or is too long";
}

HttpAnswer answerOf(QNetworkReply &reply, qint64 mostBytes)
{
    HttpAnswer answer;
    answer.status = reply.attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (answer.status != 0 && reply.isOpen())
        answer.body = answer.status == 200 ? reply.readAll() : reply.read(largestErrorBody);
    if (reply.error() != QNetworkReply::NoError) // Qt's own words would quote the query.
        answer.error = QMetaEnum::fromType<QNetworkReply::NetworkError>().valueToKey(reply.error());
    for (const auto &[name, value] : reply.rawHeaderPairs())
        answer.headers.insert(name, value);
    unpack(answer, mostBytes);
    return answer;
}

} // namespace

QString HttpAnswer::header(const QString &name) const
{
    for (const auto &[key, value] : headers.asKeyValueRange()) {
        if (key.compare(name, Qt::CaseInsensitive) == 0)
            return value;
    }
    return {};
}

bool isPermittedAddress(const QUrl &url)
{
    if (!url.isValid() || url.host().isEmpty())
        return false;
    if (url.scheme() == "http" || url.scheme() == "ws")
        return isLoopback(url);
    return url.scheme() == "https" || url.scheme() == "wss";
}

class HttpClient::Worker : public QObject {
public:
    void start(const std::shared_ptr<HttpExchange> &exchange, const std::shared_ptr<OutsideWork> &work,
               int redirects = 0)
    {
        if (!isPermittedAddress(exchange->url) || exchange->method.isEmpty()) {
            exchange->answer.error = "The address is not permitted";
            exchange->done = true;
            return;
        }
        const Manager manager = managerWithRoom();
        QNetworkReply *reply = send(*exchange, *manager);
        m_running.insert(exchange.get(), {reply, manager, work});
        connect(reply, &QNetworkReply::downloadProgress, this, [exchange](qint64 received, qint64 total) {
            if (total > 0)
                exchange->progress = float(received) / float(total);
        });
        connect(reply, &QNetworkReply::readyRead, this, [=, this] {
            const qint64 gzipOverhead = 1024 + exchange->mostBytes / 1024; // What can't shrink grows a little.
            if (reply->bytesAvailable() <= exchange->mostBytes + gzipOverhead)
                return;
            reply->disconnect(this);
            reply->deleteLater();
            const Running ended = m_running.take(exchange.get());
            exchange->answer = {.error = "The answer is too long"};
            exchange->done = true;
        });
        connect(reply, &QNetworkReply::finished, this, [=, this] {
            reply->disconnect(this);
            reply->deleteLater();
            const Running ended = m_running.take(exchange.get());
            exchange->answer = answerOf(*reply, exchange->mostBytes);
            if (exchange->answer.status == 0)
                forgetLines();
            if (redirects < mostRedirects && redirect(*exchange, exchange->answer))
                return start(exchange, ended.work, redirects + 1);
            exchange->progress = 1;
            exchange->done = true;
        });
    }

    void abort(const HttpExchange *exchange)
    {
        const Running running = m_running.value(exchange);
        if (!running.reply)
            return;
        // Qt warns of a reply's second error. One that has failed is ending anyway; an aborted one must hear no more.
        if (running.reply->error() == QNetworkReply::NoError) {
            m_running.remove(exchange);
            running.reply->disconnect(this);
            running.reply->abort();
            delete running.reply;
        }
        QTimer::singleShot(hangUpMs, this, [work = running.work] {});
    }

    // After a sleep or a change of network all open lines are dead, and Qt finds that out one by one.
    void forgetLines() { m_managers.clear(); }

private:
    using Manager = std::shared_ptr<QNetworkAccessManager>; // Lives until its last reply has come.

    struct Running {
        QNetworkReply *reply = nullptr;
        Manager manager;
        std::shared_ptr<OutsideWork> work;
    };

    static QNetworkReply *send(const HttpExchange &exchange, QNetworkAccessManager &manager)
    {
        if (exchange.method == "GET" && !exchange.body)
            return manager.get(requestOf(exchange));
        auto *body = new SingleUseBody(exchange.body.value_or(""));
        QNetworkReply *reply = manager.sendCustomRequest(requestOf(exchange), exchange.method.toUtf8(), body);
        body->setParent(reply);
        return reply;
    }

    Manager managerWithRoom()
    {
        for (const Manager &manager : std::as_const(m_managers)) {
            const auto isIts = [&](const Running &running) { return running.manager == manager; };
            if (std::count_if(m_running.cbegin(), m_running.cend(), isIts) < requestsPerManager)
                return manager;
        }
        return m_managers.emplace_back(new QNetworkAccessManager(this), [](auto *manager) { manager->deleteLater(); });
    }

    QList<Manager> m_managers;
    QHash<const HttpExchange *, Running> m_running;
};

HttpClient::HttpClient() : m_worker(new Worker)
{
    m_worker->moveToThread(&m_thread);
    connect(&m_thread, &QThread::finished, m_worker, &QObject::deleteLater);
    m_thread.start();
}

HttpClient::~HttpClient()
{
    m_thread.quit();
    m_thread.wait();
}

void HttpClient::start(std::shared_ptr<HttpExchange> exchange)
{
    exchange->started = world().clock().real();
    QMetaObject::invokeMethod(m_worker, [worker = m_worker, exchange, work = std::make_shared<OutsideWork>()] {
        worker->start(exchange, work);
    });
}

void HttpClient::abort(std::shared_ptr<HttpExchange> exchange)
{
    const bool waitedInVain = world().clock().real() - exchange->started > longestSilence;
    QMetaObject::invokeMethod(m_worker, [worker = m_worker, exchange, waitedInVain] {
        worker->abort(exchange.get());
        if (waitedInVain)
            worker->forgetLines();
    });
}
