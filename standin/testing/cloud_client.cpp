#include "standin/testing/cloud_client.h"

#include "engine/support/config.h"
#include "engine/tasks/outside_work.h"

#include <QNetworkReply>

QJsonValue CloudClientTest::Reply::operator[](const QString &path) const
{
    const standin::Data tree;
    tree.set(json);
    return tree.at(path).value();
}

CloudClientTest::CloudClientTest() : CloudTest(Cloud::allDataSets())
{
    headers = {{"content-type", "application/json; charset=UTF-8"},
               {"accept", "application/json; charset=UTF-8"},
               {"Authorization", "Bearer " + cloud.tokens().credentials(Cloud::ownerId).value("id_token").toString()},
               {"x-api-key", Config::text("credentials.QUOR_API_KEY")}};
}

std::shared_ptr<CloudClientTest::Reply> CloudClientTest::begin(const QString &call, const QByteArray &body)
{
    const auto parts = QRegularExpression("^(\\w+) ([A-Z0-9_]*)(.*)$").match(call);
    const QString base = parts.captured(2).isEmpty() ? cloud.origin() : Config::text("servers." + parts.captured(2));
    QNetworkRequest request(QUrl(base + parts.captured(3)));
    for (const auto &[name, value] : headers.asKeyValueRange())
        request.setRawHeader(name.toUtf8(), value.toUtf8());

    const auto reply = std::make_shared<Reply>();
    QNetworkReply *exchange = m_network.sendCustomRequest(request, parts.captured(1).toUtf8(), body);
    QObject::connect(exchange, &QNetworkReply::finished, [=, work = std::make_unique<OutsideWork>()]() mutable {
        reply->status = exchange->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
        reply->body = exchange->readAll();
        reply->json = standin::fromText(reply->body);
        for (const auto &[name, value] : exchange->rawHeaderPairs())
            reply->headers.insert(QString(name).toLower(), value);
        reply->isDone = true;
        work.reset();
        exchange->deleteLater();
    });
    return reply;
}

CloudClientTest::Reply CloudClientTest::send(const QString &call, const QByteArray &body)
{
    const auto reply = begin(call, body);
    EXPECT_TRUE(runUntil([&] { return reply->isDone; })) << call;
    return *reply;
}

CloudClientTest::Reply CloudClientTest::send(const QString &call, const QJsonObject &body)
{
    return send(call, standin::toText(body).toUtf8());
}

CloudClientTest::Reply CloudClientTest::graphQl(const QString &server, const QString &rootField,
                                                const QString &declarations, const QString &selection,
                                                const QJsonObject &variables)
{
    const QRegularExpression variable("(\\w+): [^,]+");
    const QString document =
        QString("%1 Test(%2) { %3(%4) { %5 } }")
            .arg(rootField.section(' ', 0, 0), QString(declarations).replace(QRegularExpression("(\\w+):"), "$\\1:"),
                 rootField.section(' ', 1), QString(declarations).replace(variable, "\\1: $\\1"), selection);
    return send("POST " + server, QJsonObject{{"query", document}, {"variables", variables}});
}
