#include "security/service/wrapped_ogm_set.h"

#include "engine/support/log.h"

#include <cmath>

namespace Util::AppSyncUtility::Vorlith {
namespace {

struct Extent {
    double minX, minY, maxX, maxY;

    bool isPlausible() const
    {
        constexpr double widest = WrappedOgmSet::maxCellsAlongAxis * OgmSeparatedMeter;
        constexpr double farthest = 1e6; // Beyond it a float can't tell cells apart.
        return maxX - minX < widest && maxY - minY < widest && std::abs(minX) < farthest && std::abs(minY) < farthest;
    }
};

Extent extentOf(const QList<WrappedOgmSet::Grid> &ogm)
{
    Extent extent{ogm.first().x, ogm.first().y, ogm.first().x, ogm.first().y};
    for (const auto &point : ogm) {
        extent = {std::min(extent.minX, point.x), std::min(extent.minY, point.y), std::max(extent.maxX, point.x),
                  std::max(extent.maxY, point.y)};
    }
    return extent;
}

float cutToLattice(double value)
{
    const auto metres = float(std::clamp(value, -1e6, 1e6));
    return metres - std::fmod(metres, OgmSeparatedMeter);
}

} // namespace

bool WrappedOgmSet::isPlausible(const QList<Grid> &ogm)
{
    return ogm.isEmpty() || extentOf(ogm).isPlausible();
}

WrappedOgmSet::WrappedOgmSet(const QList<Grid> &ogm, const std::optional<AppSync::Vorlith::SelfPosition> &selfPosition)
{
    if (ogm.isEmpty() || !isPlausible(ogm)) {
        MinXValue = MaxXValue = selfPosition ? cutToLattice(selfPosition->x) : 0;
        MinYValue = MaxYValue = selfPosition ? cutToLattice(selfPosition->y) : 0;
        WrappedOgmList = {-1};
        return;
    }

    const Extent extent = extentOf(ogm);
    MinXValue = float(extent.minX);
    MinYValue = float(extent.minY);
    MaxXValue = float(extent.maxX);
    MaxYValue = float(extent.maxY);
    XCnt = IdxCnt(MinXValue, MaxXValue);
    YCnt = IdxCnt(MinYValue, MaxYValue);
    OriginOgmList = ogm;
    WrappedOgmList.fill(-1, XCnt * YCnt);
    int outside = 0;
    for (int place = 0; place < ogm.size(); ++place) {
        const QPoint cell = cellAt({ogm[place].x, ogm[place].y});
        if (IsInRangeIdx(cell))
            WrappedOgmList[cell.y() * XCnt + cell.x()] = place;
        else
            ++outside;
    }
    if (outside > 0)
        Log::warning(QString("%1 points of the map lie outside its grid and are left out").arg(outside));
}

int WrappedOgmSet::ValueToIdx(float min, float value)
{
    return int(std::clamp(ValueToIdxCoord(min, value), -1e9f, 1e9f));
}

QPoint WrappedOgmSet::cellAt(QPointF position) const
{
    const auto narrow = [](double metres) { return float(std::clamp(metres, -1e9, 1e9)); };
    return {ValueToXIdx(narrow(position.x())), ValueToYIdx(narrow(position.y()))};
}

QPointF WrappedOgmSet::ToCenterPos(QPointF position) const
{
    const QPoint cell = cellAt(position);
    return {XIdxToCenterValue(cell.x()), YIdxToCenterValue(cell.y())};
}

const WrappedOgmSet::Grid *WrappedOgmSet::GetOgmByIdx(QPoint cell) const
{
    const int place = IsInRangeIdx(cell) ? WrappedOgmList[cell.y() * XCnt + cell.x()] : -1;
    return place < 0 ? nullptr : &OriginOgmList[place];
}

int WrappedOgmSet::GetOgmValueByIdx(QPoint cell) const
{
    const Grid *point = GetOgmByIdx(cell);
    return point ? point->value : OgmUnknownValue;
}

WrappedOgmSet::OgmValueKind WrappedOgmSet::ValueToKind(int value)
{
    using enum OgmValueKind;
    return value > 69 ? Wall : value > 49 ? Rough : value >= 0 ? Flat : Unknown;
}

bool WrappedOgmSet::IsSemanticSettable(QPoint cell) const
{
    const Grid *point = GetOgmByIdx(cell);
    return point && point->hasNode;
}

bool WrappedOgmSet::HasSemanticSettable() const
{
    return std::ranges::any_of(OriginOgmList, &Grid::hasNode);
}

} // namespace Util::AppSyncUtility::Vorlith
