/*
 * Handles the app's few text tags: fills placeholders, strips the tags or turns them into HTML. It
 * rests on one rule: literal() puts a word joiner after each "<" of a value, so `tags` doesn't
 * match there. toPlain() takes the joiner out again, and toHtml() escapes the words between the
 * tags.
 */
#include "ui/typesetting/markup.h"

#include <QRegularExpression>

namespace Markup {
namespace {

// The word joiner is invisible, so a filled text looks right in a plain label too.
const QString literalBracket = QStringLiteral("<\u2060");
// Anything else in angle brackets, such as an img tag, stays ordinary text.
const QRegularExpression tags(R"(<color=(?<color>#[0-9A-Fa-f]{6})>|<size=(?<size>\d{1,3})>|<b>|</(?:color|size|b)>)");

QString htmlOfWords(const QString &words)
{
    // Escaping comes before the replacements, or the entities and line breaks they add would be
    // escaped too.
    return toPlain(words).toHtmlEscaped().replace("  ", " &nbsp;").replace('\n', "<br>");
}

QString htmlOfTag(const QRegularExpressionMatch &tag)
{
    if (tag.hasCaptured(u"color"))
        return "<font color=\"" + tag.captured(u"color") + "\">";
    if (tag.hasCaptured(u"size"))
        return "<span style=\"font-size:" + tag.captured(u"size") + "px\">";
    return tag.captured().replace("color", "font").replace("size", "span");
}

} // namespace

QString fill(const QString &text, const Values &values)
{
    QString filled;
    for (QStringView rest = text; !rest.isEmpty();) {
        // The first match in the list wins. An empty placeholder would match without shortening
        // `rest`, and the loop would never end.
        const auto value = std::find_if(values.begin(), values.end(), [&](const auto &candidate) {
            return !candidate.first.isEmpty() && rest.startsWith(candidate.first);
        });
        if (value == values.end()) {
            filled += rest.front();
            rest = rest.sliced(1);
        } else {
            // The value goes straight to the result, so placeholders inside it aren't filled.
            filled += literal(value->second);
            rest = rest.sliced(value->first.size());
        }
    }
    return filled;
}

QString literal(QString value)
{
    return value.replace('<', literalBracket);
}

bool hasTags(const QString &text)
{
    return text.contains('<') && text.contains(tags);
}

QString toPlain(QString text)
{
    // The tags go first. If the brackets were restored before that, a value that looks like a tag
    // would vanish.
    return text.contains('<') ? text.remove(tags).replace(literalBracket, "<") : text;
}

QString toHtml(const QString &text)
{
    QString html;
    qsizetype done = 0;
    for (const QRegularExpressionMatch &tag : tags.globalMatch(text)) {
        html += htmlOfWords(text.sliced(done, tag.capturedStart() - done)) + htmlOfTag(tag);
        done = tag.capturedEnd();
    }
    return html + htmlOfWords(text.sliced(done));
}

} // namespace Markup
