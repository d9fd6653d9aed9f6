#pragma once

#include "engine/animation/animator.h"
#include "engine3d/space/component_3d.h"
#include "engine3d/touch/gesture.h"

// Keeps its node straight ahead of a camera, as a backdrop.
class BackgroundBillboard : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QObject, targetCamera)
    SCENE_FIELD(float, distance, 10)
    // It looks the way the camera does, instead of at the camera.
    SCENE_FIELD(bool, reverseFace, false)

protected:
    void lateUpdate() override;
};

// The TV's coming and going, and its close button.
class TVBanner : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(TapGesture, closeButtonTapGesture)
    SCENE_REF(Animator, animator)

public:
    void Show() { animator->play("Appear"); }
    void Hide() { animator->play("Disappear"); }
    void SetContentRootActive(bool enable) { animator->play(enable ? "Appeared" : "Disappeared"); }

signals:
    // In a scene: onCloseButton.
    void closeButton();

protected:
    void awake() override;
};

// Lets the RigidBody beside it spin faster, or less fast, than bodies usually may.
class RigidbodyConfig : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(float, maxAngularVelocity, 7)

protected:
    void start() override;
};
