#include "engine/testing/scene_fixture.h"
#include "server/queue/api_controller.h"
#include "server/rest/file_requests.h"
#include "server/subscriptions/mqtt_client.h"

#include <QScopeGuard>
#include <QSslKey>
#include <QSslServer>
#include <QTest>

#include <openssl/pem.h>

namespace {

// A new key and a certificate for `host`, signed by nobody but itself.
QSslConfiguration selfSigned(const QByteArray &host)
{
    const std::shared_ptr<EVP_PKEY> key(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
    const std::shared_ptr<X509> certificate(X509_new(), X509_free);
    X509_NAME *name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uchar *>(host.data()), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    const std::shared_ptr<BIO> file(BIO_new(BIO_s_mem()), BIO_free);
    PEM_write_bio_X509(file.get(), certificate.get());
    PEM_write_bio_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
    QByteArray pem(qsizetype(BIO_ctrl_pending(file.get())), 0);
    BIO_read(file.get(), pem.data(), int(pem.size()));

    QSslConfiguration identity = QSslConfiguration::defaultConfiguration();
    identity.setLocalCertificate(QSslCertificate(pem));
    identity.setPrivateKey(QSslKey(pem, QSsl::Ec));
    identity.setPeerVerifyMode(QSslSocket::VerifyNone);
    return identity;
}

// Answers 200 to whatever it is told in confidence.
struct SecureServer : QSslServer {
    explicit SecureServer(const QByteArray &certifiedHost)
    {
        setSslConfiguration(selfSigned(certifiedHost));
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::pendingConnectionAvailable, this, [this] {
            QTcpSocket *client = nextPendingConnection();
            connect(client, &QTcpSocket::readyRead, this, [this, client] {
                heard += client->readAll();
                client->write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
                client->disconnectFromHost();
            });
        });
    }

    QByteArray heard;
};

using Tls = SceneTest;

TEST_F(Tls, OnlyAServerWithATrustedCertificateOfItsOwnHearsAnything)
{
    const QSslConfiguration usual = QSslConfiguration::defaultConfiguration();
    QThread sockets;
    sockets.start();
    const auto tidyUp = qScopeGuard([&] {
        sockets.quit();
        sockets.wait();
        QSslConfiguration::setDefaultConfiguration(usual);
    });

    const struct {
        const char *certifiedHost;
        bool isTrusted, isAccepted;
    } cases[] = {{"localhost", false, false}, {"elsewhere.invalid", true, false}, {"localhost", true, true}};
    for (const auto &c : cases) {
        SCOPED_TRACE(&c - cases);
        SecureServer server(c.certifiedHost);
        if (c.isTrusted) {
            QSslConfiguration trusting = usual;
            trusting.setCaCertificates({server.sslConfiguration().localCertificate()});
            QSslConfiguration::setDefaultConfiguration(trusting);
        }
        const QString origin = "://localhost:" + QString::number(server.serverPort());

        const ApiProc proc = await(send(quorAPIRequest_CheckDomain("https" + origin + "/request")));
        EXPECT_EQ(proc->status(), c.isAccepted ? 200 : 0);
        EXPECT_EQ(proc->IAPI().GetErrorString(), c.isAccepted ? "" : "SslHandshakeFailedError");
        EXPECT_EQ(server.heard.contains("GET /request"), c.isAccepted);

        MqttClient subscription(sockets, {.url = "wss" + origin + "/mqtt"});
        subscription.connect();
        ASSERT_TRUE(QTest::qWaitFor([&] { return !subscription.isConnecting(); }, 60'000));
        EXPECT_EQ(server.heard.contains("GET /mqtt"), c.isAccepted);
    }
}

TEST_F(Tls, ARequestThatHttp2TurnedAwayUnseenIsSentOnceMore)
{
    const QSslConfiguration usual = QSslConfiguration::defaultConfiguration();
    const auto tidyUp = qScopeGuard([&] { QSslConfiguration::setDefaultConfiguration(usual); });
    QSslConfiguration identity = selfSigned("localhost"), trusting = usual;
    identity.setAllowedNextProtocols({QSslConfiguration::ALPNProtocolHTTP2});
    trusting.setCaCertificates({identity.localCertificate()});
    QSslConfiguration::setDefaultConfiguration(trusting);

    const QByteArray settings = QByteArray::fromHex("000000 04 00 00000000"),
                     goAway = QByteArray::fromHex("000008 07 00 00000000 00000000 00000000"),
                     ok = QByteArray::fromHex("000001 01 05 00000001 88");
    expectWarning("Server stopped accepting new streams");
    for (const int refusals : {1, 9}) {
        QSslServer server;
        server.setSslConfiguration(identity);
        server.listen(QHostAddress::LocalHost);
        int heard = 0;
        QObject::connect(&server, &QTcpServer::pendingConnectionAvailable, [&] {
            QTcpSocket *client = server.nextPendingConnection();
            QObject::connect(client, &QTcpSocket::readyRead, [&, client] {
                if (client->readAll().contains("woof"))
                    client->write(settings + (++heard <= refusals ? goAway : ok));
            });
        });

        quorAPICore write;
        write.Request("https://localhost:" + QString::number(server.serverPort()), "POST", {}, "woof");
        ASSERT_TRUE(runUntil([&] { return write.IsDone(); }));
        EXPECT_EQ(write.answer().isGood(), refusals == 1) << write.answer().error;
        EXPECT_EQ(heard, 2);
    }
}

} // namespace
