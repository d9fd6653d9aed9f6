/*
 * Holds rows of named values for QML views and tells them of each change as narrowly as it can.
 * Reading a row wraps its images so that they survive in QML, while the stored rows stay plain and
 * can be compared.
 */
#include "ui/lists/row_model.h"

#include <QImage>

namespace {

// QML empties a bare image inside a script's object as soon as the first binding has run.
struct HeldImage {
    QImage image;
};

} // namespace

// The role is ignored: each one gives the whole row.
QVariant RowModel::data(const QModelIndex &index, int) const
{
    // Registered once, at the first read, so that QML can still give a held image to a QImage
    // property.
    [[maybe_unused]] static const bool isKnown =
        QMetaType::registerConverter<HeldImage, QImage>([](const HeldImage &held) { return held.image; });
    Row row = at(index.row());
    for (QVariant &value : row) {
        if (value.typeId() == QMetaType::QImage)
            value = QVariant::fromValue(HeldImage{value.value<QImage>()});
    }
    return row;
}

void RowModel::reset(QList<Row> rows)
{
    beginResetModel();
    m_rows = std::move(rows);
    endResetModel();
    emit countChanged();
}

// Keeps the equal rows at both ends and touches only what lies between. From A B C D to A D, the
// start matches one row and the end one, so rows 1 to 2 are removed.
void RowModel::update(const QList<Row> &rows)
{
    int first = 0, oldEnd = count(), newEnd = int(rows.size());
    while (first < std::min(oldEnd, newEnd) && m_rows[first] == rows[first])
        ++first;
    // The bound stops the two ends from sharing a row: from A A to A, the start has already used
    // the only new row.
    for (; first < std::min(oldEnd, newEnd) && m_rows[oldEnd - 1] == rows[newEnd - 1]; --newEnd)
        --oldEnd;

    for (; first < std::min(oldEnd, newEnd); ++first) {
        if (std::exchange(m_rows[first], rows[first]) != rows[first])
            emit dataChanged(index(first), index(first));
    }
    if (oldEnd == newEnd)
        return;
    const bool grows = oldEnd < newEnd;
    // The rows outside this range already equal the new ones, so taking over the whole list
    // changes no more than is announced.
    grows ? beginInsertRows({}, first, newEnd - 1) : beginRemoveRows({}, first, oldEnd - 1);
    m_rows = rows;
    grows ? endInsertRows() : endRemoveRows();
    emit countChanged();
}

void RowModel::append(const QList<Row> &page)
{
    // An empty range would end before it starts, which beginInsertRows doesn't allow.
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
    // Replaces the values under the given names and keeps the row's others.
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
