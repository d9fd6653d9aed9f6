#pragma once

#include <QPointer>
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// A text that breaks its lines by Japanese rules at its own width. Scenes use it through HyphenationTextLite.qml.
// Its sizes are current as soon as the text is set.
class HyphenationTextLite : public QQuickItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(HyphenationTextBase)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    // Reads the tags of Markup. Never for a text from outside, unless it went through Markup::fill or literal.
    Q_PROPERTY(bool markup MEMBER m_markup NOTIFY rulesChanged)
    // A positive count ends a longer text with "...". Marked-up text is cut at the item's height instead, by any
    // count but 0.
    Q_PROPERTY(int truncateLineCnt MEMBER truncateLineCnt NOTIFY rulesChanged)
    Q_PROPERTY(QQuickItem *textComp MEMBER textComp REQUIRED)
    Q_PROPERTY(QString spokenText READ spokenText NOTIFY textChanged)

public:
    using QQuickItem::QQuickItem;

    // As it was given, without the breaks.
    QString text() const { return m_text; }
    void setText(const QString &text);
    // Shows a text until the next layout, without keeping it.
    void SetTextCompText(const QString &text);

    qreal preferredWidth() const;
    qreal preferredHeight() const { return implicitHeight(); }

    int truncateLineCnt = 0;
    QPointer<QQuickItem> textComp; // The Text that draws it.

signals:
    void textChanged();
    void rulesChanged();

protected:
    void componentComplete() override;
    void geometryChange(const QRectF &now, const QRectF &before) override;

private slots:
    void layOut() { SetTextCompText(m_text); }

private:
    QString spokenText() const;

    QString m_text;
    bool m_markup = false;
};
