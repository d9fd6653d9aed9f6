#pragma once

#include "engine3d/space/component_3d.h"
#include "robot3d/body/puppy_geometry.h"
#include "robot3d/body/puppy_rig.h"

// Shows poses on a PuppyModel, and notices when somebody moves that model, so that its legs keep up.
class PuppyBody : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(PuppyPoseTexture, poseTexture)
    SCENE_REF(QObject, figure)
    SCENE_REF(QObject, head)
    SCENE_REF(QObject, neck)
    SCENE_REF(QObject, chest)
    SCENE_REF(QObject, hips)

public:
    using Component3D::Component3D;

    void show(const PuppyPose &pose, double seconds);
    const PuppyRig &rig() const { return m_rig; }

private:
    Stride takeMovement(double seconds);

    PuppyRig m_rig;
    std::optional<Pose> m_lastPlace;
};
