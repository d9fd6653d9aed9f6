import QtQuick
import QtQuick3D
import Mivo.Engine3d

// The app's everyday material: soft and matt, with a colour and a picture that code can change by name.
PrincipledMaterial {
    id: surface

    property color _Color: "white"
    property vector2d tiles: Qt.vector2d(1, 1)
    readonly property TextureSlot _MainTex: TextureSlot {
        scaleU: surface.tiles.x
        scaleV: surface.tiles.y
        generateMipmaps: sourceItem === null
        mipFilter: generateMipmaps ? Texture.Linear : Texture.None
    }

    baseColor: _Color
    baseColorMap: _MainTex.filled ? _MainTex : null
    metalness: 0
    roughness: 0.75
    specularAmount: 0.2
}
