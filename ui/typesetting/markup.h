#pragma once

#include <QList>
#include <QString>

// The app's own texts may hold <color=#RRGGBB>, <size=N> and <b>. What comes from outside never counts as such.
namespace Markup {

using Values = QList<std::pair<QString, QString>>;

// fill(text, {{"[MIVO_NAME]", name}}). A value shows as it is, even if it looks like a tag or another placeholder.
QString fill(const QString &text, const Values &values);
// The same protection for a value that is joined to a text by other means.
QString literal(QString value);

bool hasTags(const QString &text);
// The words as the owner reads them.
QString toPlain(QString text);
QString toHtml(const QString &text);

} // namespace Markup
