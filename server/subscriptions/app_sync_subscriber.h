#pragma once

#include "server/graphql/graphql_envelope.h"
#include "server/queue/api_proc.h"
#include "server/subscriptions/app_sync_manager.h"
#include "server/subscriptions/mqtt_client.h"

// One subscription with its connections, and all who listen to it.
// A handler may unsubscribe anything, so whoever calls in here holds a reference to it meanwhile.
class AppSyncManager::Subscriber : public std::enable_shared_from_this<Subscriber> {
public:
    enum class State { Connecting, Idle, Reconnecting, Stop };

    struct Subscription {
        QString url;
        QString query;
        Json::Object variables;
        QoS qos;
    };

    struct Listener {
        OnResultHandler onResult;
        OnSubscribeHandler onSubscribe;
        OnChangeNetworkHandler onChangeNetwork;
    };

    Subscriber(AppSyncManager &manager, Subscription subscription);

    bool serves(const Subscription &wanted) const;
    bool IsBussy() const { return m_state == State::Connecting || m_state == State::Reconnecting; }
    bool isStopped() const { return m_state == State::Stop; }
    bool isUnwanted() const;
    bool isConnectedCache() const { return m_isConnectedCache; }

    // The first listener sets the subscription up; later ones join it.
    void start(const Listener &listener);
    void join(const Listener &listener);
    void remove(const OnResultHandler &onResult);
    bool has(const OnResultHandler &onResult) const;

    void deliverMessages();
    void watchConnections(bool hasNetwork);
    // For good: nobody hears from it again.
    void Disconnect();

private:
    using Connections = QList<AppSync::SubscriptionResponseBody::Extensions::Subscription::MqttConnection>;
    class MessageQueue;

    Task<> SubscribeInnerCoroutine();
    Task<> ReconnectingCoroutine();
    Task<bool> reconnectClients();
    Task<> setUpAgain();
    Task<ApiProc> requestConnections() const;
    Task<QString> open(Connections connections);
    void endSetUp(bool success, const ApiProc &proc);

    bool isAnyClientDown() const;
    bool isConnected() const { return !m_clients.empty() && !isAnyClientDown(); }
    void UpdateNetworkState(bool isConnected);
    void forEachListener(const std::function<void(const Listener &)> &call);
    void note(const QString &text) const;

    AppSyncManager &m_manager;
    const Subscription m_subscription;
    State m_state = State::Connecting;
    bool m_isConnectedCache = true;
    double m_pause = 0; // After the latest reconnect. It grows while they fail.
    double m_earliestReconnect = 0;
    QList<Listener> m_listeners;
    std::vector<MqttClient> m_clients;
    const std::shared_ptr<MessageQueue> m_responseQueue;
    TaskHandle m_connectingCoroutine;
};
