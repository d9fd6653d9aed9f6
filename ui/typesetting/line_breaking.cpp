/*
 * Breaks text into lines, with widths in the units of the caller's Measure. words() first cuts a
 * text into the smallest pieces that may stand on a line, and the rest works on that list.
 * breakLines() fills lines greedily and can cut the text with "...". balanceLines() and
 * fillLines() go paragraph by paragraph and search for the cheapest set of breaks, weighing empty
 * room against awkwardnessOfBreaks(). A space may hang over the end of a line.
 */
#include "ui/typesetting/line_breaking.h"

#include "ui/typesetting/phrases.h"

namespace LineBreaking {
namespace {

// These stick to the character before them, and those of HYP_BACK to the one after.
constexpr QStringView HYP_FRONT =
    u",)]｝、）〕〉》」』】〙〗〟’”｠»ゝゞーァィゥェォッャュョヮヵヶぁぃぅぇぉっゃゅょゎゕゖ"
    u"ㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹ\u309Aㇺㇻㇼㇽㇾㇿ々〻‐゠＝–~～！？?!‼⁇⁈⁉・:：;；/。.";
constexpr QStringView HYP_BACK = u"(（[｛〔〈《「『【〘〖〝‘“｟«";
// Counted as Latin, so a run such as "……" stays whole and a no-break space holds its Latin
// neighbours together.
constexpr QStringView HYP_LATIN_BEYOND_ASCII = u"—…‥〳〴〵\u00A0";
constexpr QStringView HYP_FORCE_SPLIT = u" \n";
constexpr QStringView sentenceEnds = u"。.！!？?";

struct Word {
    QString text;
    qreal width = 0;
};

bool isLatin(QChar unit)
{
    return (unit >= u'!' && unit <= u'~') || HYP_LATIN_BEYOND_ASCII.contains(unit);
}

// Spaces and line feeds are tested first, so each comes out as a word of its own, even beside a
// closing mark. The code below compares whole words with " " and "\n" and relies on this. The
// second half of a surrogate pair never starts a word.
bool mayBreakBetween(QChar before, QChar after)
{
    if (HYP_FORCE_SPLIT.contains(before) || HYP_FORCE_SPLIT.contains(after))
        return true;
    // The app's own texts name its buttons in ［］, which the tables lack.
    const bool sticks = (isLatin(before) && isLatin(after)) || HYP_BACK.contains(before) || HYP_FRONT.contains(after)
                        || before == u'［' || after == u'］';
    return !sticks && !after.isLowSurrogate();
}

// The parts joined together give the text again, and none is empty. An empty text gives no parts.
QStringList split(const QString &text, bool (*splitsBetween)(QChar, QChar))
{
    QStringList parts;
    for (qsizetype start = 0, end = 1; end <= text.size(); ++end) {
        if (end == text.size() || splitsBetween(text[end - 1], text[end])) {
            parts.append(text.sliced(start, end - start));
            start = end;
        }
    }
    return parts;
}

QStringList codePoints(const QString &text)
{
    return split(text, [](QChar, QChar after) { return !after.isLowSurrogate(); });
}

// For a chunk that doesn't fit on a line. The rules for opening and closing marks no longer hold
// here. Each piece takes at least one character, even one wider than the line. "abcdefgh" at width
// 3, with 1 per letter, gives "abc", "def" and "gh".
QList<Word> cutToFit(const QString &chunk, qreal width, const Measure &measure)
{
    QList<Word> pieces;
    for (const QString &character : codePoints(chunk)) {
        const qreal added = measure(character);
        if (pieces.isEmpty() || pieces.last().width + added > width)
            pieces.emplace_back();
        pieces.last().text += character;
        pieces.last().width += added;
    }
    return pieces;
}

QList<Word> words(const QString &text, qreal width, const Measure &measure)
{
    QList<Word> found;
    for (const QString &chunk : split(withLineFeeds(text), mayBreakBetween)) {
        if (const qreal whole = measure(chunk); whole < width)
            found.append({chunk, whole});
        else
            found.append(cutToFit(chunk, width, measure));
    }
    return found;
}

// Shortens the line until it fits together with the dots, which stay even where they alone are too
// wide. A surrogate pair is removed as one.
QString withEllipsis(QString line, qreal width, const Measure &measure)
{
    while (!line.isEmpty() && measure(line + "...") > width)
        line.chop(line.back().isLowSurrogate() ? 2 : 1);
    return line + "...";
}

QList<qreal> awkwardnessOfBreaks(const QList<Word> &words)
{
    QStringList texts;
    for (const Word &word : words)
        texts.append(word.text);
    return awkwardnessOfBreaks(texts);
}

// Where each line of the first so many words starts, and how ragged and awkward that looks.
struct Way {
    qreal cost = qInf();
    QList<qsizetype> starts;
};

// ways[n] is the best way to put the first n words on the lines so far. Gives the same for one line more.
QList<Way> withAnotherLine(const QList<Way> &ways, const QList<Word> &all, const QList<qreal> &awkwardness, qreal width)
{
    // Weighed against the squared empty share of each line: a half-empty line costs 0.25, a break
    // of awkwardness 1 costs 0.6.
    constexpr qreal weightOfAwkwardness = 0.6;
    QList<Way> longer(ways.size());
    for (qsizetype start = 0; start < all.size(); ++start) {
        if (!qIsFinite(ways[start].cost))
            continue;
        const qreal before = ways[start].cost + (start ? weightOfAwkwardness * awkwardness[start] : 0);
        qreal used = 0, withSpaces = 0;
        for (qsizetype end = start; end < all.size(); ++end) {
            withSpaces += all[end].width;
            // Spaces count once another word follows them, so one at the line's end takes no room.
            if (all[end].text != u' ')
                used = withSpaces;
            // The first word is taken whatever its width, so each line moves on by at least one.
            if (used > width && end > start)
                break;
            const qreal cost = before + std::pow(1 - used / width, 2);
            if (cost <= longer[end + 1].cost)
                longer[end + 1] = {cost, ways[start].starts + QList{start}};
        }
    }
    return longer;
}

// Tries each line count up to one more than greedy breaking needs and keeps the cheapest result.
// Take "Please try this once again." at 22, with 1 per letter. A break before "this" costs 0.30 +
// 0.07 for the empty room, and before "once" 0.10 + 0.25. Before "again." it costs 0.01 + 0.53,
// and 0.21 more for the awkward start. So "once" opens the second line.
QString balanceParagraph(const QString &paragraph, qreal width, const Measure &measure)
{
    constexpr qsizetype mostLines = 8; // A longer paragraph has no shape to spoil.
    const QString greedy = breakLines(paragraph, width, 0, measure);
    const qsizetype lineCount = greedy.count(u'\n') + 1;
    if (lineCount == 1 || lineCount > mostLines)
        return greedy;

    const QList<Word> all = words(paragraph, width, measure);
    const QList<qreal> awkwardness = awkwardnessOfBreaks(all);
    QList<Way> ways(all.size() + 1);
    ways[0].cost = 0;
    Way best;
    for (qsizetype line = 1; line <= lineCount + 1; ++line) { // One more line is better than a broken word.
        ways = withAnotherLine(ways, all, awkwardness, width);
        if (ways.last().cost < best.cost)
            best = ways.last();
    }
    if (best.starts.isEmpty())
        return greedy;

    QString balanced;
    // starts holds 0 too, which is no break.
    for (qsizetype i = 0; i < all.size(); ++i)
        balanced += (i > 0 && best.starts.contains(i) ? "\n" : "") + all[i].text;
    return balanced;
}

// lineBefore[end] holds the lowest cost of ending a line before word `end`, and where that line
// starts. All lines but the last pay for empty room and for the break after them. At an infinite
// width a break costs at least 4, so the paragraph stays on one line. An empty paragraph gives an
// empty string.
QString fillParagraph(const QString &paragraph, qreal width, const Measure &measure)
{
    // The last line may be short, but below 0.4 of the width it costs 0.8, unless it starts with
    // Latin.
    constexpr qreal weightOfGap = 4, shortestLastLine = 0.4, costOfStub = 0.8;
    const QList<Word> all = words(paragraph, width, measure);
    const QList<qreal> awkwardness = awkwardnessOfBreaks(all);
    struct Line {
        qreal costSoFar = qInf();
        qsizetype start = 0;
    };
    QList<Line> lineBefore(all.size() + 1); // The best line to end before each word.
    lineBefore[0].costSoFar = 0;
    for (qsizetype start = 0; start < all.size(); ++start) {
        qreal used = 0;
        for (qsizetype end = start + 1; end <= all.size(); ++end) {
            const Word &word = all[end - 1];
            // A space may hang over the edge, which can make `used` larger than `width`. The gap
            // below is then held at 0.
            if (end > start + 1 && word.text != u' ' && used + word.width > width)
                break;
            used += word.width;
            qreal cost = lineBefore[start].costSoFar;
            // For 「みなとのワルツ（関西）」 at 10, a line that ends before 「（」 leaves 3 free and costs 4 *
            // 0.3² = 0.36. A line that ends after 「関」 costs 0.04, plus 1 for a break inside
            // brackets, plus 0.8 for the stub 「西）」.
            if (end < all.size())
                cost += awkwardness[end] + weightOfGap * std::pow(std::max(0.0, 1 - used / width), 2);
            else if (start > 0 && used < shortestLastLine * width && !isLatin(all[start].text.front()))
                cost += costOfStub;
            if (cost < lineBefore[end].costSoFar)
                lineBefore[end] = {cost, start};
        }
    }

    QStringList lines;
    // Walks back from the end of the paragraph. Each line starts before it ends, so this reaches
    // 0.
    for (qsizetype end = all.size(); end > 0; end = lineBefore[end].start) {
        lines.prepend({});
        for (const Word &word : all.sliced(lineBefore[end].start, end - lineBefore[end].start))
            lines.first() += word.text;
    }
    return lines.join(u'\n');
}

// The breaks that a text brings along are made for narrow places. A sentence that fits on one line needs none.
QString withoutNeedlessBreaks(const QString &text, qreal width, const Measure &measure)
{
    QStringList lines;
    qsizetype start = 0;
    QString sentence;
    for (const QString &line : text.split(u'\n')) {
        const QString words = line.trimmed();
        // Latin words need a space where the break was, and so does a comma: "Call it," and "みゔぉ."
        // give "Call it, みゔぉ.". Other Japanese lines join without one.
        const bool isSpaced = !sentence.isEmpty() && !words.isEmpty() && isLatin(sentence.back())
                              && (isLatin(words[0]) || sentence.back() == u',');
        sentence += (isSpaced ? " " : "") + words;
        lines.append(line);
        // The sentence goes on. If the text ends first, its lines stay as they came, like 「ごはん」
        // and 「おやつ」 below each other.
        if (!words.isEmpty() && !sentenceEnds.contains(words.back()))
            continue;
        if (!words.isEmpty() && naturalWidth(sentence, measure) <= width)
            lines = lines.first(start) + QStringList{sentence};
        start = lines.size();
        sentence.clear();
    }
    return lines.join(u'\n');
}

// Both layouts expect a paragraph without line feeds, so the text is split at them first and
// joined again after.
QString byParagraph(decltype(fillParagraph) layOut, const QString &text, qreal width, const Measure &measure)
{
    QStringList paragraphs = withLineFeeds(text).split(u'\n');
    for (QString &paragraph : paragraphs)
        paragraph = layOut(paragraph, width, measure);
    return paragraphs.join(u'\n');
}

} // namespace

QString withLineFeeds(QString text)
{
    return text.replace("\r\n", "\n").replace('\r', '\n');
}

QString breakLines(const QString &text, qreal width, int maxLines, const Measure &measure)
{
    QStringList lines{{}};
    qreal lineWidth = 0;
    bool isCut = false;
    for (const Word &word : words(text, width, measure)) {
        const bool isLineFeed = word.text == u'\n';
        // On an empty line a word that is too wide stays, or a blank line would come before it.
        const bool overflows = lineWidth + word.width > width && word.text != u' ' && !lines.last().isEmpty();
        if (isLineFeed || overflows) {
            // A limit of 0 or less never equals the number of lines, which starts at 1, so nothing
            // is cut.
            isCut = lines.size() == maxLines;
            if (!isCut) {
                lines.emplace_back();
                lineWidth = 0;
            }
        }
        // After a cut, the word that was too much still joins the last line, so withEllipsis() can
        // show as much of it as fits. A line feed adds nothing.
        if (!isLineFeed) {
            lines.last() += word.text;
            lineWidth += word.width;
        }
        if (isCut)
            break;
    }
    if (isCut || (lines.size() == maxLines && measure(lines.last()) > width))
        lines.last() = withEllipsis(lines.last(), width, measure);
    return lines.join('\n');
}

QString fillLines(const QString &text, qreal width, const Measure &measure)
{
    return byParagraph(fillParagraph, text, width, measure);
}

QString balanceLines(const QString &text, qreal width, const Measure &measure)
{
    // Without a limit each sentence would fit, and the text would lose the breaks it brought
    // along.
    const QString needed = qIsInf(width) ? text : withoutNeedlessBreaks(withLineFeeds(text), width, measure);
    return byParagraph(balanceParagraph, needed, width, measure);
}

qreal naturalWidth(const QString &text, const Measure &measure)
{
    qreal widest = 0, lineWidth = 0;
    // At an infinite width no word is cut up. Spaces count here, also at the end of a line.
    for (const Word &word : words(text, qInf(), measure)) {
        lineWidth = word.text == u'\n' ? 0 : lineWidth + word.width;
        widest = std::max(widest, lineWidth);
    }
    return widest;
}

} // namespace LineBreaking
