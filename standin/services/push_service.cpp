#include "standin/cloud.h"
#include "standin/services/cloud_services.h"

namespace standin {
namespace {

Data phoneOf(const Call &call)
{
    return call.data("sinks/phones")[call.id("token")];
}

Response issueToken(const Call &call)
{
    return Object{{"token", call.cloud.newId("push-token")}};
}

Response deleteToken(const Call &call)
{
    phoneOf(call).remove();
    return Object();
}

Response joinOrLeave(const Call &call)
{
    phoneOf(call)["topics"][call.id("topic")].set(call.method == "PUT" ? QJsonValue(true) : QJsonValue::Undefined);
    return Object();
}

Response collectMessages(const Call &call)
{
    const List messages = phoneOf(call)["messages"].list();
    phoneOf(call)["messages"].remove();
    return Object{{"messages", messages}};
}

// What the phone says of a message about news, in the language of its topic.
QJsonValue notificationFor(const Cloud &cloud, const Object &data, const QString &topic)
{
    for (const Data &message : cloud.data("news").children()) {
        const Data news = message["body"];
        if (news["messageId"].value() == data["messageId"])
            return inLanguage(news["payload"]["notification"].value(), topic.section('_', -1));
    }
    return Object();
}

} // namespace

int sendPush(Cloud &cloud, const QString &topic, const Object &data, bool opened)
{
    int reached = 0;
    for (const Data &phone : cloud.data("sinks/phones").children()) {
        const QStringList joined = phone["topics"].object().keys().filter(topic);
        if (joined.isEmpty())
            continue;
        phone["messages"].append(
            Object{{"data", data}, {"opened", opened}, {"notification", notificationFor(cloud, data, joined.first())}});
        ++reached;
    }
    return reached;
}

Routes pushRoutes()
{
    return {
        {"POST /tokens", issueToken, "", "", Access::Anyone},
        {"DELETE /tokens/{token}", deleteToken, "", "", Access::Anyone},
        {"PUT /tokens/{token}/topics/{topic}", joinOrLeave, "", "", Access::Anyone},
        {"DELETE /tokens/{token}/topics/{topic}", joinOrLeave, "", "", Access::Anyone},
        {"GET /tokens/{token}/messages", collectMessages, "", "", Access::Anyone},
    };
}

} // namespace standin
