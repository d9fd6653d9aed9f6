import QtQuick
import QtQuick3D

// A material's place for a picture that code fills by name (see Material3D).
Texture {
    // In shares of the whole picture.
    property vector2d offset
    readonly property bool filled: String(source) !== "" || sourceItem !== null || textureData !== null

    positionU: offset.x
    positionV: offset.y
}
