#pragma once

#include "standin/host/cloud_data.h"

#include <vector>

namespace standin {

// As much of GraphQL as the app speaks: one operation with one root field, whose arguments are its variables.
struct GraphQlDocument {
    struct Field {
        QString name;
        QString arguments; // without blanks: "cdid:$cdid,dishNum:$dishNum"
        std::vector<Field> selection;

        // The part of a record that this field selects; what the record lacks is null.
        QJsonValue select(const QJsonValue &record) const;
    };

    static std::optional<GraphQlDocument> parse(const QString &text);

    QString kind;      // "query", "mutation" or "subscription"
    QString variables; // without blanks: "$cdid:ID!,$dishNum:Int"
    Field root;
};

} // namespace standin
