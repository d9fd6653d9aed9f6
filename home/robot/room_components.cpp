/*
 * Places a backdrop ahead of its camera in lateUpdate, passes a tap on the close button on as a
 * signal, and hands a spin limit to a rigid body.
 */
#include "home/robot/room_components.h"

#include "engine/scene/scene_tree.h"
#include "engine3d/physics/rigid_body.h"

void BackgroundBillboard::lateUpdate()
{
    if (!targetCamera)
        return;
    const Transform3D *camera = Transform3D::of(targetCamera);
    const QVector3D ahead = camera->forward();
    // With distance 10 the backdrop stands 10 units ahead, wherever the camera turns.
    transform()->setPose(
        {camera->position() + ahead * distance, Space::lookRotation(reverseFace ? ahead : -ahead, camera->up())});
}

void TVBanner::awake()
{
    if (closeButtonTapGesture)
        connect(closeButtonTapGesture, &TapGesture::tapped, this, &TVBanner::closeButton);
}

void RigidbodyConfig::start()
{
    SceneTree::get<RigidBody>(object())->maxAngularVelocity = maxAngularVelocity;
}

#include "moc_room_components.cpp"
