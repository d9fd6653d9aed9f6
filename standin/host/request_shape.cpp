#include "standin/host/request_shape.h"

namespace standin {
namespace {

struct Member {
    QString type;
    bool isOptional = false;
};

QMap<QString, Member> membersOf(const QString &shape)
{
    QMap<QString, Member> members;
    for (const QString &word : shape.split(' ', Qt::SkipEmptyParts)) {
        QString name = word.section(':', 0, 0);
        const bool isOptional = name.endsWith('?');
        members.insert(name.remove('?'), {word.contains(':') ? word.section(':', 1) : "text", isOptional});
    }
    return members;
}

bool fits(const QJsonValue &value, const QString &type)
{
    if (type == "text")
        return value.isString();
    if (type == "int")
        return value.isDouble() && value.toDouble() == double(value.toInteger());
    if (type == "number")
        return value.isDouble();
    if (type == "bool")
        return value.isBool();
    if (type == "list")
        return value.isArray();
    if (type == "object")
        return value.isObject();
    return value.isString() && type.split('|').contains(value.toString());
}

} // namespace

std::optional<QString> difference(const QJsonValue &value, const QString &shape)
{
    if (!value.isObject())
        return "is not a JSON object";
    const auto members = membersOf(shape);
    for (const QString &name : value.toObject().keys()) {
        if (!members.contains(name))
            return QString("has \"%1\", which is unknown").arg(name);
    }
    for (const auto &[name, member] : members.asKeyValueRange()) {
        const bool isGiven = !value[name].isUndefined() && !value[name].isNull();
        if (!isGiven && !member.isOptional)
            return QString("lacks \"%1\"").arg(name);
        if (isGiven && !fits(value[name], member.type))
            return QString("has a \"%1\" that is not %2").arg(name, member.type);
    }
    return std::nullopt;
}

std::optional<QString> difference(const QUrlQuery &query, const QString &shape)
{
    const auto members = membersOf(shape);
    Object values;
    for (const auto &[name, text] : query.queryItems(QUrl::FullyDecoded)) {
        bool isNumber = members.value(name).type == "int";
        const int number = isNumber ? text.toInt(&isNumber) : 0;
        values.insert(name, isNumber ? QJsonValue(number) : QJsonValue(text));
    }
    return difference(values, shape);
}

} // namespace standin
