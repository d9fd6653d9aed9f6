#pragma once

#include "engine/scene/component.h"

// Has the screen reader read its object out whenever it is switched on, wherever the focus is.
class Announcement : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void switched(bool on) override;
};
