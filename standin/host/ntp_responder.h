#pragma once

#include "standin/host/cloud_clock.h"

#include <QUdpSocket>

namespace standin {

// Tells the cloud's time to NTP clients. Port 123 is root's, so it listens on a free one.
class NtpResponder : public QUdpSocket {
public:
    NtpResponder(const CloudClock &clock, QObject *parent);

    // "127.0.0.1:port"
    QString host() const { return QString("127.0.0.1:%1").arg(localPort()); }

private:
    void answer(const CloudClock &clock);
};

} // namespace standin
