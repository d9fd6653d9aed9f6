#include "ui/lists/row_model.h"

void RowModel::reset(QList<Row> rows)
{
    beginResetModel();
    m_rows = std::move(rows);
    endResetModel();
    emit countChanged();
}

void RowModel::append(const QList<Row> &page)
{
    if (page.isEmpty())
        return;
    beginInsertRows({}, count(), count() + int(page.size()) - 1);
    m_rows += page;
    endInsertRows();
    emit countChanged();
}

void RowModel::change(int index, const Row &values)
{
    if (index < 0 || index >= count())
        return;
    m_rows[index].insert(values);
    emit dataChanged(this->index(index), this->index(index));
}

void RowModel::remove(int index)
{
    if (index < 0 || index >= count())
        return;
    beginRemoveRows({}, index, index);
    m_rows.removeAt(index);
    endRemoveRows();
    emit countChanged();
}

#include "moc_row_model.cpp"
