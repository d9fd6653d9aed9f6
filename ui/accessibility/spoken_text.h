/*
 * Stands between a screen reader and Qt's text interface for a field, and changes the answers of
 * two calls: text() masks a secret, and attributes() widens a run that doesn't reach past the
 * asked offset. wrap() has to come first, since the other methods go straight to the pointer it
 * sets. That interface isn't deleted here, and another wrap() turns the same object to another
 * field.
 */
#pragma once

#include <QAccessible>

// What a text field holds. Qt's fields name runs of no length, and a reader, which reads run by run, would stay silent.
class SpokenText : public QAccessibleTextInterface {
public:
    QAccessibleTextInterface *wrap(QAccessibleTextInterface *qts, bool isSecret)
    {
        m_qts = qts;
        m_isSecret = isSecret;
        return this;
    }

    void selection(int index, int *start, int *end) const override { m_qts->selection(index, start, end); }
    int selectionCount() const override { return m_qts->selectionCount(); }
    void addSelection(int start, int end) override { m_qts->addSelection(start, end); }
    void removeSelection(int index) override { m_qts->removeSelection(index); }
    void setSelection(int index, int start, int end) override { m_qts->setSelection(index, start, end); }
    int cursorPosition() const override { return m_qts->cursorPosition(); }
    void setCursorPosition(int position) override { m_qts->setCursorPosition(position); }
    QString text(int start, int end) const override
    {
        const QString text = m_qts->text(start, end);
        // One dot for each UTF-16 unit, so offsets and characterCount() still fit what is read.
        return m_isSecret ? QString(text.size(), u'•') : text; // Others may be listening.
    }
    int characterCount() const override { return m_qts->characterCount(); }
    QRect characterRect(int offset) const override { return m_qts->characterRect(offset); }
    int offsetAtPoint(const QPoint &point) const override { return m_qts->offsetAtPoint(point); }
    void scrollToSubstring(int start, int end) override { m_qts->scrollToSubstring(start, end); }
    QString attributes(int offset, int *start, int *end) const override
    {
        *start = *end = 0;
        const QString found = m_qts->attributes(offset, start, end);
        // With 5 characters and offset 2, a run from 2 to 2 becomes 0 to 5. An empty field still
        // gives 0 to 0.
        if (*end <= offset) {
            *start = 0;
            *end = characterCount();
        }
        return found;
    }

private:
    QAccessibleTextInterface *m_qts = nullptr;
    bool m_isSecret = false;
};
