#pragma once

#include "server/graphql/patrol_records.h"

#include <QPointF>

namespace Util::AppSyncUtility::Vorlith {

constexpr float OgmSeparatedMeter = 0.25f;
constexpr int OgmUnknownValue = -1;

// The robot's occupancy grid as rows of cells. Positions are metres; cell (0, 0) is centred on the smallest x and y.
// Copies are cheap.
class WrappedOgmSet {
public:
    using Grid = AppSync::Vorlith::Grid;
    enum class OgmValueKind { Unknown = -1, Flat, Rough, Wall };

    // No home is 250 m wide: such a grid is damaged, and would take all memory.
    static constexpr int maxCellsAlongAxis = 1000;
    static bool isPlausible(const QList<Grid> &ogm);

    // Without points, or with implausible ones, it is one unknown cell where the robot stands.
    WrappedOgmSet(const QList<Grid> &ogm, const std::optional<AppSync::Vorlith::SelfPosition> &selfPosition);

    float MinXValue = 0, MinYValue = 0, MaxXValue = 0, MaxYValue = 0;
    int XCnt = 1, YCnt = 1;
    QList<Grid> OriginOgmList;

    QPointF MinValue() const { return {MinXValue, MinYValue}; }
    QPointF MaxValue() const { return {MaxXValue, MaxYValue}; }
    bool IsBlankMap() const { return OriginOgmList.isEmpty(); }

    static int IdxCnt(float min, float max) { return int((max - min) / OgmSeparatedMeter) + 1; }
    static float ValueToIdxCoord(float min, float value) { return (value - min) / OgmSeparatedMeter + 0.5f; }
    // Cut toward zero, so the first cell reaches a cell further out than the others.
    static int ValueToIdx(float min, float value);
    static float IdxToCenterValue(float min, int index) { return min + OgmSeparatedMeter * float(index); }
    int ValueToXIdx(float x) const { return ValueToIdx(MinXValue, x); }
    int ValueToYIdx(float y) const { return ValueToIdx(MinYValue, y); }
    float XIdxToCenterValue(int index) const { return IdxToCenterValue(MinXValue, index); }
    float YIdxToCenterValue(int index) const { return IdxToCenterValue(MinYValue, index); }
    QPoint cellAt(QPointF position) const;
    QPointF ToCenterPos(QPointF position) const;
    // A cell's name, which it keeps when the map grows: "x-0.25y1".
    static QString MakeId(float x, float y) { return QString("x%1y%2").arg(x).arg(y); }
    QString GetIdByIdx(QPoint cell) const { return MakeId(XIdxToCenterValue(cell.x()), YIdxToCenterValue(cell.y())); }

    bool IsInRangeIdx(QPoint cell) const
    {
        return cell.x() >= 0 && cell.x() < XCnt && cell.y() >= 0 && cell.y() < YCnt;
    }
    // None for a cell that is empty or out of range.
    const Grid *GetOgmByIdx(QPoint cell) const;
    int GetOgmValueByIdx(QPoint cell) const;
    static OgmValueKind ValueToKind(int value);
    OgmValueKind GetOgmValueKindByIdx(QPoint cell) const { return ValueToKind(GetOgmValueByIdx(cell)); }

    // Markers need a node of the robot's ways; a destination only needs free floor.
    bool IsSemanticSettable(QPoint cell) const;
    bool HasSemanticSettable() const;
    bool IsPointedSemanticSettable(QPoint cell) const { return GetOgmValueKindByIdx(cell) == OgmValueKind::Flat; }

private:
    QList<int> WrappedOgmList; // Row by row, the place of each cell's point in OriginOgmList, or -1.
};

} // namespace Util::AppSyncUtility::Vorlith
