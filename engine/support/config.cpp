/*
 * Holds the settings as one JSON object behind a mutex. Reading walks down that object by the
 * names in the path, while set() and reload() lay a further object over it. Nothing is loaded
 * until reload() is called.
 */
#include "engine/support/config.h"

#include "engine/support/log.h"
#include "engine/support/resources.h"

#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>
#include <QMutex>

namespace Config {
namespace {

QMutex mutex;
QJsonObject settings;

QJsonObject overlaid(QJsonObject base, const QJsonObject &overlay)
{
    for (auto member = overlay.begin(); member != overlay.end(); ++member) {
        const QJsonValue old = base.value(member.key());
        const bool merge = old.isObject() && member->isObject();
        // Only two objects merge, member by member; anything else, arrays included, is replaced
        // whole. {"a": {"x": 1, "y": 2}} under {"a": {"y": 3}} gives {"a": {"x": 1, "y": 3}}.
        base[member.key()] = merge ? QJsonValue(overlaid(old.toObject(), member->toObject())) : *member;
    }
    return base;
}

} // namespace

QJsonValue value(const QString &path)
{
    QMutexLocker lock(&mutex);
    QJsonValue found = settings;
    // A missing name gives an undefined value, and so does every step after it; text() then
    // returns an empty string and flag() false.
    for (const QStringView name : QStringView(path).split(u'.'))
        found = found[name];
    return found;
}

QString text(const QString &path)
{
    return value(path).toString();
}

QStringList texts(const QString &path)
{
    return value(path).toVariant().toStringList();
}

bool flag(const QString &path)
{
    return value(path).toBool();
}

void set(const QString &path, const QJsonValue &value)
{
    QJsonValue nested = value;
    // Wraps from the last name outwards: "a.b" becomes {"a": {"b": value}}, so the overlay leaves
    // the neighbours of b alone.
    for (QStringList names = path.split('.'); !names.isEmpty();)
        nested = QJsonObject{{names.takeLast(), nested}};
    QMutexLocker lock(&mutex);
    settings = overlaid(settings, nested.toObject());
}

bool reload()
{
    QMutexLocker lock(&mutex);
    settings = Resources::readJson("Mivo/config");

    QFile own(qEnvironmentVariable("MIVO_CONFIG"));
    if (own.fileName().isEmpty())
        return true;
    const auto document = own.open(QIODevice::ReadOnly) ? QJsonDocument::fromJson(own.readAll()) : QJsonDocument();
    // On failure the built-in settings stay in force, without the overlay.
    if (!document.isObject()) {
        Log::error("MIVO_CONFIG names no readable JSON object: " + own.fileName());
        return false;
    }
    settings = overlaid(settings, document.object());
    return true;
}

} // namespace Config
