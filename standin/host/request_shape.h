#pragma once

#include "standin/host/cloud_data.h"

#include <QUrlQuery>

namespace standin {

// A shape lists the members that may be sent: "name birthday? count:int kind:cat|dog". A member is a text unless it
// says int, number, bool, list, object or names its values; "?" makes it optional.

// What sets a value apart from the shape, in words, or nothing. The words name members but never repeat a value.
std::optional<QString> difference(const QJsonValue &value, const QString &shape);
std::optional<QString> difference(const QUrlQuery &query, const QString &shape);

} // namespace standin
