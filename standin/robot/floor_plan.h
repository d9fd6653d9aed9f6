#pragma once

#include "standin/host/cloud_data.h"

#include <QPointF>

namespace standin {

// A floor drawn in rows of text, a sign for each cell of 25 cm, the first row lowest: "#" is a wall, "~" is rough, ","
// is free, "." is free and on the robot's ways, a blank is unknown.
struct FloorPlan {
    QStringList rows;
    QPointF origin; // The middle of the first cell, in metres.

    // The "floor" and "origin" of a map. One without a floor of its own knows the whole home.
    static FloorPlan of(const Data &map, const Data &floorOfHome);
    Object toMap() const;
    // Of a marker, or of the robot.
    static QPointF placeOf(const Data &thing) { return {thing["x"].number(), thing["y"].number()}; }

    List grid() const;
    bool isFree(QPointF place) const;
    // The middles of the cells on a shortest way, without the first. Empty when there is none.
    QList<QPointF> way(QPointF from, QPointF to) const;
    // Only what lies within that many metres.
    FloorPlan around(QPointF place, double reach) const;
    // Counter-clockwise about (0, 0).
    FloorPlan turned(double degrees) const;
};

} // namespace standin
