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

    source: "#Rectangle"
    scale: Qt.vector3d(size.width / 100, size.height / 100, 1)
    materials: Surface {
        id: surface
        lighting: PrincipledMaterial.NoLighting
        alphaMode: sheet.isCutOut ? PrincipledMaterial.Blend : PrincipledMaterial.Opaque
        _MainTex.textureData: PictureData { id: picture }
    }
}
