#pragma once

#include "standin/host/cloud_route.h"

namespace standin {

struct Operation {
    // "query robot"
    QString rootField;
    // As the document must declare them, without the "$": "cdid: ID!, dishNum: Int".
    QString variables;
    // Answers the whole record, of which the document selects. A subscription has none.
    std::function<QJsonValue(const Call &)> resolve = {};
    // Whether the variable `cdid` may name somebody else's robot.
    bool anyRobot = false;
    // The error with which the service turns the operation down, if it does.
    std::function<std::optional<Object>(const Call &)> objection = {};
};

// The one route of a GraphQL service.
Routes graphQl(QList<Operation> operations);

// Sends a record to the subscribers of a root field.
void publish(Cloud &cloud, const QString &rootField, const QString &cdid, const Object &record);

} // namespace standin
