#include "ui/typesetting/line_breaking.h"

#include <QStringList>

namespace LineBreaking {
namespace {

constexpr QStringView HYP_FRONT =
    u",)]｝、）〕〉》」』】〙〗〟’”｠»ゝゞーァィゥェォッャュョヮヵヶぁぃぅぇぉっゃゅょゎゕゖ"
    u"ㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹ\u309Aㇺㇻㇼㇽㇾㇿ々〻‐゠＝–~～！？?!‼⁇⁈⁉・:：;；/。.";
constexpr QStringView HYP_BACK = u"(（[｛〔〈《「『【〘〖〝‘“｟«";
constexpr QStringView HYP_LATIN_BEYOND_ASCII = u"—…‥〳〴〵\u00A0";
constexpr QStringView HYP_FORCE_SPLIT = u" \n";

struct Word {
    QString text;
    qreal width = 0;
};

bool isLatin(QChar unit)
{
    return (unit >= u'!' && unit <= u'~') || HYP_LATIN_BEYOND_ASCII.contains(unit);
}

bool mayBreakBetween(QChar before, QChar after)
{
    if (HYP_FORCE_SPLIT.contains(before) || HYP_FORCE_SPLIT.contains(after))
        return true;
    const bool sticks = (isLatin(before) && isLatin(after)) || HYP_BACK.contains(before) || HYP_FRONT.contains(after);
    return !sticks && !after.isLowSurrogate();
}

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

QString withEllipsis(QString line, qreal width, const Measure &measure)
{
    while (!line.isEmpty() && measure(line + "...") > width)
        line.chop(line.back().isLowSurrogate() ? 2 : 1);
    return line + "...";
}

// From 0 to 1. Japanese has no spaces, but a phrase ends in hiragana and mostly begins in another script.
qreal awkwardnessOfBreak(const QString &line, const QString &rest)
{
    const auto isHiragana = [](QChar unit) { return unit.script() == QChar::Script_Hiragana; };
    const QChar before = line.back(), after = rest.front();
    if (after == u' ')
        return 1;
    if (QStringView(u" 、。！？」）").contains(before) || HYP_BACK.contains(after))
        return 0;
    if (!isHiragana(before) || QStringView(u"おご").contains(before))
        return 1;
    if (!isHiragana(after) || before == u'を' || QStringView(u"おご").contains(after))
        return 0.1;
    return QStringView(u"はがにでとのもて").contains(before) ? 0.5 : 1;
}

QString balanceParagraph(const QString &paragraph, qreal width, const Measure &measure)
{
    constexpr qsizetype mostLines = 8; // A longer paragraph has no shape to spoil.
    constexpr qreal weightOfAwkwardness = 0.6;
    const QString greedy = breakLines(paragraph, width, 0, measure);
    const qsizetype lineCount = greedy.count(u'\n') + 1;
    if (lineCount == 1 || lineCount > mostLines)
        return greedy;

    // ways[n] is the best way to put the first n words on the lines so far.
    struct Way {
        qreal cost = qInf();
        QList<qsizetype> starts;
    };
    const QList<Word> all = words(paragraph, width, measure);
    QList<Way> ways(all.size() + 1);
    ways[0].cost = 0;
    Way best;
    for (qsizetype line = 1; line <= lineCount + 1; ++line) { // One more line is better than a broken word.
        QList<Way> longer(ways.size());
        for (qsizetype start = 0; start < all.size(); ++start) {
            const qreal ofBreak =
                start ? weightOfAwkwardness * awkwardnessOfBreak(all[start - 1].text, all[start].text) : 0;
            qreal used = 0, withSpaces = 0;
            for (qsizetype end = start; end < all.size() && qIsFinite(ways[start].cost); ++end) {
                withSpaces += all[end].width;
                if (all[end].text != u' ')
                    used = withSpaces;
                if (used > width && end > start)
                    break;
                const qreal cost = ways[start].cost + ofBreak + std::pow(1 - used / width, 2);
                if (cost <= longer[end + 1].cost)
                    longer[end + 1] = {cost, ways[start].starts + QList{start}};
            }
        }
        ways = longer;
        if (ways.last().cost < best.cost)
            best = ways.last();
    }
    if (best.starts.isEmpty())
        return greedy;

    QString balanced;
    for (qsizetype i = 0; i < all.size(); ++i)
        balanced += (i > 0 && best.starts.contains(i) ? "\n" : "") + all[i].text;
    return balanced;
}

QString withoutStub(const QString &paragraph, qreal width, const Measure &measure)
{
    constexpr qsizetype longestStub = 3;
    QStringList lines = breakLines(paragraph, width, 0, measure).split(u'\n');
    const bool isStub = lines.size() > 1 && lines.last().size() <= longestStub && !isLatin(lines.last().front());
    if (isStub && lines[lines.size() - 2].size() > 3 * longestStub) { // In a narrow column all lines are short.
        const QString stub = lines.takeLast();
        lines.last() = balanceParagraph(lines.last() + stub, width, measure);
    }
    return lines.join(u'\n');
}

QString byParagraph(decltype(withoutStub) layOut, const QString &text, qreal width, const Measure &measure)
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
        const bool overflows = lineWidth + word.width > width && word.text != u' ' && !lines.last().isEmpty();
        if (isLineFeed || overflows) {
            isCut = lines.size() == maxLines;
            if (!isCut) {
                lines.emplace_back();
                lineWidth = 0;
            }
        }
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
    return byParagraph(withoutStub, text, width, measure);
}

QString balanceLines(const QString &text, qreal width, const Measure &measure)
{
    return byParagraph(balanceParagraph, text, width, measure);
}

qreal naturalWidth(const QString &text, const Measure &measure)
{
    qreal widest = 0, lineWidth = 0;
    for (const Word &word : words(text, qInf(), measure)) {
        lineWidth = word.text == u'\n' ? 0 : lineWidth + word.width;
        widest = std::max(widest, lineWidth);
    }
    return widest;
}

} // namespace LineBreaking
