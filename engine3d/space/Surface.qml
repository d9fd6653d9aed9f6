import QtQuick
import QtQuick3D
import Mivo.Engine3d

// The app's everyday material: soft and matt, with a colour and a picture that code can change by name.
PrincipledMaterial {
    id: surface

    property color _Color: "white"
    property color _EmissionColor: "black"
    property bool unlit: false
    property bool seeThrough: false
    property vector2d tiles: Qt.vector2d(1, 1)
    readonly property TextureSlot _MainTex: TextureSlot {
        scaleU: surface.tiles.x
        scaleV: surface.tiles.y
        generateMipmaps: sourceItem === null
        mipFilter: generateMipmaps ? Texture.Linear : Texture.None
    }

    baseColor: _Color
    baseColorMap: _MainTex.filled ? _MainTex : null
    emissiveFactor: Qt.vector3d(_EmissionColor.r, _EmissionColor.g, _EmissionColor.b)
    lighting: unlit ? PrincipledMaterial.NoLighting : PrincipledMaterial.FragmentLighting
    alphaMode: seeThrough ? PrincipledMaterial.Blend : PrincipledMaterial.Default
    metalness: 0
    roughness: 0.75
    specularAmount: 0.2
}
