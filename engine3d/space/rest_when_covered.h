#pragma once

#include "engine/scene/component.h"

// Stands in a 3D view, and keeps it from being drawn while an opaque rectangle, such as a page, hides all of it.
// What is in the view moves on.
class RestWhenCovered : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void awake() override;
    void lateUpdate() override;

private:
    void rest(bool rests);

    bool m_isCovered = false;
    bool m_isResting = false;
};
