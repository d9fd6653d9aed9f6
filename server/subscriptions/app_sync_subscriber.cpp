/*
 * Sets up one GraphQL subscription: an API call names the MQTT connections, a client is opened for
 * each, and the payloads they receive go to the listeners. Payloads arrive in the sockets' thread
 * and wait in a queue until deliverMessages() takes them. Setting up and reconnecting run as
 * coroutines, which leave m_state at Idle or Stop when they finish. watchConnections() has to be
 * called again and again, since it notices lost clients, reports them and starts the next
 * reconnect once the pause is over.
 */
#include "server/subscriptions/app_sync_subscriber.h"

#include "engine/support/log.h"
#include "server/graphql/graphql_request.h"
#include "server/queue/api_controller.h"

#include <QMutex>

using Subscriber = AppSyncManager::Subscriber;

namespace {

// In the unit of the world's real clock. Failed reconnects in a row wait 1, 2, 4, 8, 16, 32 and
// then 60 each time.
constexpr double firstPause = 1, longestPause = 60;

// None when any of them has nothing to listen to: it would count as connected and hear nothing.
auto connectionsIn(const ApiProc &proc)
{
    using Body = AppSync::SubscriptionResponseBody;
    // A body that can't be read counts as one without connections, which the callers treat as a
    // failure.
    const auto connections = proc->read<Body>().value_or(Body()).extensions.subscription.mqttConnections;
    // In Qt a null string equals an empty one, so this finds empty topics too.
    const bool areUsable = std::ranges::all_of(
        connections, [](const auto &each) { return !each.topics.isEmpty() && !each.topics.contains(QString()); });
    return areUsable ? connections : decltype(connections)();
}

// Gives the error, or nothing when the broker answered.
Task<QString> connectClient(MqttClient *client)
{
    // The client counts as connecting before connect() returns, so the wait below can't end ahead
    // of the attempt.
    client->connect();
    co_await until([client] { return !client->isConnecting(); });
    co_return client->connectError();
}

} // namespace

// Between the sockets' thread and the main thread. The lock is never held while a handler runs.
class Subscriber::MessageQueue {
public:
    void add(const QByteArray &payload)
    {
        // Decoded before the lock is taken, which keeps the main thread's wait short.
        const QString text = QString::fromUtf8(payload);
        const QMutexLocker lock(&m_lock);
        m_texts.append(text);
    }

    QStringList takeAll()
    {
        const QMutexLocker lock(&m_lock);
        // Leaves an empty list behind, so a message is taken once, and one that arrives while
        // handlers run waits for the next call.
        return std::exchange(m_texts, {});
    }

private:
    QMutex m_lock;
    QStringList m_texts;
};

Subscriber::Subscriber(AppSyncManager &manager, Subscription subscription)
    : m_manager(manager), m_subscription(std::move(subscription)), m_responseQueue(std::make_shared<MessageQueue>())
{}

bool Subscriber::serves(const Subscription &wanted) const
{
    const auto isWanted = [&](const Json::Object::Entry &entry) {
        return wanted.variables[entry.first] == entry.second;
    };
    return m_subscription.url == wanted.url && m_subscription.query == wanted.query && m_subscription.qos == wanted.qos
           && std::ranges::all_of(m_subscription.variables, isWanted);
}

bool Subscriber::isUnwanted() const
{
    // While a set-up or reconnect runs, the subscriber is kept even if nobody is left to listen.
    return !IsBussy()
           && std::ranges::none_of(m_listeners, [](const Listener &listener) { return listener.onResult.isAlive(); });
}

// The subscriber must already be owned by a shared_ptr, because the coroutine calls
// shared_from_this().
void Subscriber::start(const Listener &listener)
{
    m_listeners = {listener};
    m_connectingCoroutine = m_manager.run(SubscribeInnerCoroutine());
}

void Subscriber::join(const Listener &listener)
{
    note("Subscribe: use existing connection");
    // A handler that is already listening is replaced, or it would get every message twice.
    remove(listener.onResult);
    m_listeners.append(listener);
    // endSetUp() will tell this listener the outcome together with the others.
    if (m_state == State::Connecting)
        return;
    if (listener.onSubscribe)
        listener.onSubscribe(true, nullptr);
    // A new listener takes the network to be up, so it is told only when it is down. Its
    // onSubscribe may just have unsubscribed it, hence the second look.
    if (!m_isConnectedCache && listener.onChangeNetwork && has(listener.onResult))
        listener.onChangeNetwork(false);
}

void Subscriber::remove(const OnResultHandler &onResult)
{
    m_listeners.removeIf(
        [&](const Listener &listener) { return listener.onResult == onResult || !listener.onResult.isAlive(); });
}

bool Subscriber::has(const OnResultHandler &onResult) const
{
    return std::ranges::find(m_listeners, onResult, &Listener::onResult) != m_listeners.end();
}

void Subscriber::deliverMessages()
{
    // All clients fill the same queue, so messages go out in the order they were added, whichever
    // connection brought them.
    for (const QString &message : m_responseQueue->takeAll()) {
        Log::debug("AppSyncManager: OnResponse: ");
        forEachListener([&](const Listener &listener) { listener.onResult(message); });
    }
}

void Subscriber::watchConnections(bool hasNetwork)
{
    if (!hasNetwork) {
        // A lost network is reported only once a client has dropped. Without clients nothing
        // counts as down, and nothing is reported.
        if (isAnyClientDown())
            UpdateNetworkState(false);
    } else if (m_state == State::Idle) {
        if (isConnected())
            UpdateNetworkState(true);
        else if (world().clock().real() >= m_earliestReconnect)
            m_connectingCoroutine = m_manager.run(ReconnectingCoroutine());
    }
}

void Subscriber::Disconnect()
{
    // Stop also keeps watchConnections() from starting another reconnect.
    m_state = State::Stop;
    // Comes before the clients are cleared, because the coroutine may be waiting on a pointer to
    // one of them.
    m_connectingCoroutine.stop();
    m_clients.clear();
    m_listeners.clear();
}

Task<> Subscriber::SubscribeInnerCoroutine()
{
    // A failed set-up takes the subscriber off the manager's list, so the coroutine holds a
    // reference of its own until it ends.
    const auto self = shared_from_this();
    const ApiProc proc = co_await requestConnections();
    if (!proc->IsSuccess()) {
        note("Subscribe: api error");
        // Of the failures, only this one hands the response to the listeners; the others pass
        // null.
        co_return endSetUp(false, proc);
    }
    const Connections connections = connectionsIn(proc);
    if (connections.isEmpty()) {
        note("Subscribe: connection is not found");
        co_return endSetUp(false, nullptr);
    }
    if (const QString error = co_await open(connections); !error.isEmpty()) {
        note("Subscribe: connect error: " + error);
        co_return endSetUp(false, nullptr);
    }
    Log::debug("AppSyncManager: Subscribe: success");
    endSetUp(true, proc);
}

void Subscriber::endSetUp(bool success, const ApiProc &proc)
{
    // State and list are settled before a handler runs: join() on a stopped subscriber would
    // report success, so it must be off the list by then.
    m_state = success ? State::Idle : State::Stop;
    if (!success)
        m_manager.subscriberList.removeOne(shared_from_this());
    forEachListener([&](const Listener &listener) {
        if (listener.onSubscribe)
            listener.onSubscribe(success, proc);
    });
}

Task<> Subscriber::ReconnectingCoroutine()
{
    const auto self = shared_from_this();
    m_state = State::Reconnecting;
    if (co_await reconnectClients()) {
        note("ReconnectingCoroutine: reconnect success");
    } else {
        // open() appends to m_clients, so the old ones have to go first.
        m_clients.clear();
        // Only now do listeners hear of the loss, unless it was reported while the network was
        // away. A quick reconnect of the old clients passes unnoticed.
        UpdateNetworkState(false);
        co_await setUpAgain();
    }
    m_state = State::Idle;
    // Even a success leaves a pause of 1, so a connection that drops at once isn't retried without
    // a break.
    m_pause = isConnected() ? firstPause : std::clamp(2 * m_pause, firstPause, longestPause);
    // Counted from the end of the attempt: one that ends at 100 with a pause of 8 is followed by
    // the next at 108 or later.
    m_earliestReconnect = world().clock().real() + m_pause;
    if (isConnected())
        UpdateNetworkState(true);
}

// Under the same client ids, for which the broker has kept what they missed.
Task<bool> Subscriber::reconnectClients()
{
    for (MqttClient &client : m_clients) {
        if (client.isConnected())
            continue;
        if (const QString error = co_await connectClient(&client); !error.isEmpty()) {
            note("ReconnectingCoroutine: reconnect error: " + error);
            break;
        }
    }
    // An empty error doesn't prove a connection, as a refusal by the broker gives none either, so
    // the clients are asked. Without clients this is false, and a new set-up follows.
    co_return isConnected();
}

// A failure is followed by the next reconnect.
Task<> Subscriber::setUpAgain()
{
    const ApiProc proc = co_await requestConnections();
    if (!proc->IsSuccess()) {
        note("ReconnectingCoroutine: api error");
        co_return;
    }
    const Connections connections = connectionsIn(proc);
    if (connections.isEmpty()) {
        note("ReconnectingCoroutine: connection is not found");
        co_return;
    }
    if (const QString error = co_await open(connections); !error.isEmpty())
        note("ReconnectingCoroutine: connection error: " + error);
    else
        Log::debug("AppSyncManager: ReconnectingCoroutine: success");
}

Task<ApiProc> Subscriber::requestConnections() const
{
    const auto &[url, query, variables, qos] = m_subscription;
    return send(quorAPIRequest_AppSyncSubscription(url, variables["cdid"].toString(), query, variables));
}

// All or none: with half of them left, the next reconnect would pass for a success and miss the rest. Gives the error.
Task<QString> Subscriber::open(Connections connections)
{
    for (const auto &connection : connections) {
        // The callback shares ownership of the queue, because a link is deleted later in its own
        // thread and may still add a payload after this subscriber is gone.
        MqttClient::Options options{.url = connection.url,
                                    .clientId = connection.client,
                                    .topics = connection.topics,
                                    .qos = quint8(m_subscription.qos),
                                    .onMessage = std::bind_front(&MessageQueue::add, m_responseQueue)};
        // One at a time: the next emplace_back may move this client, which is harmless only after
        // connectClient() is done with its address.
        MqttClient &client = m_clients.emplace_back(m_manager.m_socketThread, std::move(options));
        if (const QString error = co_await connectClient(&client); !error.isEmpty()) {
            m_clients.clear();
            co_return error;
        }
    }
    co_return QString();
}

bool Subscriber::isAnyClientDown() const
{
    // False when there are no clients, which is why isConnected() also checks for that.
    return !std::ranges::all_of(m_clients, &MqttClient::isConnected);
}

void Subscriber::UpdateNetworkState(bool isConnected)
{
    // Handlers hear of changes only, so callers may report the same state repeatedly.
    if (std::exchange(m_isConnectedCache, isConnected) == isConnected)
        return;
    Log::debug(QString("AppSyncManager: UpdateNetworkState: ") + (isConnected ? "True" : "False"));
    forEachListener([&](const Listener &listener) {
        if (listener.onChangeNetwork)
            listener.onChangeNetwork(isConnected);
    });
}

// One that an earlier handler unsubscribes hears no more.
void Subscriber::forEachListener(const std::function<void(const Listener &)> &call)
{
    // Runs over a copy, since handlers may change the list. A listener added meanwhile has to wait
    // for the next call.
    for (const Listener &listener : QList(m_listeners)) {
        if (listener.onResult.isAlive() && has(listener.onResult))
            call(listener);
    }
}

void Subscriber::note(const QString &text) const
{
    Log::debug(QString("AppSyncManager: %1: %2").arg(text, m_subscription.query));
}
