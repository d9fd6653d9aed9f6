/*
 * Shows a text through the Text item in textComp, with line breaks worked out here for the item's
 * width. Changes of text, width, font, alignment or rules end in layOut(), which hands m_text to
 * SetTextCompText(). That sets the implicit width, chooses format and wrapping, gives the text to
 * textComp and takes over its height. Nothing is laid out before componentComplete(), which makes
 * the connections and runs the first layout. Measured widths are kept per font in WordWidths.
 */
#include "ui/typesetting/hyphenation_text.h"

#include "engine/scene/world.h"
#include "ui/typesetting/line_breaking.h"
#include "ui/typesetting/markup.h"

#include <QFontMetricsF>
#include <QTextOption>

namespace {

// Shaping a word costs far more than looking it up, and in Japanese nearly every character is a word.
class WordWidths {
public:
    LineBreaking::Measure measure(const QFont &font)
    {
        // Checked once per call, so a layout may grow past this while it runs. The next measure()
        // for the font then starts afresh.
        constexpr qsizetype mostWordsKept = 20'000;
        QHash<QString, qreal> &known = m_widths[font];
        if (known.size() > mostWordsKept)
            known.clear();
        return [&known, metrics = QFontMetricsF(font)](const QString &word) {
            if (const auto found = known.constFind(word); found != known.cend())
                return *found;
            QTextOption asDrawn;
            asDrawn.setUseDesignMetrics(true);
            return known[word] = metrics.horizontalAdvance(word, asDrawn);
        };
    }

private:
    // A std::map leaves its elements in place when a font is added, so the reference that an
    // earlier Measure holds stays valid.
    std::map<QFont, QHash<QString, qreal>> m_widths;
};

} // namespace

void HyphenationTextLite::setText(const QString &text)
{
    // layOut() runs even for an equal text, because SetTextCompText() may have put another one on
    // show. It comes before the signal, so handlers already see the new sizes.
    const bool changed = std::exchange(m_text, text) != text;
    layOut();
    if (changed)
        emit textChanged();
}

void HyphenationTextLite::SetTextCompText(const QString &text)
{
    if (!isComponentComplete() || !textComp)
        return;
    const QString words = m_markup ? Markup::toPlain(text) : text;
    const LineBreaking::Measure measure = shared<WordWidths>().measure(textComp->property("font").value<QFont>());
    // The spare pixel matters: words() cuts a word up unless it is strictly narrower than the
    // line.
    setImplicitWidth(std::ceil(LineBreaking::naturalWidth(words, measure)) + 1);

    // Runs of different sizes can't be measured word by word, so the renderer wraps those.
    const bool isRich = m_markup && (Markup::hasTags(text) || truncateLineCnt < 0);
    // A size becomes a span with a style, which StyledText doesn't know but RichText does.
    const char *format = !isRich ? "PlainText" : text.contains("<size=") ? "RichText" : "StyledText";
    if (isRich) // Or the plain text of before would be read as markup for a moment.
        textComp->setProperty("text", "");
    textComp->setProperty("textFormat", format);
    textComp->setProperty("wrapMode", isRich ? "Wrap" : "NoWrap");
    textComp->setProperty("elide", isRich && truncateLineCnt != 0 ? "ElideRight" : "ElideNone");
    // Read after setImplicitWidth(), since an item without a width of its own has just taken that
    // one. A width of 0 means no limit.
    const qreal room = width() > 0 ? width() : qInf();
    if (isRich)
        textComp->setProperty("text", Markup::toHtml(LineBreaking::withLineFeeds(text)));
    else if (truncateLineCnt > 0)
        textComp->setProperty("text", LineBreaking::breakLines(words, room, truncateLineCnt, measure));
    else if (textComp->property("horizontalAlignment").toInt() == Qt::AlignHCenter)
        textComp->setProperty("text", LineBreaking::balanceLines(words, room, measure));
    else
        textComp->setProperty("text", LineBreaking::fillLines(words, room, measure));
    setImplicitHeight(textComp->implicitHeight());
}

qreal HyphenationTextLite::preferredWidth() const
{
    return textComp ? textComp->property("contentWidth").toReal() : 0;
}

void HyphenationTextLite::componentComplete()
{
    QQuickItem::componentComplete();
    if (!textComp)
        return;
    connect(this, &HyphenationTextLite::rulesChanged, this, &HyphenationTextLite::layOut);
    // textComp is known here as a plain QQuickItem, so the signals of its Text are connected by
    // name.
    connect(textComp, SIGNAL(fontChanged(QFont)), this, SLOT(layOut()));
    connect(textComp, SIGNAL(effectiveHorizontalAlignmentChanged()), this, SLOT(layOut()));
    connect(textComp, &QQuickItem::implicitHeightChanged, this,
            [this] { setImplicitHeight(textComp->implicitHeight()); });
    // geometryChange() has ignored the sizes set until now.
    textComp->setSize(size());
    layOut();
}

void HyphenationTextLite::geometryChange(const QRectF &now, const QRectF &before)
{
    QQuickItem::geometryChange(now, before);
    if (!isComponentComplete() || !textComp)
        return;
    textComp->setSize(size());
    // A new height moves no break, so then textComp just gets its new size.
    if (now.width() != before.width())
        layOut();
}

QString HyphenationTextLite::spokenText() const
{
    return m_markup ? Markup::toPlain(m_text) : m_text;
}

#include "moc_hyphenation_text.cpp"
