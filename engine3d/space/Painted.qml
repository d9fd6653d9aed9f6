import QtQuick
import QtQuick3D
import Mivo.Engine3d

// A flat picture in the room, light and shade included: lighting that many pixels is what software can't afford.
Model {
    id: sheet

    // In centimetres.
    required property size size
    property alias picture: picture.name
    property alias color: surface._Color
    property alias tiles: surface.tiles
    property bool isCutOut: false
    // The light that it is seen in.
    property color light: "white"
    readonly property alias surface: surface

    source: "#Rectangle"
    scale: Qt.vector3d(size.width / 100, size.height / 100, 1)
    materials: Surface {
        id: surface
        baseColor: Qt.rgba(_Color.r * sheet.light.r, _Color.g * sheet.light.g, _Color.b * sheet.light.b, _Color.a)
        lighting: PrincipledMaterial.NoLighting
        alphaMode: sheet.isCutOut ? PrincipledMaterial.Blend : PrincipledMaterial.Opaque
        _MainTex.textureData: PictureData { id: picture }
    }
}
