#pragma once

#include "standin/testing/cloud_fixture.h"

#include <QNetworkAccessManager>

// For the cloud's own tests: speaks to it over a real socket, as the signed-in app would.
class CloudClientTest : public CloudTest {
public:
    struct Reply {
        bool isDone = false;
        int status = 0;
        QByteArray body;
        QJsonValue json;
        QMap<QString, QString> headers;

        // "systemStatus/wifiNetwork/ssid"
        QJsonValue operator[](const QString &path) const;
    };

    CloudClientTest();

    // `call` is "GET QUOR_SERVER/eula/latest".
    std::shared_ptr<Reply> begin(const QString &call, const QByteArray &body = {});
    Reply send(const QString &call, const QByteArray &body = {});
    Reply send(const QString &call, const QJsonObject &body);
    // The document is made from the pieces: ("query robot", "cdid: ID!", "body { cdid }").
    Reply graphQl(const QString &server, const QString &rootField, const QString &declarations,
                  const QString &selection, const QJsonObject &variables);

    QMap<QString, QString> headers;

private:
    QNetworkAccessManager m_network;
};
