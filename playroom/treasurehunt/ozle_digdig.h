#pragma once

#include "engine/scene/component.h"

#include <QVector3D>

namespace quor_06_play {

// Where the treasure hunt and the robot meet: the game asks for a dig and says how it ends, the robot acts it out.
class OZLEDigdig : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    enum DiggingStatus { Wait, Success, Failure };

    bool IsDigging = false;
    bool ApproachDiggingPoint = false;
    QVector3D TargetPoint;
    // Until the robot has chosen its last clip, by the status as it is then.
    bool IsSearching = false;
    DiggingStatus TreasureDiggingStatus = Wait;

    void StartDigging(bool approachDiggingPoint, QVector3D targetPoint)
    {
        TargetPoint = targetPoint;
        IsDigging = IsSearching = true;
        ApproachDiggingPoint = approachDiggingPoint;
        TreasureDiggingStatus = Wait;
    }
    void SetDiggingStatus(DiggingStatus status) { TreasureDiggingStatus = status; }
    void SetSearching(bool searching) { IsSearching = searching; }
    void EndDigging() { IsDigging = false; }
};

} // namespace quor_06_play
