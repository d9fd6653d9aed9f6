#pragma once

#include "engine3d/physics/rigid_body.h"

#include <optional>

class btHingeConstraint;

// Lets the body on its object swing about an axis of another body. It takes hold with the next physics step, in the
// pose that the two have then, and lets go when it is switched off or destroyed.
class HingeJoint : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(RigidBody, connectedBody)
    // In the node's own space.
    SCENE_FIELD(QVector3D, anchor, {})
    SCENE_FIELD(QVector3D, axis, Space::right)
public:
    explicit HingeJoint(QObject *parent = nullptr);
    ~HingeJoint() override;

    // Degrees from the pose in which it took hold.
    void setLimits(float min, float max) { m_limits = {min, max}; }

protected:
    void switched(bool on) override;

private:
    void takeHold();
    void letGo();

    QPointer<PhysicsSpace> m_space;
    std::optional<std::pair<float, float>> m_limits;
    std::optional<std::pair<Pose, Pose>> m_frames;
    std::unique_ptr<btHingeConstraint> m_hinge;
};
