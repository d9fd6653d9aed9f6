#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>

#include <memory>
#include <optional>

namespace standin {

using Object = QJsonObject;
using List = QJsonArray;

// A place in one shared JSON tree, whether or not anything lies there yet. Copies point into the same tree.
class Data {
public:
    Data operator[](const QString &key) const;
    // Several steps at once: "robots/mivo-1/networks/0/ssid".
    Data at(const QString &path) const;
    // The members of an object or the elements of a list.
    QList<Data> children() const;
    std::optional<Data> find(const QString &member, const QJsonValue &wanted) const;
    QString key() const { return m_path.isEmpty() ? QString() : m_path.last(); }

    QJsonValue value() const;
    bool exists() const { return !value().isUndefined(); }
    QString text() const { return value().toString(); }
    double number() const { return value().toDouble(); }
    int integer() const { return value().toInt(); }
    bool flag() const { return value().toBool(); }
    Object object() const { return value().toObject(); }
    List list() const { return value().toArray(); }

    void set(const QJsonValue &value) const;
    // Objects are merged member by member, null removes a member, anything else replaces it.
    void merge(const Object &changes) const;
    void append(const QJsonValue &element) const;
    void add(int amount) const { set(integer() + amount); }
    void remove() const { set(QJsonValue::Undefined); }

private:
    std::shared_ptr<QJsonValue> m_root = std::make_shared<QJsonValue>(Object());
    QStringList m_path;
};

Object merged(Object base, const Object &changes);
// As a server tells it that leaves out whatever is empty: lists and nulls. One that names them sends null.
QJsonValue withoutEmpties(const QJsonValue &value, bool namesThem);
// Replaces every {"en": ..., "ja": ...} by one of the two. "ja", "JA" and "ja-JP" all choose Japanese.
QJsonValue inLanguage(const QJsonValue &value, const QString &language);
// Replaces every "3.5 days ago" by that instant in Unix seconds, so that the data files never grow old.
QJsonValue withDates(const QJsonValue &value, double now);

QString toText(const QJsonValue &objectOrList);
// Undefined when the text is neither an object nor a list.
QJsonValue fromText(const QByteArray &text);
// "2024-05-01T09:30:00Z"
QString isoTime(double unixSeconds);
double fromIsoTime(const QString &text);

} // namespace standin
