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
