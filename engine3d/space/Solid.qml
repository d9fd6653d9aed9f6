import QtQuick
import QtQuick3D
import Mivo.Engine3d

// One piece of a simple model, in one colour: a `source` of Qt's, or an `outline` that is turned (see LatheGeometry).
Model {
    property alias color: surface._Color
    property alias outline: lathe.outline
    property alias arc: lathe.arc
    readonly property alias surface: surface

    geometry: String(source) === "" ? lathe : null
    materials: Surface { id: surface }

    LatheGeometry { id: lathe }
}
