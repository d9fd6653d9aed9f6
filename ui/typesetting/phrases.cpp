/*
 * Rates how much a line break would hurt, from the letters on both sides and short lists of
 * Japanese words. awkwardnessOfBreaks() joins the words, lets placesOfWords() mark where listed
 * ones lie, and goes through the breaks in order. awkwardnessBetween() gives a first rating, which
 * the marks, commas and open brackets may raise or lower. The result has one entry for each word,
 * the first included.
 */
#include "ui/typesetting/phrases.h"

namespace {

constexpr QStringView openers = u"「『［（(";
constexpr QStringView closers = u"」』］）)";

// Pairs of letters alone would tear 「りん／ご」 and 「も／らい」.
// The longer word comes first: 「もちもの」 before 「もの」.
constexpr QStringView wholeWords[] = {u"おともだち", u"ともだち",   u"ふるまい", u"いっしょ", u"しばらく",
                                      u"とうがらし", u"りんご",     u"ごくごく", u"あご",     u"もらい",
                                      u"もらう",     u"もらえ",     u"ごちそう", u"いつも",   u"もちもの",
                                      u"のみもの",   u"かぶりもの", u"くだもの", u"もど",     u"でき",
                                      u"とき",       u"ところ",     u"こと",     u"もの",     u"まいにち"};
// A break before one of these tears it from its word, unless a listed whole word begins there.
constexpr QStringView endings[] = {u"ます", u"まし", u"ませ", u"です", u"でし", u"ても", u"ので",
                                   u"のに", u"から", u"おり", u"ごと", u"られ", u"の間", u" ちゃん"};

// For each letter whether a word begins there, or is torn by a break before it.
enum class Place { Unknown, Beginning, Inside };
// Counts in UTF-16 units, as `at` in awkwardnessOfBreaks() does. A letter marked as inside a word
// keeps that mark: once 「もちもの」 is found, the 「もの」 at its end can't claim a beginning.
QList<Place> placesOfWords(const QString &text)
{
    QList<Place> places(text.size(), Place::Unknown);
    const auto mark = [&](QStringView word, Place first) {
        for (qsizetype at = text.indexOf(word); at >= 0; at = text.indexOf(word, at + word.size())) {
            if (places[at] == Place::Unknown)
                places[at] = first;
            std::fill_n(places.begin() + at + 1, word.size() - 1, Place::Inside);
        }
    };
    for (const QStringView word : wholeWords)
        mark(word, Place::Beginning);
    for (const QStringView ending : endings)
        mark(ending, Place::Inside);
    return places;
}

// The long vowel mark isn't katakana by its Unicode script, so it is tested apart.
bool isKatakana(QChar unit)
{
    return unit.script() == QChar::Script_Katakana || unit == u'ー';
}

constexpr qreal none = 0, slight = 0.1, some = 0.35, much = 0.6, full = 1, torn = 1.3, absurd = 3;

// The first rule that matches decides, so their order matters. Between 「の」 and 「り」 none of the
// earlier ones does, and the last line gives 0.5.
qreal awkwardnessBetween(QChar before, QChar after)
{
    const auto isOneOf = [](QChar unit, QStringView those) { return those.contains(unit); };
    const bool beginsAnew = after.script() != QChar::Script_Hiragana || isOneOf(after, u"おご");
    if (isOneOf(before, u" 、。！？") || isOneOf(after, openers))
        return none;
    if (isOneOf(before, closers))
        return after.script() == QChar::Script_Hiragana ? full : none;
    if (before == u'っ')
        return absurd;
    if (isKatakana(before) && (isKatakana(after) || after == u'を'))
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

// 「family / know, and」: the line begins with what the one before should have ended with.
bool endsPhrase(const QString &word)
{
    return word.endsWith(',') || word.endsWith('.');
}

} // namespace

// The words must not be empty, since the first and last letter of each is read.
QList<qreal> awkwardnessOfBreaks(const QStringList &words)
{
    const QList<Place> places = placesOfWords(words.join(QString()));
    QList<qreal> found;
    QChar before = u' ';
    QString lastWord;
    int depth = 0;
    qsizetype at = 0;
    for (const QString &word : words) {
        qreal here = awkwardnessBetween(before, word.front());
        // The marks correct what the letters say. 「りん／ご」 would rate 0.1, because 「ご」 counts as a
        // likely beginning, and rises to 1.3. 「の／りんご」 falls from 0.5 to 0.1.
        if (places[at] == Place::Inside)
            here = std::max(here, torn);
        else if (places[at] == Place::Beginning && before.script() == QChar::Script_Hiragana)
            here = std::min(here, slight);
        else if (at > 0 && places[at - 1] == Place::Inside && isKatakana(word.front()))
            here = std::min(here, much); // 「りんご／ビスケット」
        else if (before == ' ' && endsPhrase(word) && !endsPhrase(lastWord))
            here = std::max(here, some);
        at += word.size();
        // Spaces are passed over, so endsPhrase() gets the last real word.
        if (word != " ")
            lastWord = word;
        // depth doesn't count this word's own brackets yet. So a break before an opening bracket
        // stays cheap, while those up to the closing one cost at least 1.
        found.append(depth > 0 ? std::max(here, 1.0) : here);
        for (const QChar unit : word)
            depth += openers.contains(unit) - closers.contains(unit);
        before = word.back();
    }
    return found;
}
