#pragma once

#include "engine/scene/world.h"

// How the phone is held and moved. Both readings count in g on the phone's axes and point down: (0, -1, 0) upright.
//
// A desktop has no sensors. There S shakes the phone, and while an arrow key is held, left or right, it is upside down.
class MotionSensors : public Service<MotionSensors> {
public:
    struct Readings {
        bool hasGyroscope = true;
        QVector3D gravity{0, -1, 0};
        QVector3D acceleration{0, -1, 0}; // Gravity, and whatever the hand adds.
    };

    Readings read() const;

    // For tests.
    std::optional<Readings> scripted;

protected:
    void awake() override;
    void update() override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    QSet<int> m_heldKeys;
    float m_roll = 0;
};
