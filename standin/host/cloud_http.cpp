#include "standin/host/cloud_http.h"

#include "engine/tasks/outside_work.h"
#include "standin/host/graphql_document.h"

#include <QAbstractHttpServer>
#include <QDateTime>
#include <QHttpServerRequest>
#if QT_VERSION >= QT_VERSION_CHECK(6, 8, 0)
#include <QHttpServerResponder>
#endif
#include <QMetaEnum>
#include <QPointer>
#include <QTcpServer>
#include <QTcpSocket>

#include <map>

namespace standin {
namespace {

constexpr auto jsonType = "application/json; charset=UTF-8";

Request read(const QHttpServerRequest &received)
{
    Request request;
    const auto methods = QMetaEnum::fromType<QHttpServerRequest::Method>();
    request.method = QString(methods.valueToKey(int(received.method()))).toUpper();
    request.path = received.url().path(QUrl::FullyEncoded);
    request.query = received.query();
#if QT_VERSION >= QT_VERSION_CHECK(6, 8, 0)
    const auto headers = received.headers().toListOfPairs();
#else
    const auto headers = received.headers();
#endif
    for (const auto &[name, value] : headers)
        request.headers.insert(QString::fromLatin1(name).toLower(), QString::fromUtf8(value));
    request.body = received.body();
    request.json = fromText(request.body);

    const QJsonValue document = std::as_const(request.json)["query"];
    if (const auto parsed = GraphQlDocument::parse(document.toString()))
        request.topic = parsed->root.name;
    else
        request.topic = std::as_const(request.json)["msg"].toString();
    return request;
}

void write(QTcpSocket &socket, const Response &response)
{
    if (response.status == 0)
        return socket.disconnectFromHost();
    QString head = QString("HTTP/1.1 %1 \r\nContent-Length: %2\r\n").arg(response.status).arg(response.body.size());
    for (const auto &[name, value] : response.headers.asKeyValueRange())
        head += name + ": " + value + "\r\n";
    socket.write(head.toUtf8() + "\r\n" + response.body);
    socket.flush();
}

class Server : public QAbstractHttpServer {
public:
    Server(HttpHost::Receiver receiver, QObject *parent) : QAbstractHttpServer(parent), m_receiver(std::move(receiver))
    {}

private:
#if QT_VERSION >= QT_VERSION_CHECK(6, 8, 0)
    // A responder can't hang up, so answers still go to the socket. Until one ends, its line's next request waits.
    std::map<QTcpSocket *, QHttpServerResponder> m_responders;

    bool handleRequest(const QHttpServerRequest &request, QHttpServerResponder &responder) override
    {
        for (QTcpSocket *socket : findChildren<QTcpSocket *>()) {
            if (socket->peerPort() != request.remotePort())
                continue;
            m_responders.emplace(socket, std::move(responder));
            receive(request, socket, [this, socket] { m_responders.erase(socket); });
            return true;
        }
        return false;
    }
    void missingHandler(const QHttpServerRequest &, QHttpServerResponder &) override {}
#else
    bool handleRequest(const QHttpServerRequest &request, QTcpSocket *socket) override
    {
        receive(request, socket, [] {});
        return true;
    }
    void missingHandler(const QHttpServerRequest &, QTcpSocket *) override {}
#endif

    void receive(const QHttpServerRequest &request, QTcpSocket *socket, const std::function<void()> &finish)
    {
        // A test's clock stands still for a request on the wire, but must run on while the answer is kept back.
        const auto parked = std::make_shared<std::optional<OutsideWork::Parked>>(std::in_place);
        const auto watch = connect(socket, &QTcpSocket::disconnected, this, [parked] { parked->reset(); });
        m_receiver(read(request), [socket = QPointer(socket), parked, watch, finish](const Response &response) {
            disconnect(watch);
            parked->reset();
            if (!socket)
                return;
            if (socket->state() == QAbstractSocket::ConnectedState)
                write(*socket, response);
            finish();
        });
    }

    HttpHost::Receiver m_receiver;
};

} // namespace

bool Request::matches(const QString &pattern) const
{
    const QStringList parts{method, path, query.toString(), topic};
    return std::ranges::all_of(pattern.split(' ', Qt::SkipEmptyParts), [&](const QString &word) {
        return std::ranges::any_of(parts, [&](const QString &part) {
            return word.endsWith('$') ? part.endsWith(word.chopped(1)) : part.contains(word);
        });
    });
}

Response::Response(const Object &json, int status) : Response(toText(json).toUtf8(), jsonType, status) {}

Response::Response(const List &json) : Response(toText(json).toUtf8(), jsonType) {}

Response::Response(const QByteArray &bytes, const QString &contentType, int status)
    : status(status), body(bytes), headers{{"Content-Type", contentType}}
{}

Response Response::failure(int status)
{
    switch (status) {
    case 401: return failure(status, "UNAUTHORIZED", "The token is missing or has expired.");
    case 403: return {Object{{"errorCode", "patrolling"}, {"summary", "The robot is out on patrol."}}, status};
    case 404: return failure(status, "NOT_FOUND", "There is no such record.");
    case 409:
        return failure(status, "CONFLICT", toText(Object{{"message", "Still in use."}, {"category", List{"mivo"}}}));
    case 503: return failure(status, "MAINTENANCE", "The service is under maintenance.");
    default: return failure(status, "FAILED", "The request could not be served.");
    }
}

Response Response::failure(int status, const QString &code, const QString &description)
{
    return {Object{{"error", code}, {"code", status}, {"description", description}}, status};
}

Response Response::refusal(const QString &difference, int status)
{
    Response response = failure(status, "WRONG_REQUEST", difference);
    response.complaint = difference;
    return response;
}

Response Response::droppedConnection()
{
    return {Object(), 0};
}

QString httpDate(double unixSeconds)
{
    const QDateTime time = QDateTime::fromSecsSinceEpoch(qint64(unixSeconds), Qt::UTC);
    return QLocale::c().toString(time, "ddd, dd MMM yyyy HH:mm:ss 'GMT'");
}

HttpHost::HttpHost(quint16 wishedPort, Receiver receiver, QObject *parent) : QObject(parent)
{
    auto *listener = new QTcpServer(this);
    listener->setListenBacklogSize(512);
    if (!listener->listen(QHostAddress::LocalHost, wishedPort))
        listener->listen(QHostAddress::LocalHost);
    m_origin = QString("http://127.0.0.1:%1").arg(listener->serverPort());

    // Qt's server loads the TLS library when it is made, which is left to the thread that the cloud will run in.
    listener->pauseAccepting();
    const auto open = [this, listener, receiver] {
        (new Server(receiver, this))->bind(listener);
        listener->resumeAccepting();
    };
    QMetaObject::invokeMethod(this, open, Qt::QueuedConnection);
}

} // namespace standin
