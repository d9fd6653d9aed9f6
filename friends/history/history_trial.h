#pragma once

#include "engine/scene/component.h"

namespace RiRode::History {

// For a button of a debug scene: opens the history of the meals that the robot ate alone, in any scene.
class HistoryTest : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(HistoryTest)

public:
    Q_INVOKABLE void OnInstantiateHistory();
};

} // namespace RiRode::History
