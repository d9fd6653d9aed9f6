#pragma once

#include "standin/host/cloud_broker.h"
#include "standin/host/cloud_clock.h"
#include "standin/host/cloud_switches.h"
#include "standin/host/cloud_tokens.h"
#include "standin/host/dns_responder.h"
#include "standin/host/ntp_responder.h"
#include "standin/robot/scripted_robot.h"

namespace standin {

// The stand-in for the maker's cloud: all its services on one loopback port. See README.md.
// It belongs to one thread: in a test the test's own, in the app that of `CloudThread`.
class Cloud : public QObject {
public:
    static constexpr auto ownerId = "owner-1";
    static constexpr auto robotId = "mivo-1";    // set up
    static constexpr auto newRobotId = "mivo-2"; // fresh from the box

    // Listens, and puts its addresses into the configuration. It knows nothing until data is loaded.
    explicit Cloud(quint16 wishedPort = 0);

    // Merges files of data/ into what the cloud knows, by name: {"owner", "robots"}.
    void load(const QStringList &dataSets);
    static QStringList allDataSets();
    Data data(const QString &path = {}) const { return m_data.at(path); }
    ScriptedRobot robot(const QString &cdid = robotId) { return {*this, cdid}; }

    // Puts a file on the static host, with a new "Last-Modified": "static/texts/a.json".
    void putStaticFile(const QString &path, const QByteArray &bytes);
    struct StaticFile {
        QByteArray bytes;
        double modifiedAt = 0;
    };
    std::optional<StaticFile> staticFile(const QString &path) const;

    // What has come in, oldest first; see `Request::matches`.
    QList<Request> requests(const QString &pattern = {}) const;
    void forgetRequests(qsizetype keep = 0);
    // One line for each request that broke the protocol.
    QStringList takeComplaints() { return std::exchange(m_complaints, {}); }

    QString origin() const { return m_host.origin(); }
    // "purchase-17": never the same twice.
    QString newId(const QString &kind);
    CloudClock &clock() { return m_clock; }
    Tokens &tokens() { return m_tokens; }
    Broker &broker() { return m_broker; }

    Switches switches;
    // Where a person can edit the files of seasons and challenges. Without it, the built-in ones are served.
    QString editableFolder;
    // Has the app's window held before that robot's camera. A test calls ScriptedRobot::see() itself.
    std::function<void(const QString &cdid)> showPhoneTo;

private:
    void receive(Request request, const HttpHost::Send &send);

    Data m_data;
    QMap<QString, StaticFile> m_staticFiles;
    QList<Request> m_requests;
    QStringList m_complaints;
    CloudClock m_clock;
    Tokens m_tokens;
    HttpHost m_host;
    NtpResponder m_ntp{m_clock, this};
    DnsResponder m_dns{switches, this};
    Broker m_broker{this};
};

// A file of this folder as built into the app: "pages/sign_in.html".
std::optional<QByteArray> builtInFile(const QString &path);

} // namespace standin

using standin::Cloud;
