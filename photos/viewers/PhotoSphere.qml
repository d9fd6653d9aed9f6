import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Photos
import Mivo.Robot3d

Rectangle {
    id: viewer

    readonly property alias manager: manager

    signal tapped

    objectName: "PhotoSphere"
    anchors.fill: parent
    color: "black"
    SceneObject.shown: false

    PhotoSphereManager {
        id: manager
        material: inside
        targetCamera: camera.logic
        bgGestureHandler: gestures.handler
        onTapped: viewer.tapped()
    }
    SceneView {
        environment: SceneEnvironment { tonemapMode: SceneEnvironment.TonemapModeNone }

        // Before the model, so that it dies first: Qt 6.4 uses freed memory when a texture outlives a custom material.
        TextureSlot { id: photo; tilingModeHorizontal: Texture.ClampToEdge; tilingModeVertical: Texture.ClampToEdge }
        SceneCamera { id: camera }
        RoomBackground { id: gestures }
        Model {
            source: "#Sphere"
            materials: CustomMaterial {
                id: inside

                readonly property rect coveredArea: manager.coveredArea
                readonly property TextureInput _MainTex: TextureInput { texture: photo }

                shadingMode: CustomMaterial.Unshaded
                cullMode: Material.NoCulling
                vertexShader: "photo_sphere.vert"
                fragmentShader: "photo_sphere.frag"
            }
        }
    }
    TouchLayer { anchors.fill: parent; background: gestures }
}
