#pragma once

#include <QDateTime>
#include <QStringList>

#include <chrono>
#include <optional>

namespace Ntp {

struct Answer {
    std::optional<QDateTime> time;
    QString host;   // the one that answered
    QString errors; // a note on each host that didn't
};

// The day this app was built, before which no true time can lie.
QDateTime buildDate();

// The time in a server's reply, when it is one and the time is believable: within ten years from `earliest`.
std::optional<QDateTime> timeOfReply(const QByteArray &datagram, const QDateTime &earliest = buildDate());

// Asks the hosts ("name" or "name:port") in turn until one answers. It blocks, so it is for a thread of its own, and
// ends early when that thread is interrupted and told to quit.
Answer ask(const QStringList &hosts, std::chrono::milliseconds patience);

} // namespace Ntp
