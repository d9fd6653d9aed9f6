#pragma once

#include <QList>
#include <QVector3D>

#include <optional>

namespace RiRode {

// Where the treasure hunt may dig. The server names a point by its index.
struct Digginglocation {
    int Count() const { return int(points.size()); }
    QVector3D GetPoint(int index) const { return points.at(index); }

    std::optional<QVector3D> TryGetPoint(int no) const
    {
        return no >= 0 && no < Count() ? std::optional(GetPoint(no)) : std::nullopt;
    }

    QList<QVector3D> points;
};

} // namespace RiRode
