#include "engine/scene/char_filter.h"

QValidator::State CharFilter::validate(QString &text, int &cursor) const
{
    if (m_rule && text != m_accepted) {
        // What is new lies between the unchanged head and tail, and ends at the cursor.
        const qsizetype shorter = std::min(text.size(), m_accepted.size());
        qsizetype head = 0, tail = 0;
        while (tail < std::min(shorter, text.size() - cursor) && text.crbegin()[tail] == m_accepted.crbegin()[tail])
            ++tail;
        while (head < shorter - tail && text.at(head) == m_accepted.at(head))
            ++head;

        QString front = text.first(head);
        const QString back = text.last(tail);
        for (const QChar added : text.sliced(head, text.size() - head - tail)) {
            if (const QChar kept = m_rule(front + back, int(front.size()), added); !kept.isNull())
                front += kept;
        }
        // A length limit may fall between the halves of a surrogate pair.
        if (!front.isEmpty() && front.back().isHighSurrogate() && !(!back.isEmpty() && back.front().isLowSurrogate()))
            front.chop(1);
        cursor = std::min(cursor, int(front.size()));
        text = front + back;
    }
    m_accepted = text;
    return Acceptable;
}

#include "moc_char_filter.cpp"
