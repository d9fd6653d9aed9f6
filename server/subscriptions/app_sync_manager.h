#pragma once

#include "core/json/json_value.h"
#include "core/util/method_callback.h"
#include "engine/scene/world.h"

#include <QThread>

class quorAPIProc;

// Live messages from the GraphQL services. Equal subscriptions share their connections, which are made again whenever
// they drop. All handlers are called on the main thread.
//
//     AppSyncManager::Instance().Subscribe(addressOf(QUOR_NORVALE_SERVER), Norvale::SubscriptionQuery::UpdatedDishData,
//                                          {{"cdid", cdid}}, QoS::OneOrMulti, {this, &Feeding::onDish}, ...);
class AppSyncManager : public Service<AppSyncManager> {
public:
    enum class QoS { OneOrZero, OneOrMulti };

    // Gets the JSON text of the service's SubscriptionResponse. It also stands for the other two handlers: they are
    // dropped with it, when it is unsubscribed or its object has gone.
    using OnResultHandler = MethodCallback<const QString &>;
    // Called once. `proc` is the set-up request, where that succeeded or is what failed.
    using OnSubscribeHandler = std::function<void(bool success, std::shared_ptr<quorAPIProc> proc)>;
    // Called at each change, so that a screen can poll while the connection is down.
    using OnChangeNetworkHandler = std::function<void(bool isConnected)>;

    class Subscriber;

    AppSyncManager();
    ~AppSyncManager() override;

    void Subscribe(const QString &url, const QString &query, const Json::Object &variables, QoS qos,
                   const OnResultHandler &onResultHandler, const OnSubscribeHandler &onSubscribe = {},
                   const OnChangeNetworkHandler &onChangeNetwork = {});
    void Unsubscribe(const OnResultHandler &onResult);
    // Calls no handler.
    void UnsubscribeAll();

    // True already while the first set-up runs.
    bool IsConnected(const OnResultHandler &onResult) const;

protected:
    void update() override;

private:
    void ClearSubscriber();

    QThread m_socketThread;
    QList<std::shared_ptr<Subscriber>> subscriberList;
};
