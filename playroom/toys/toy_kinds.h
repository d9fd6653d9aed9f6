#pragma once

#include "engine3d/physics/hinge_joint.h"
#include "robot3d/robot/ozle_animation_mode.h"
#include "robot3d/robot/playable_item.h"

namespace quor_06_play {

// A round spot beside a toy, from which the robot can begin its play.
class AnimationStartArea : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(float, range, 0.05f)

public:
    float Range() const { return range; }
    bool IsTriggerHit(QVector3D point) const
    {
        return Space::flat(point - transform()->position()).lengthSquared() < range * range;
    }
};

namespace Item {

class Ball : public quor_06_play::Item::PlayableItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(ToyBall)

public:
    Ball() { ItemType = Type::Ball; }

    QObject *GetAnimationStartLocator() const { return object(); }
    bool isOfItsType() const override { return ItemType == Type::Ball; }
};

// A toy that the robot must come at from one of its sides.
class SidedItem : public quor_06_play::Item::PlayableItem {
    Q_OBJECT
    QML_ANONYMOUS
    // Stays level however the toy lies, and holds the start areas.
    SCENE_OPTIONAL_REF(QObject, horizontalLocatorBase)

public:
    // The nearest; none for a toy without any.
    virtual AnimationStartArea *GetAnimationStartArea(const Transform3D *ozle) const;

protected:
    void KeepHorizontalLocator(QVector3D facing) const;
};

// One end of a bone. It stands beside a trigger.
class BoneEdge : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    bool IsGrounded = false;

protected:
    void awake() override;
};

// It lies along its own x axis.
class Bone : public quor_06_play::Item::SidedItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(ToyBone)
    SCENE_OPTIONAL_REF(quor_06_play::AnimationStartArea, standingTrigger)

public:
    Bone() { ItemType = Type::Bone; }

    bool IsStanding() const;
    OZLEAnimationMode GetAnimationMode() const;
    AnimationStartArea *GetAnimationStartArea(const Transform3D *ozle) const override;
    bool CanPlayItem() const override;
    void OnUpdate() override;
    bool isOfItsType() const override { return ItemType == Type::Bone; }
};

// They come in pairs. In the robot's mouth one dangles from a hinge.
class Dice : public quor_06_play::Item::SidedItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(ToyDice)
    // The points by which it can be bitten.
    SCENE_OPTIONAL_REF(QObject, anchorsParentObj)
    SCENE_OPTIONAL_REF(QObject, cubeColliderObj)
    SCENE_OPTIONAL_REF(QObject, edgeColliderObj)
    // In the middle of that face.
    SCENE_OPTIONAL_REF(QObject, number_one)

public:
    Dice() { ItemType = Type::Dice; }

    static OZLEAnimationMode GetAnimationMode(int diceExistNum);
    // On top.
    int GetNumber() const;
    void SetCubeCollider() { useCubeCollider(true); }
    void SetEdgeCollider() { useCubeCollider(false); }
    // Let go above another dice, it tips flat onto that and stays. Left to itself it lands on an edge.
    Task<> settleOn(QVector3D other);
    bool hasHinge() const { return m_hinge; }

    int shootNum() const override { return 2; }
    int existEnableNum() const override { return 2; }
    bool CanPlayItem() const override;
    void OnUpdate() override;
    void CorrectItemTransformOnAttach(QObject *, QObject *) override {}
    void ExProcAfterMivoAttach(QObject *parent, QObject *ozle) override;
    void ExProcBeforeMivoRelease() override;
    bool isOfItsType() const override { return ItemType == Type::Dice; }

private:
    void useCubeCollider(bool on);

    QPointer<HingeJoint> m_hinge;
    Pose m_beforeAttachParentPose;
};

} // namespace Item
} // namespace quor_06_play
