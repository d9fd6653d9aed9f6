/*
 * Matches handlers to live subscriptions and keeps those running. Subscribe() joins a handler to
 * an equal subscriber that hasn't stopped, or starts a new one. In each update(), messages that
 * have arrived are delivered, unwanted subscribers leave the list, and the rest have their
 * connections looked after. One socket thread serves the manager from its first new subscriber
 * until its destruction.
 */
#include "server/subscriptions/app_sync_manager.h"

#include "engine/support/log.h"
#include "server/subscriptions/app_sync_subscriber.h"

AppSyncManager::AppSyncManager()
{
    m_socketThread.setObjectName("MQTT");
}

AppSyncManager::~AppSyncManager()
{
    // Subscribers disconnect while the socket thread can still run. wait() then holds on until it
    // has ended, because a QThread must not be destroyed while running.
    ClearSubscriber();
    m_socketThread.quit();
    m_socketThread.wait();
}

void AppSyncManager::Subscribe(const QString &url, const QString &query, const Json::Object &variables, QoS qos,
                               const OnResultHandler &onResultHandler, const OnSubscribeHandler &onSubscribe,
                               const OnChangeNetworkHandler &onChangeNetwork)
{
    const Subscriber::Subscription subscription{url, query, variables, qos};
    const Subscriber::Listener listener{onResultHandler, onSubscribe, onChangeNetwork};
    for (const auto &subscriber : QList(subscriberList)) {
        if (!subscriber->serves(subscription))
            continue;
        if (!subscriber->isStopped())
            return subscriber->join(listener);
        // A stopped subscriber can't be joined. Left in it, the handler would belong to two
        // subscribers, and IsConnected() would ask the old one first.
        subscriber->remove(onResultHandler);
    }
    // Does nothing if the thread is already running.
    m_socketThread.start();
    const auto subscriber = std::make_shared<Subscriber>(*this, subscription);
    // Listed before it starts, so that whatever runs inside start() already finds it.
    subscriberList.append(subscriber);
    subscriber->start(listener);
}

void AppSyncManager::Unsubscribe(const OnResultHandler &onResult)
{
    Log::debug("AppSyncManager: Unsubscribe");
    // Only the handler goes here; the list itself is tidied in the next update().
    for (const auto &subscriber : std::as_const(subscriberList))
        subscriber->remove(onResult);
}

void AppSyncManager::UnsubscribeAll()
{
    Log::debug("AppSyncManager: UnsubscribeAll");
    ClearSubscriber();
}

bool AppSyncManager::IsConnected(const OnResultHandler &onResult) const
{
    Log::debug("AppSyncManager: IsConnected");
    for (const auto &subscriber : subscriberList) {
        if (subscriber->has(onResult))
            return subscriber->isConnectedCache();
    }
    return false;
}

// Over copies of the list, because handlers subscribe and unsubscribe.
void AppSyncManager::update()
{
    for (const auto &subscriber : QList(subscriberList))
        subscriber->deliverMessages();

    // After the delivery, whose handlers may have unsubscribed, and before the connections are
    // watched, so that none is renewed for nobody.
    subscriberList.removeIf([](const auto &subscriber) { return subscriber->isUnwanted(); });

    for (const auto &subscriber : QList(subscriberList))
        subscriber->watchConnections(phone().network() != Phone::Network::None);
}

void AppSyncManager::ClearSubscriber()
{
    // The list is emptied before the first Disconnect(), so code reached from there finds no
    // subscribers.
    for (const auto &subscriber : std::exchange(subscriberList, {}))
        subscriber->Disconnect();
}
