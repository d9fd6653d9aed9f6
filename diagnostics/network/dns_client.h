#pragma once

#include "engine/tasks/task.h"

#include <QStringList>

// Neither keeps anything waiting when its task is stopped, not even the app's end.
namespace Dns {

constexpr double RECEIVE_TIMEOUT = 20;

// Asks that resolver directly. Nothing when it gives no readable answer in time.
Task<std::optional<QStringList>> LookupDns(QString hostOrAddress, quint8 qType, QString dnsServer, quint16 dnsPort);
Task<bool> isKnownToSystem(QString host);

} // namespace Dns
