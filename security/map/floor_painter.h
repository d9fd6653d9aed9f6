#pragma once

#include "security/service/wrapped_ogm_set.h"

#include <QColor>
#include <QImage>

// Draws a grid as a floor plan with soft corners. Any thread may call it.
struct FloorPainter {
    using Grid = Util::AppSyncUtility::Vorlith::WrappedOgmSet;
    // The pictures reach this many cells beyond the middles of the outer cells.
    static constexpr double border = 1;

    QColor floor, rough, wall, selectable;

    QImage plan(const Grid &grid) const;
    // A dot on each cell that takes a marker; `onAnyFloor` also where the robot has no way yet.
    QImage selectableCells(const Grid &grid, bool onAnyFloor) const;
};
