#include "server/queue/plain_request.h"

#include "engine/scene/world.h"
#include "server/queue/api_transport.h"

Task<PlainAnswer> plainRequest(QString method, QString url, double timeoutSeconds)
{
    if (phone().network() == Phone::Network::None)
        co_return {.error = "No network"};

    quorAPICore exchange;
    exchange.Request(url, method, {}, {});
    const auto limit = timeoutSeconds > 0 ? std::optional(timeoutSeconds) : std::nullopt;
    if (!co_await until([&] { return exchange.IsDone(); }, limit))
        co_return {.error = "Request timeout", .timedOut = true};
    const HttpAnswer answer = exchange.answer();
    co_return {answer.status, answer.body.value_or(QByteArray()), answer.error};
}
