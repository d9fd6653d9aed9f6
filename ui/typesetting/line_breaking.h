#pragma once

#include <QString>

#include <functional>

// Line breaking by Japanese rules: no line begins with a closing mark or a small kana, none ends with an opening mark,
// and Latin words stay whole.
namespace LineBreaking {

using Measure = std::function<qreal(const QString &)>;

QString withLineFeeds(QString text);
// With a positive `maxLines`, a longer text ends in "..." on that line.
QString breakLines(const QString &text, qreal width, int maxLines, const Measure &measure);
// Full lines, but in Japanese they give up a little of their width where that keeps a word whole, and no paragraph ends
// in a stub such as 「くださ／い。」.
QString fillLines(const QString &text, qreal width, const Measure &measure);
// For centred text: lines of like length, which end where phrases end.
QString balanceLines(const QString &text, qreal width, const Measure &measure);
// The width at which breakLines() adds no break.
qreal naturalWidth(const QString &text, const Measure &measure);

} // namespace LineBreaking
