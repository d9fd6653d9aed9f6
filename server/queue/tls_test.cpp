/*
 * Tests TLS with real servers on this machine, for requests as well as subscriptions. Identities
 * are made at run time by selfSigned(); one server records what it is told, the other lets used
 * connections die. Trust is set through Qt's default configuration, which holds for the whole
 * process, so it has to be in place before a client connects and is put back when the fixture
 * ends.
 */
#include "engine/tasks/outside_work.h"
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
    // Belongs to the certificate and must not be freed here. Using the same name as issuer makes
    // the certificate self-signed.
    X509_NAME *name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uchar *>(host.data()), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    // Valid from an hour ago to an hour ahead, counted in seconds.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    // Has to come last, since the signature covers the names, dates and key set above.
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    const std::shared_ptr<BIO> file(BIO_new(BIO_s_mem()), BIO_free);
    PEM_write_bio_X509(file.get(), certificate.get());
    PEM_write_bio_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
    // Both blocks are in this one text; QSslCertificate and QSslKey each pick out their own.
    QByteArray pem(qsizetype(BIO_ctrl_pending(file.get())), 0);
    BIO_read(file.get(), pem.data(), int(pem.size()));

    QSslConfiguration identity = QSslConfiguration::defaultConfiguration();
    identity.setLocalCertificate(QSslCertificate(pem));
    identity.setPrivateKey(QSslKey(pem, QSsl::Ec));
    // Concerns the server's view of its clients, which have no certificate. The client's check of
    // the server isn't loosened by it.
    identity.setPeerVerifyMode(QSslSocket::VerifyNone);
    return identity;
}

// Answers 200 to whatever it is told in confidence.
struct SecureServer : QSslServer {
    explicit SecureServer(const QByteArray &certifiedHost)
    {
        setSslConfiguration(selfSigned(certifiedHost));
        // No port is given, so the system picks a free one and the tests ask for serverPort().
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::pendingConnectionAvailable, this, [this] {
            QTcpSocket *client = nextPendingConnection();
            connect(client, &QTcpSocket::readyRead, this, [this, client] {
                // Holds decrypted text, so it stays empty when the handshake fails.
                heard += client->readAll();
                client->write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
                client->disconnectFromHost();
            });
        });
    }

    QByteArray heard;
};

class Tls : public SceneTest {
public:
    ~Tls() override { QSslConfiguration::setDefaultConfiguration(m_usual); }

    void trust(const QSslServer &server) const
    {
        QSslConfiguration trusting = m_usual;
        // Replaces the whole list, so nothing but this server's certificate is trusted afterwards.
        trusting.setCaCertificates({server.sslConfiguration().localCertificate()});
        QSslConfiguration::setDefaultConfiguration(trusting);
    }

private:
    const QSslConfiguration m_usual = QSslConfiguration::defaultConfiguration();
};

TEST_F(Tls, OnlyAServerWithATrustedCertificateOfItsOwnHearsAnything)
{
    QThread sockets;
    sockets.start();
    // Declared after the thread and so run before its destructor, also when an ASSERT leaves
    // early. Destroying a QThread that still runs ends the program.
    const auto tidyUp = qScopeGuard([&] {
        sockets.quit();
        sockets.wait();
    });

    // The right name without trust, trust with the wrong name, and both. Just the last may be
    // accepted.
    const struct {
        const char *certifiedHost;
        bool isTrusted, isAccepted;
    } cases[] = {{"localhost", false, false}, {"elsewhere.invalid", true, false}, {"localhost", true, true}};
    for (const auto &c : cases) {
        SCOPED_TRACE(&c - cases);
        SecureServer server(c.certifiedHost);
        if (c.isTrusted)
            trust(server);
        const QString origin = "://localhost:" + QString::number(server.serverPort());

        const ApiProc proc = await(send(quorAPIRequest_CheckDomain("https" + origin + "/request")));
        EXPECT_EQ(proc->status(), c.isAccepted ? 200 : 0);
        EXPECT_EQ(proc->IAPI().GetErrorString(), c.isAccepted ? "" : "SslHandshakeFailedError");
        EXPECT_EQ(server.heard.contains("GET /request"), c.isAccepted);

        MqttClient subscription(sockets, {.url = "wss" + origin + "/mqtt"});
        subscription.connect();
        // Waits for the attempt to end, not for success: this server answers 200 and never
        // switches to a WebSocket, so what it heard is the thing to compare.
        ASSERT_TRUE(QTest::qWaitFor([&] { return !subscription.isConnecting(); }, 60'000));
        EXPECT_EQ(server.heard.contains("GET /mqtt"), c.isAccepted);
    }
}

// Like every real server it would rather speak HTTP/2. A sleep ends the first six lines, once each has been used.
struct SleepingServer : QSslServer {
    explicit SleepingServer(bool isSilent)
    {
        QSslConfiguration identity = selfSigned("localhost");
        // Offers HTTP/2 first, yet answer() writes HTTP/1.1. A client that took up the first offer
        // couldn't read the answer.
        identity.setAllowedNextProtocols(
            {QSslConfiguration::ALPNProtocolHTTP2, QSslConfiguration::NextProtocolHttp1_1});
        setSslConfiguration(identity);
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::pendingConnectionAvailable, this, [this, isSilent] {
            QTcpSocket *line = nextPendingConnection();
            connect(line, &QTcpSocket::disconnected, this, [this] { silence.reset(); });
            connect(line, &QTcpSocket::readyRead, this, [this, isSilent, line] {
                // The body comes last, so a piece without it is just the beginning of a request.
                if (!line->readAll().contains("woof"))
                    return;
                if (lines.size() < 6) {
                    // No one is answered until the sixth request is in. Till then no line is free
                    // again, which forces the client to open six.
                    if ((lines << line).size() == 6)
                        std::ranges::for_each(lines, answer);
                } else if (!lines.contains(line)) {
                    answer(line);
                } else if (isSilent) {
                    // A request on an old line is left without an answer, and this is held until a
                    // line disconnects.
                    silence.emplace();
                } else {
                    line->abort();
                }
            });
        });
    }

    static void answer(QTcpSocket *line) { line->write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"); }

    QList<QTcpSocket *> lines;
    std::optional<OutsideWork::Parked> silence;
};

// The permission to come twice lets the queue repeat it after a line breaks, though it is a POST.
API_REQUEST(Errand, void, (QString url), RequestForm(quorAPIConst::POST, url).body("woof").mayComeTwice());

TEST_F(Tls, OfManyLinesThatDiedInASleepOnlyOneIsFelt)
{
    for (const bool isSilent : {false, true}) {
        SleepingServer server(isSilent);
        trust(server);
        const QString address = "https://localhost:" + QString::number(server.serverPort());
        quorAPICore before[6];
        for (quorAPICore &request : before)
            request.Request(address, "POST", {}, "woof");
        ASSERT_TRUE(runUntil([&] { return std::ranges::all_of(before, &quorAPICore::IsDone); }));

        const ApiProc first = await(send(Errand(address))), second = await(send(Errand(address)));
        // When the old line breaks, the first errand is repeated on a new one and succeeds
        // unnoticed. When it stays silent, the errand times out and isn't repeated. The second
        // must succeed either way, so the other old lines can't be tried one after another.
        EXPECT_EQ(first->IsSuccess(), !isSilent);
        EXPECT_EQ(first->IsTimeout(), isSilent);
        EXPECT_TRUE(second->IsSuccess()) << qPrintable(second->IAPI().GetErrorString());
    }
}

} // namespace
