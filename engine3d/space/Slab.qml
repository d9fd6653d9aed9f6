import QtQuick
import QtQuick3D
import Mivo.Engine3d

// A Solid that is cut out, not turned (see SlabGeometry).
Model {
    property alias color: surface._Color
    property alias edge: slab.edge
    property alias thickness: slab.thickness

    geometry: SlabGeometry { id: slab }
    materials: Surface { id: surface }
}
