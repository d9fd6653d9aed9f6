#pragma once

#include "standin/host/cloud_route.h"

namespace standin {

class CloudClock;

enum class Temper {
    Obedient, // does as it is told
    Stubborn, // reports back, but with the values it had
    Silent,   // never reports back
};

// What can be made to go wrong. A pattern chooses requests as `Request::matches` says; a switch holds for the next
// `times` of them, and the newest one that fits wins.
class Switches {
public:
    static constexpr int always = -1;

    void fail(const QString &pattern, int status, int times = always);
    void drop(const QString &pattern, int times = always);
    // Replaces a route or adds one. Nothing is checked.
    void answer(const QString &pattern, const Response &response, int times = always);
    void answer(const QString &pattern, Handler handler, int times = always);
    // The request is served at once; only its answer is late, by the cloud's clock or until `release`.
    void delay(const QString &pattern, double seconds, int times = always);
    void hold(const QString &pattern, int times = always);
    void release();
    // Back to normal running.
    void clear();

    bool leavesOutEmpties = false; // an empty list is missing, or null
    bool shopMaintenance = false;
    bool signInMaintenance = false; // the session's `uri` says "status=503"
    bool dnsSilent = false;
    bool digFindsNothing = false;
    Temper robotTemper = Temper::Obedient;
    double robotDelay = 1; // seconds for each step of a script

private:
    friend class Cloud;

    template <typename Effect> struct Switch {
        QString pattern;
        int times;
        Effect effect;
    };

    std::optional<Handler> takeHandler(const Request &request);
    void deliver(const Request &request, CloudClock &clock, std::function<void()> send);

    QList<Switch<Handler>> m_answers;
    QList<Switch<double>> m_delays;
    QList<std::function<void()>> m_held;
};

} // namespace standin
