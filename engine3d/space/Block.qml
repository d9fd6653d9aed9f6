import QtQuick
import QtQuick3D
import Mivo.Engine3d

// A box with round edges, measured in centimetres.
Model {
    property alias size: shape.size
    property alias radius: shape.radius
    property alias color: surface._Color
    readonly property alias surface: surface

    geometry: BlockGeometry { id: shape }
    materials: Surface { id: surface }
}
