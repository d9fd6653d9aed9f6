import QtQuick3D

// The part of a room that stands still, behind the SceneView whose camera it shares. Only when that camera moves is it
// drawn anew, so it can always afford fine edges.
SceneView {
    id: view

    required property PerspectiveCamera sharedCamera

    hasFineEdges: true
    environment.backgroundMode: SceneEnvironment.Color // Nothing behind it need be drawn.
    camera: PerspectiveCamera {
        position: view.sharedCamera.scenePosition
        rotation: view.sharedCamera.sceneRotation
        fieldOfView: view.sharedCamera.fieldOfView
        clipNear: view.sharedCamera.clipNear
        clipFar: view.sharedCamera.clipFar
    }
}
