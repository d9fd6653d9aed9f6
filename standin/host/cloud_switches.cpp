#include "standin/host/cloud_switches.h"

#include "standin/host/cloud_clock.h"
#include "standin/services/cloud_services.h"

namespace standin {
namespace {

constexpr double untilReleased = -1;

template <typename Switch>
auto take(QList<Switch> &switches, const Request &request) -> std::optional<decltype(Switch::effect)>
{
    for (Switch &candidate : switches) {
        if (candidate.times == 0 || !request.matches(candidate.pattern))
            continue;
        if (candidate.times > 0)
            --candidate.times;
        return candidate.effect;
    }
    return std::nullopt;
}

} // namespace

void Switches::fail(const QString &pattern, int status, int times)
{
    const Handler handler = [status](const Call &call) {
        const bool isForReaders = call.headers["accept"].contains("text/html");
        Response failure = isForReaders ? page("error") : Response::failure(status);
        failure.status = status;
        return failure;
    };
    answer(pattern, handler, times);
}

void Switches::drop(const QString &pattern, int times)
{
    answer(pattern, Response::droppedConnection(), times);
}

void Switches::answer(const QString &pattern, const Response &response, int times)
{
    const Handler handler = [response](const Call &) { return response; };
    answer(pattern, handler, times);
}

void Switches::answer(const QString &pattern, Handler handler, int times)
{
    m_answers.prepend({pattern, times, std::move(handler)});
}

void Switches::delay(const QString &pattern, double seconds, int times)
{
    m_delays.prepend({pattern, times, seconds});
}

void Switches::hold(const QString &pattern, int times)
{
    delay(pattern, untilReleased, times);
}

void Switches::release()
{
    m_delays.removeIf([](const Switch<double> &delay) { return delay.effect == untilReleased; });
    for (const auto &send : std::exchange(m_held, {}))
        send();
}

void Switches::clear()
{
    release();
    *this = Switches();
}

std::optional<Handler> Switches::takeHandler(const Request &request)
{
    return take(m_answers, request);
}

void Switches::deliver(const Request &request, CloudClock &clock, std::function<void()> send)
{
    const auto seconds = take(m_delays, request);
    if (!seconds)
        send();
    else if (*seconds == untilReleased)
        m_held.append(std::move(send));
    else
        clock.after(*seconds, std::move(send));
}

} // namespace standin
