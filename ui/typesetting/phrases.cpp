#include "ui/typesetting/phrases.h"

namespace {

constexpr QStringView openers = u"「『［（(";
constexpr QStringView closers = u"」』］）)";

qreal awkwardnessBetween(QChar before, QChar after)
{
    constexpr qreal none = 0, slight = 0.1, some = 0.35, much = 0.6, full = 1, absurd = 2;
    const auto isOneOf = [](QChar unit, QStringView those) { return those.contains(unit); };
    const bool beginsAnew = after.script() != QChar::Script_Hiragana || isOneOf(after, u"おご");
    if (isOneOf(before, u" 、。！？") || isOneOf(after, openers))
        return none;
    if (isOneOf(before, closers))
        return after.script() == QChar::Script_Hiragana ? full : none;
    if (before == u'っ')
        return absurd;
    if (before.script() == QChar::Script_Katakana && (after.script() == QChar::Script_Han || isOneOf(after, u"さしす")))
        return much; // Two nouns in a row, or 「インストールする」.
    if (after == u' ' || before.script() != QChar::Script_Hiragana || isOneOf(before, u"おご"))
        return full;
    if (beginsAnew)
        return isOneOf(before, u"うきぎちびみりえけげせねべめれ") ? some : slight; // A verb may go on: 「聞き取る」.
    if (isOneOf(before, u"でと") && isOneOf(after, u"きしす")) // 「できる」, 「です」, 「とき」
        return full;
    return before == u'を' ? slight : isOneOf(before, u"はがにでとのもて") ? 0.5 : full;
}

} // namespace

QList<qreal> awkwardnessOfBreaks(const QStringList &words)
{
    QList<qreal> found;
    QChar before = u' ';
    int depth = 0;
    for (const QString &word : words) {
        const qreal here = awkwardnessBetween(before, word.front());
        found.append(depth > 0 ? std::max(here, 1.0) : here);
        for (const QChar unit : word)
            depth += openers.contains(unit) - closers.contains(unit);
        before = word.back();
    }
    return found;
}
