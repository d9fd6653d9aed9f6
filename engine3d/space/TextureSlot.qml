import QtQuick
import QtQuick3D

// A material's place for a picture that code fills by name (see Material3D).
Texture {
    property vector2d offset
    readonly property bool filled: String(source) !== "" || sourceItem !== null || textureData !== null

    // Qt shifts a picture before it scales it; the offset counts in the whole picture.
    positionU: offset.x / scaleU
    positionV: offset.y / scaleV
}
