#pragma once

#include "core/json/json.h"
#include "core/util/enum_name.h"

namespace AppSync {

// What a GraphQL service answers. The status is 200 even when the operation failed.
template <class Data> struct Envelope {
    std::optional<Data> data;
    std::optional<Json::Array> errors;
    JSON_RECORD(data, errors)

    // Even an empty list of errors is a failure. The operation's own result inside `data` is still to be judged.
    bool isAccepted() const { return data && !errors; }
};

// The answer to setting a subscription up: where to listen.
struct SubscriptionResponseBody {
    struct Extensions {
        struct Subscription {
            struct MqttConnection {
                QString url;
                QStringList topics;
                QString client;
                JSON_RECORD(url, topics, client)
            };
            struct NewSubscription {
                QString topic;
                JSON_RECORD(topic)
            };

            QList<MqttConnection> mqttConnections;
            QMap<QString, NewSubscription> newSubscriptions;
            JSON_RECORD(mqttConnections, newSubscriptions)
        };

        Subscription subscription;
        JSON_RECORD(subscription)
    };

    Extensions extensions;
    JSON_RECORD(extensions)
};

} // namespace AppSync
