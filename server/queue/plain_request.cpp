/*
 * Runs one exchange outside the queue until it is done or a deadline on the real clock has passed.
 */
#include "server/queue/plain_request.h"

#include "engine/scene/world.h"
#include "server/queue/api_transport.h"

Task<PlainAnswer> plainRequest(QString method, QString url, double timeoutSeconds, qint64 mostBytes)
{
    if (phone().network() == Phone::Network::None)
        co_return {{.error = "No network"}};

    quorAPICore exchange;
    exchange.Request(url, method, {}, {}, mostBytes);
    const double deadline = timeoutSeconds > 0 ? world().clock().real() + timeoutSeconds : qInf();
    co_await until([&] { return exchange.IsDone() || world().clock().real() >= deadline; });
    // Being done is asked first, so an answer that arrives right at the deadline still counts.
    co_return exchange.IsDone() ? PlainAnswer{exchange.answer()} : PlainAnswer{{.error = "Request timeout"}, true};
}
