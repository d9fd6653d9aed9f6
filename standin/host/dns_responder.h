#pragma once

#include <QUdpSocket>

namespace standin {

class Switches;

// A resolver to which every name means this machine. Port 53 is root's, so it listens on a free one.
class DnsResponder : public QUdpSocket {
public:
    DnsResponder(const Switches &switches, QObject *parent);
};

} // namespace standin
