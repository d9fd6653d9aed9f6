import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Home

// A TvScreen in a room: one metre wide at scale 1, facing the viewer. It takes taps and flicks through the room's TouchLayer.
Node {
    id: surface

    property TvScreen tv

    // A Texture would make a layer of its own otherwise, and touch it after the view has gone.
    Binding { target: surface.tv; property: "layer.enabled"; value: true }
    // At a distance it needs few pixels.
    Binding {
        target: surface.tv
        property: "layer.textureSize"
        value: Qt.size(surface.tv.width * Stage.pixelsPerUnit, surface.tv.height * Stage.pixelsPerUnit)
    }
    // Out of sight but not hidden: what is hidden isn't painted.
    Binding { target: surface.tv; property: "x"; value: -100000 }

    Model {
        source: "#Rectangle"
        scale.y: surface.tv.height / surface.tv.width
        castsShadows: false
        materials: DefaultMaterial {
            lighting: DefaultMaterial.NoLighting
            diffuseMap: Texture {
                sourceItem: surface.tv
                // Or each edge would show a thread of the opposite one.
                tilingModeHorizontal: Texture.ClampToEdge
                tilingModeVertical: Texture.ClampToEdge
            }
        }
    }
    BoxCollider { size: Qt.vector3d(1, surface.tv.height / surface.tv.width, 0.02); isTrigger: true; isTouchable: true }
    TapGesture { onTapped: surface.tv.controller.OnTapped() }
    FlickGesture { onFlicked: vector => surface.tv.controller.OnFlicked(vector) }
}
