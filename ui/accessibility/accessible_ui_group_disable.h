#pragma once

#include "engine/scene/component.h"

// For a popup that starts closed: its focus groups are off until it switches them on.
class AccessibleUIGroupDisable : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void awake() override;
};
