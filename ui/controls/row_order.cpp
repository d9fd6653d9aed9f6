/*
 * Keeps the child order of the rows equal to their order from top to bottom. New children or a
 * reused row set a flag, and the next lateUpdate() sorts the rows by y and restacks them.
 */
#include "ui/controls/row_order.h"

void RowOrder::awake()
{
    connect(content, &QQuickItem::childrenChanged, this, [this] { m_hasNewRows = true; });
}

void RowOrder::putInLine()
{
    if (!std::exchange(m_hasNewRows, false))
        return;
    QList<QQuickItem *> rows = content->childItems();
    std::stable_sort(rows.begin(), rows.end(), [](QQuickItem *a, QQuickItem *b) { return a->y() < b->y(); });
    for (qsizetype i = 1; i < rows.size(); ++i)
        rows[i]->stackAfter(rows[i - 1]);

    for (const QQuickItem *row : std::as_const(rows)) {
        for (const QObject *attached : row->children()) {
            if (!attached->inherits("QQuickItemViewAttached"))
                continue;
            // Rows pass here at each sorting, so without the unique connection one signal would
            // call the slot several times.
            connect(attached, SIGNAL(pooled()), this, SLOT(rowPooled()), Qt::UniqueConnection);
            connect(attached, SIGNAL(reused()), this, SLOT(rowReused()), Qt::UniqueConnection);
        }
    }
}

void RowOrder::showSendersRow(bool shown)
{
    sender()->parent()->setProperty("visible", shown);
    m_hasNewRows |= shown;
}

#include "moc_row_order.cpp"
