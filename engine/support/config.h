#pragma once

#include <QJsonValue>
#include <QStringList>

// Everything that differs between installations: config.json, overlaid by the file that MIVO_CONFIG names.
// A path is a chain of member names, such as "device.model". Any thread may read and set.
namespace Config {

QJsonValue value(const QString &path);
QString text(const QString &path);
QStringList texts(const QString &path);
bool flag(const QString &path);

// For this run only.
void set(const QString &path, const QJsonValue &value);
// Forgets what was set. False when the file of MIVO_CONFIG can't be read.
bool reload();

} // namespace Config
