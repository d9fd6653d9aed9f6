#pragma once

#include "photos/records/photo_records.h"

// Where everything of an album lies: months under their headers, three photos to a row.
class AlbumLayout {
public:
    static constexpr int PhotoMaxCnt = 3;
    static constexpr int MonthElementHeight = 85, PhotoElementWidth = 250, PhotoElementHeight = 250;

    struct Row {
        int top, height;
        int month;
        // Indexes into `photos`. A header has none.
        int firstPhoto, photoCount;

        int bottom() const { return top + height; }
    };
    // Rows, from `first` up to but without `end`.
    struct Range {
        int first = 0, end = 0;
    };

    explicit AlbumLayout(const PhotoMonths &months = {});

    int height() const { return rows.isEmpty() ? 0 : rows.last().bottom(); }
    Range rowsBetween(qreal top, qreal bottom) const;
    // Just below that month's header.
    int topOfMonth(int month) const;
    // The photos in sight, those of the two rows below, and then those of the two above.
    QList<int> loadingOrder(Range inSight) const;

    Photos photos;
    QList<QDate> months;
    QList<Row> rows;
};
