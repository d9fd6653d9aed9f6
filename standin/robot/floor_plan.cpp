#include "standin/robot/floor_plan.h"

#include <QHash>
#include <QLineF>
#include <QTransform>

namespace standin {
namespace {

constexpr double cellSize = 0.25;

} // namespace

FloorPlan FloorPlan::of(const Data &map, const Data &floorOfHome)
{
    const Data floor = map["floor"].exists() ? map["floor"] : floorOfHome;
    return {floor.value().toVariant().toStringList(), {map.at("origin/x").number(), map.at("origin/y").number()}};
}

Object FloorPlan::toMap() const
{
    return {{"floor", List::fromStringList(rows)}, {"origin", Object{{"x", origin.x()}, {"y", origin.y()}}}};
}

List FloorPlan::grid() const
{
    List cells;
    for (int row = 0; row < rows.size(); ++row) {
        for (int column = 0; column < rows[row].size(); ++column) {
            const QChar sign = rows[row][column];
            if (sign == ' ')
                continue;
            const int value = sign == '#' ? 100 : sign == '~' ? 60 : 0;
            const QPointF place = origin + QPointF(column, row) * cellSize;
            cells.append(Object{{"x", place.x()}, {"y", place.y()}, {"value", value}, {"hasNode", sign == '.'}});
        }
    }
    return cells;
}

bool FloorPlan::isFree(QPointF place) const
{
    const QPoint cell = ((place - origin) / cellSize).toPoint();
    const QString row = rows.value(cell.y());
    return cell.x() >= 0 && cell.x() < row.size() && row[cell.x()] != '#' && row[cell.x()] != ' ';
}

QList<QPointF> FloorPlan::way(QPointF from, QPointF to) const
{
    const auto middleOf = [this](QPoint cell) { return origin + QPointF(cell) * cellSize; };
    const QPoint start = ((from - origin) / cellSize).toPoint(), goal = ((to - origin) / cellSize).toPoint();
    QHash<QPoint, QPoint> nextTowardGoal{{goal, goal}};
    for (QList<QPoint> open{goal}; !open.isEmpty() && !nextTowardGoal.contains(start);) {
        const QPoint cell = open.takeFirst();
        for (const QPoint step : {QPoint(1, 0), {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}) {
            if (isFree(middleOf(cell + step)) && !nextTowardGoal.contains(cell + step)) {
                nextTowardGoal.insert(cell + step, cell);
                open.append(cell + step);
            }
        }
    }
    QList<QPointF> places;
    for (QPoint cell = start; cell != goal && nextTowardGoal.contains(cell);)
        places.append(middleOf(cell = nextTowardGoal[cell]));
    return places;
}

FloorPlan FloorPlan::around(QPointF place, double reach) const
{
    FloorPlan part = *this;
    for (int row = 0; row < rows.size(); ++row) {
        for (int column = 0; column < rows[row].size(); ++column) {
            if (QLineF(place, origin + QPointF(column, row) * cellSize).length() > reach)
                part.rows[row][column] = ' ';
        }
    }
    return part;
}

FloorPlan FloorPlan::turned(double degrees) const
{
    if (rows.isEmpty())
        return *this;
    const QTransform turn = QTransform().rotate(degrees), back = turn.inverted();
    const QPointF first = origin / cellSize;
    const qsizetype width = std::ranges::max(rows, {}, &QString::size).size();
    const QRect bounds = turn.mapRect(QRectF(first, QSizeF(double(width), double(rows.size())))).toAlignedRect();

    FloorPlan result{{}, QPointF(bounds.topLeft()) * cellSize};
    for (int y = bounds.top(); y <= bounds.bottom() + 1; ++y) {
        QString signs;
        for (int x = bounds.left(); x <= bounds.right() + 1; ++x) {
            const QPoint source = (back.map(QPointF(x, y)) - first).toPoint();
            const QString row = rows.value(source.y());
            signs += source.x() >= 0 && source.x() < row.size() ? row[source.x()] : QChar(' ');
        }
        result.rows.append(signs);
    }
    return result;
}

} // namespace standin
