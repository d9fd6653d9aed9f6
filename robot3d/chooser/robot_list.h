#pragma once

#include "core/state/robot_info.h"
#include "ui/robot_row/robot_row.h"

// Robots to choose from, one row each, with the current robot marked. It stands in a column:
//     Column { width: parent.width; spacing: Theme.gapSmall; RobotList { id: list; onPicked: index => ... } }
class RobotList : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Row = quor_1032_hontai_scroll_Item;

    // For a row that stands by itself.
    static void fill(Row &row, int id, const RobotInfo &robot);

    // In place of the rows before.
    void show(const QList<RobotInfo> &robots);
    const QList<Row *> &rows() const { return m_rows; }

signals:
    void picked(int index);

private:
    QList<Row *> m_rows;
};
