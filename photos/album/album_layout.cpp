/*
 * Turns months of photos into a flat list of rows, sorted by position, month and first photo at
 * once. That order lets the lookups use binary searches, so rows must only be appended from top to
 * bottom.
 */
#include "photos/album/album_layout.h"

AlbumLayout::AlbumLayout(const PhotoMonths &groups)
{
    for (const auto &[photosOfMonth, date] : groups) {
        const int month = int(months.size());
        months.append(date);
        // The label above the list names the first month.
        rows.append({height(), month == 0 ? 0 : MonthElementHeight, month, int(photos.size()), 0});
        // Seven photos make rows of 3, 3 and 1. In the first month, whose header has no height,
        // their tops are 0, 250 and 500.
        for (int placed = 0; placed < photosOfMonth.size(); placed += PhotoMaxCnt) {
            const int count = std::min(PhotoMaxCnt, int(photosOfMonth.size()) - placed);
            rows.append({height(), PhotoElementHeight, month, int(photos.size()) + placed, count});
        }
        // Added last, since the rows above count their indexes from the number of photos before
        // this month.
        photos += photosOfMonth;
    }
}

AlbumLayout::Range AlbumLayout::rowsBetween(qreal top, qreal bottom) const
{
    // The first header ends at 0 and is passed over even at the very top, so the first row found
    // there holds photos.
    const auto first =
        std::ranges::partition_point(rows, [&](const Row &row) { return row.bottom() <= std::max(top, 0.0); });
    const auto end = std::partition_point(first, rows.end(), [&](const Row &row) { return row.top < bottom; });
    return {int(first - rows.begin()), int(end - rows.begin())};
}

int AlbumLayout::topOfMonth(int month) const
{
    // The month's first row is its header. The month must exist, as there is no check for the end.
    return std::ranges::lower_bound(rows, month, {}, &Row::month)->bottom() + 1;
}

QList<int> AlbumLayout::loadingOrder(Range inSight) const
{
    QList<int> order;
    const auto addRow = [&](int index) {
        // Outside the list value() gives a row without photos, so rows before the first or after
        // the last add nothing.
        const Row row = rows.value(index);
        for (int column = 0; column < row.photoCount; ++column)
            order.append(row.firstPhoto + column);
    };
    for (int row = inSight.first; row < inSight.end + 2; ++row)
        addRow(row);
    addRow(inSight.first - 1);
    addRow(inSight.first - 2);
    return order;
}
