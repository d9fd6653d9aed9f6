#pragma once

#include "engine3d/space/camera_3d.h"
#include "engine3d/space/renderer.h"

// Keeps its object facing the camera.
class Billboard : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QObject, targetCamera)
    // Its forward axis then points the way the camera looks, and not back at it.
    SCENE_FIELD(bool, reverseFace, false)
    SCENE_FIELD(bool, autoDetectCamera, false)
    SCENE_FIELD(QString, autoDetectCameraName, "Camera_3D_default")

protected:
    void start() override;
    void lateUpdate() override;
};

// Hides a model while the camera is inside a sphere round it, so that nobody looks out of a robot.
class BoundingSphere : public Component3D {
    Q_OBJECT
    QML_ELEMENT

public:
    void SetOffset(float x, float y, float z) { m_offset = {x, y, z}; }
    void SetRadius(float radius) { m_radius = radius; }
    void SetCamera(Camera3D *camera) { m_camera = camera; }
    // Collects what is to be hidden, skinned or not.
    void UpdateMeshRenderersInChildren();

protected:
    void update() override;

private:
    QVector3D m_offset;
    float m_radius = 0;
    QPointer<Camera3D> m_camera;
    QList<QPointer<Renderer>> m_renderers;
    bool m_isNear = false;
};
