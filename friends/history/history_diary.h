#pragma once

#include "friends/history/history_data.h"

#include <QAbstractListModel>
#include <QColor>
#include <QtQml/qqmlregistration.h>

namespace RiRode::History {

// One line of the diary.
struct DiaryRow {
    enum Kind { Date, Meal, Water };

    Kind kind;
    QString text;
    // For a meal: its time, the colour of its time of day, and that time's mark where it is due.
    QString time = {};
    QColor color = {};
    QString mark = {};
    std::optional<HistoryImage> image = {};
};

// For each day its date, its meals, and a word about the water if any was drunk.
QList<DiaryRow> writeDiary(const MonthHistoryData &records);

// Changes its rows in place, so that a view keeps its items from month to month.
class DiaryModel : public QAbstractListModel {
    Q_OBJECT
    QML_ANONYMOUS

public:
    void setRows(const QList<DiaryRow> &rows);
    const QList<DiaryRow> &rows() const { return m_rows; }

    int rowCount(const QModelIndex & = {}) const override { return int(m_rows.size()); }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override { return {{Qt::DisplayRole, "entry"}}; }

private:
    QList<DiaryRow> m_rows;
};

} // namespace RiRode::History
