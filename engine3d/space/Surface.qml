import QtQuick
import QtQuick3D
import Mivo.Engine3d

// The app's everyday material: soft and matt, with a colour and a picture that code can change by name.
PrincipledMaterial {
    property color _Color: "white"
    readonly property TextureSlot _MainTex: TextureSlot {}

    baseColor: _Color
    baseColorMap: _MainTex.filled ? _MainTex : null
    metalness: 0
    roughness: 0.75
    specularAmount: 0.2
}
