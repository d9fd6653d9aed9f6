#pragma once

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

// The rows of a list or a grid. A delegate takes `required property var entry`, and reads `entry.name`. Whatever is
// added, changed or taken out, the view stays where it is; only `reset` starts it afresh.
class RowModel : public QAbstractListModel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int count READ count NOTIFY countChanged)

public:
    using Row = QVariantMap;
    using QAbstractListModel::QAbstractListModel;

    int count() const { return int(m_rows.size()); }
    Row at(int index) const { return m_rows.value(index); }

    void reset(QList<Row> rows = {});
    // Takes these rows, and touches only the stretch in which they differ from the ones before.
    void update(const QList<Row> &rows);
    void append(const QList<Row> &page);
    // Keys that `values` doesn't have stay as they are. Like `remove`, it ignores a row that isn't there.
    void change(int index, const Row &values);
    void remove(int index);

    int rowCount(const QModelIndex &parent) const override { return parent.isValid() ? 0 : count(); }
    QVariant data(const QModelIndex &index, int) const override;
    QHash<int, QByteArray> roleNames() const override { return {{Qt::UserRole, "entry"}}; }

signals:
    void countChanged();

private:
    QList<Row> m_rows;
};

// Rows that the logic fills and the scene takes as a `model`.
#define VIEW_ROWS(name)                                                                                                \
    Q_PROPERTY(RowModel *name READ name##ForQml CONSTANT)                                                              \
public:                                                                                                                \
    RowModel name;                                                                                                     \
                                                                                                                       \
private:                                                                                                               \
    RowModel *name##ForQml()                                                                                           \
    {                                                                                                                  \
        return &name;                                                                                                  \
    }
