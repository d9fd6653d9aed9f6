#include "standin/host/cloud_data.h"

#include <QDateTime>
#include <QJsonDocument>

#include <functional>

namespace standin {
namespace {

QJsonValue child(const QJsonValue &parent, const QString &key)
{
    return parent.isArray() ? parent[key.toInt()] : parent[key];
}

QJsonValue replaced(const QJsonValue &parent, const QStringList &path, const QJsonValue &value)
{
    if (path.isEmpty())
        return value;
    const QJsonValue before = child(parent, path.first());
    if (before.isUndefined() && value.isUndefined())
        return parent;
    const QJsonValue after = replaced(before, path.mid(1), value);
    if (!parent.isArray()) {
        Object object = parent.toObject();
        object.insert(path.first(), after);
        return object;
    }
    List list = parent.toArray();
    if (before.isUndefined())
        list.append(after);
    else if (after.isUndefined())
        list.removeAt(path.first().toInt());
    else
        list.replace(path.first().toInt(), after);
    return list;
}

QJsonValue withChildren(const QJsonValue &value, const std::function<QJsonValue(const QJsonValue &)> &change)
{
    if (value.isArray()) {
        List list;
        for (const QJsonValue element : value.toArray())
            list.append(change(element));
        return list;
    }
    if (!value.isObject())
        return value;
    Object object = value.toObject();
    for (const QString &key : object.keys())
        object.insert(key, change(object.value(key)));
    return object;
}

} // namespace

Data Data::operator[](const QString &key) const
{
    Data inner = *this;
    inner.m_path.append(key);
    return inner;
}

Data Data::at(const QString &path) const
{
    Data inner = *this;
    inner.m_path.append(path.split('/', Qt::SkipEmptyParts));
    return inner;
}

QList<Data> Data::children() const
{
    QList<Data> all;
    for (const QString &key : object().keys())
        all.append((*this)[key]);
    for (qsizetype index = 0, count = list().size(); index < count; ++index)
        all.append((*this)[QString::number(index)]);
    return all;
}

std::optional<Data> Data::find(const QString &member, const QJsonValue &wanted) const
{
    for (const Data &candidate : children()) {
        if (candidate[member].value() == wanted)
            return candidate;
    }
    return std::nullopt;
}

QJsonValue Data::value() const
{
    QJsonValue found = *m_root;
    for (const QString &key : m_path)
        found = child(found, key);
    return found;
}

void Data::set(const QJsonValue &value) const
{
    *m_root = replaced(*m_root, m_path, value);
}

void Data::merge(const Object &changes) const
{
    set(merged(object(), changes));
}

void Data::append(const QJsonValue &element) const
{
    List longer = list();
    longer.append(element);
    set(longer);
}

Object merged(Object base, const Object &changes)
{
    for (auto change = changes.begin(); change != changes.end(); ++change) {
        if (change->isNull())
            base.remove(change.key());
        else if (change->isObject())
            base.insert(change.key(), merged(base.value(change.key()).toObject(), change->toObject()));
        else
            base.insert(change.key(), change.value());
    }
    return base;
}

QJsonValue withoutEmpties(const QJsonValue &value, bool namesThem)
{
    if (value == QJsonValue(List()))
        return QJsonValue::Null;
    const QJsonValue told =
        withChildren(value, [&](const QJsonValue &inner) { return withoutEmpties(inner, namesThem); });
    return namesThem || !told.isObject() ? told : merged({}, told.toObject());
}

QJsonValue inLanguage(const QJsonValue &value, const QString &language)
{
    if (value.toObject().keys() == QStringList{"en", "ja"})
        return value[language.startsWith("ja", Qt::CaseInsensitive) ? "ja" : "en"];
    return withChildren(value, [&](const QJsonValue &inner) { return inLanguage(inner, language); });
}

QJsonValue withDates(const QJsonValue &value, double now)
{
    bool isDate = value.toString().endsWith(" days ago");
    const double days = isDate ? value.toString().section(' ', 0, 0).toDouble(&isDate) : 0;
    if (isDate)
        return qRound64(now - days * 24 * 3600);
    return withChildren(value, [&](const QJsonValue &inner) { return withDates(inner, now); });
}

QString toText(const QJsonValue &objectOrList)
{
    const QJsonDocument document =
        objectOrList.isArray() ? QJsonDocument(objectOrList.toArray()) : QJsonDocument(objectOrList.toObject());
    return QString::fromUtf8(document.toJson(QJsonDocument::Compact));
}

QJsonValue fromText(const QByteArray &text)
{
    const QJsonDocument document = QJsonDocument::fromJson(text);
    if (document.isNull())
        return QJsonValue::Undefined;
    return document.isArray() ? QJsonValue(document.array()) : QJsonValue(document.object());
}

QString isoTime(double unixSeconds)
{
    return QDateTime::fromSecsSinceEpoch(qint64(unixSeconds), Qt::UTC).toString(Qt::ISODate);
}

double fromIsoTime(const QString &text)
{
    const QDateTime time = QDateTime::fromString(text, Qt::ISODate);
    return time.isValid() ? double(time.toSecsSinceEpoch()) : 0;
}

} // namespace standin
