/*
 * Paints a grid of map cells as pictures: the floor plan in layers, and dots where a marker can
 * go. Both go through draw, which chooses the size and sets up the painter so that cell indices
 * serve as coordinates. drawArea and drawOutlines take a test for the cells they should cover, so
 * the same code serves floor, rough ground and walls.
 */
#include "security/map/floor_painter.h"

#include <QPainter>

namespace {

using Grid = FloorPainter::Grid;
using Kind = Grid::OgmValueKind;
using CellTest = std::function<bool(QPoint)>;

// The painter counts in cells, with y up.
QImage draw(const Grid &grid, const std::function<void(QPainter &)> &paint)
{
    constexpr double longestSide = 1600, finest = 48;
    // A grid of 99 by 49 cells spans 100 by 50 with its border, which gives 16 pixels a cell and
    // an image of 1600 by 800. Small grids stop at 48 pixels a cell; huge ones keep at least 2 and
    // may exceed 1600.
    const QSizeF cells(grid.XCnt - 1 + 2 * FloorPainter::border, grid.YCnt - 1 + 2 * FloorPainter::border);
    const int pixels = int(std::clamp(longestSide / std::max(cells.width(), cells.height()), 2.0, finest));
    QImage image((cells * pixels).toSize(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    // The order matters: the origin goes to the bottom edge, the scale turns y upward, and the
    // last shift is then already in cells.
    painter.translate(0, image.height());
    painter.scale(pixels, -pixels);
    painter.translate(FloorPainter::border, FloorPainter::border);
    paint(painter);
    return image;
}

// Joins neighbouring cells by round strokes, slantwise too, so that no stairs show.
void drawArea(QPainter &painter, const Grid &grid, const CellTest &isIn, const QColor &colour, double width)
{
    painter.setPen(QPen(colour, width, Qt::SolidLine, Qt::RoundCap));
    for (int y = 0; y < grid.YCnt; ++y) {
        for (int x = 0; x < grid.XCnt; ++x) {
            const QPoint cell(x, y);
            if (!isIn(cell))
                continue;
            for (const QPoint step : {QPoint(1, 0), QPoint(0, 1)}) {
                // Only the first cell of a run draws, so cells 3 to 7 of a row make one stroke.
                if (isIn(cell - step))
                    continue;
                QPoint end = cell;
                // Goes past the edge of the grid, so the test must answer false out there or the
                // loop would not end.
                while (isIn(end + step))
                    end += step;
                // The extra 0.01 gives a run of a single cell some length.
                painter.drawLine(QPointF(cell), QPointF(end) + QPointF(step) * 0.01);
            }
            for (const int side : {-1, 1}) {
                // Joins (2,2) to (3,3) only if (3,2) and (2,3) are both out; otherwise the
                // straight strokes join them already. Looking upward is enough, as the lower cell
                // of a pair draws the line.
                if (isIn({x + side, y + 1}) && !isIn({x + side, y}) && !isIn({x, y + 1}))
                    painter.drawLine(QPointF(cell), QPointF(x + side, y + 1));
            }
        }
    }
}

// A cell at a bend leans toward its neighbours, which straightens the stairs of a slanting wall.
QPointF smoothed(QPoint cell, const CellTest &isIn)
{
    const auto runsThrough = [&](QPoint step) { return isIn(cell - step) && isIn(cell + step); };
    // The sum includes the cell itself. With neighbours at (-1,0) and (1,1), the cell (0,0) moves
    // to (0, 1/3).
    QPoint sum;
    int count = 0;
    for (int around = 0; around < 9; ++around) {
        if (const QPoint other = cell + QPoint(around % 3 - 1, around / 3 - 1); isIn(other)) {
            sum += other;
            ++count;
        }
    }
    // A cell in a full block of two by two stays put, so that solid parts keep their shape.
    bool isSolid = false;
    for (const QPoint side : {QPoint(1, 1), QPoint(1, -1), QPoint(-1, 1), QPoint(-1, -1)})
        isSolid |= isIn(cell + side) && isIn(cell + QPoint(side.x(), 0)) && isIn(cell + QPoint(0, side.y()));
    // Counting itself, an end has one neighbour at most; moving it would shorten the wall.
    const bool isEnd = count < 3;
    return isEnd || isSolid || runsThrough({1, 0}) || runsThrough({0, 1}) ? QPointF(cell) : QPointF(sum) / count;
}

// Thinner than an area, and cell by cell.
void drawOutlines(QPainter &painter, const Grid &grid, const CellTest &isIn, const QColor &colour, double width)
{
    painter.setPen(QPen(colour, width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.setBrush(colour);
    // Takes each square of four neighbouring cells, listed around its edge so that the polygon
    // doesn't cross itself. Starting at -1 gives the outer cells their squares on the far side
    // too.
    for (int y = -1; y < grid.YCnt; ++y) {
        for (int x = -1; x < grid.XCnt; ++x) {
            QPolygonF corners;
            for (const QPoint cell : {QPoint(x, y), QPoint(x + 1, y), QPoint(x + 1, y + 1), QPoint(x, y + 1)}) {
                if (isIn(cell))
                    corners.append(smoothed(cell, isIn));
            }
            if (corners.size() > 2)
                painter.drawPolygon(corners);
            else if (!corners.isEmpty())
                painter.drawLine(corners.first(), corners.last() + QPointF(0.01, 0));
        }
    }
}

} // namespace

QImage FloorPainter::plan(const Grid &grid) const
{
    const auto ofKind = [&](Kind kind) {
        // The kind is copied because the returned test outlives this call; the grid is only
        // referred to and must outlast the drawing.
        return [&grid, kind](QPoint cell) { return grid.GetOgmValueKindByIdx(cell) == kind; };
    };
    return draw(grid, [&](QPainter &painter) {
        // Later layers cover earlier ones, so the walls come last.
        const auto isFloor = [&](QPoint cell) { return ofKind(Kind::Flat)(cell) || ofKind(Kind::Rough)(cell); };
        drawArea(painter, grid, isFloor, floor, 1.8); // It reaches under the walls.
        drawOutlines(painter, grid, ofKind(Kind::Rough), rough, 1);
        drawOutlines(painter, grid, ofKind(Kind::Wall), wall, 0.6);
    });
}

QImage FloorPainter::selectableCells(const Grid &grid, bool onAnyFloor) const
{
    return draw(grid, [&](QPainter &painter) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(selectable);
        for (int y = 0; y < grid.YCnt; ++y) {
            for (int x = 0; x < grid.XCnt; ++x) {
                if (onAnyFloor ? grid.IsPointedSemanticSettable({x, y}) : grid.IsSemanticSettable({x, y}))
                    painter.drawEllipse(QPointF(x, y), 0.26, 0.26);
            }
        }
    });
}
