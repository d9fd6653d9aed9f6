#pragma once

#include "engine3d/space/component_3d.h"

// Keeps its node at the position of another, without taking that one's rotation or scale.
class PositionConstraint : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QObject *targetTransform MEMBER TargetTransform)

public:
    QPointer<QObject> TargetTransform;

protected:
    void lateUpdate() override
    {
        if (TargetTransform)
            transform()->setPosition(Transform3D::of(TargetTransform)->position());
    }
};
