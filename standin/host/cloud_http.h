#pragma once

#include "standin/host/cloud_data.h"

#include <QMap>
#include <QObject>
#include <QUrlQuery>

#include <functional>

namespace standin {

struct Request {
    QString method;
    QString path; // as sent: percent-encoded, the service's base path included
    QUrlQuery query;
    QMap<QString, QString> headers; // names in lower case
    QByteArray body;
    QJsonValue json; // the body, undefined when it isn't JSON
    QString topic;   // a GraphQL operation's root field or a device message's path
    int status = 0;  // of the answer; 0 for a dropped connection

    QString parameter(const QString &name) const { return query.queryItemValue(name, QUrl::FullyDecoded); }
    // Fit for a log: no query, no body.
    QString summary() const { return (method + ' ' + path + ' ' + topic).trimmed(); }
    // Each word of the pattern must be part of the method, the path, the query or the topic; a word that ends in "$"
    // must be the end of one. "" fits all, "PUT /settings$" one route, "userRobots" one GraphQL operation.
    bool matches(const QString &pattern) const;
};

struct Response {
    Response(const Object &json, int status = 200);
    Response(const List &json);
    Response(const QByteArray &bytes, const QString &contentType, int status = 200);

    // An error in the form that the services share. 401, 403 ("patrolling"), 409 and 503 read as the real ones do.
    static Response failure(int status);
    static Response failure(int status, const QString &code, const QString &description);
    // The answer to a request that breaks the protocol. It is logged, and fails a test that didn't expect it.
    static Response refusal(const QString &difference, int status = 400);
    static Response droppedConnection();

    int status = 200;
    QByteArray body;
    QMap<QString, QString> headers;
    QString complaint;
};

// "Sat, 04 May 2024 09:30:00 GMT"
QString httpDate(double unixSeconds);

// Takes requests on a loopback port. An answer may be sent at once, later or never.
class HttpHost : public QObject {
public:
    using Send = std::function<void(const Response &)>;
    using Receiver = std::function<void(Request, Send)>;

    // Takes a free port when the wished one is 0 or in use.
    HttpHost(quint16 wishedPort, Receiver receiver, QObject *parent);
    QString origin() const { return m_origin; }

private:
    QString m_origin;
};

} // namespace standin
