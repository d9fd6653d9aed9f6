#pragma once

#include "engine/scene/component.h"

// Stands in a Scrim, and says how much of its dimming is left to it by those that lie over it.
class ScrimShare : public Component {
    Q_OBJECT
    QML_ELEMENT
    // How much it is meant to dim, from 0 to 1.
    SCENE_FIELD(qreal, strength, 1)
    VIEW_STATE(qreal, share, 1)

protected:
    void switched(bool on) override;
    void lateUpdate() override;

private:
    qreal presence() const;
};
