#pragma once

#include <QJsonObject>
#include <QStringList>
#include <QUrl>

// The files built into the app, found by name wherever they lie in the source tree. Any thread may ask.
// A name's last segment is the file's name without its ending. The folders before it only decide between files
// of the same name: the one whose own folders end most alike wins.
namespace Resources {

inline const QStringList pictureEndings{"svg", "png", "jpg"};

// A path that QFile opens; empty when there is no such file.
QString find(const QString &name, const QStringList &endings);
QUrl url(const QString &name, const QStringList &endings);
QUrl picture(const QString &name);
// Asking for a file that doesn't exist is a programmer's mistake, and reported as one.
QByteArray read(const QString &name, const QString &ending);
QJsonObject readJson(const QString &name);

// Files that tests bring along. They win over the built-in ones.
void add(const QString &path);
void forgetAdded();

} // namespace Resources
