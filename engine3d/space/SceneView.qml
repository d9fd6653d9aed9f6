import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d

// A see-through 3D view that fills its parent. Later views are drawn over earlier ones, whatever the depth of their
// contents. A View3D draws as many pixels as it is wide, so this one takes the screen's size and is scaled to fit.
View3D {
    id: view

    property alias layerName: viewLayer.name
    // For an OrthographicCamera's magnification, which counts the view's pixels.
    readonly property real pixelsPerUnit: Stage.scale
    // Hidden or covered. An item that serves as a texture should hold still then, or the window is drawn again for it.
    readonly property alias resting: rest.rests
    // Without a graphics card they would cost as much as all the rest.
    property bool hasFineEdges: !Stage.isDrawnBySoftware

    width: parent.width * pixelsPerUnit
    height: parent.height * pixelsPerUnit
    scale: 1 / pixelsPerUnit
    // Half a pixel aside, each pixel of the screen mixes four of the view's, which smooths the edges for nothing.
    transform: Translate { x: view.hasFineEdges ? 0 : 0.5; y: x }
    transformOrigin: Item.TopLeft
    enabled: false // Or it would swallow every touch; they belong to a TouchLayer.
    environment: SceneEnvironment {
        backgroundMode: SceneEnvironment.Transparent
        antialiasingMode: view.hasFineEdges ? SceneEnvironment.MSAA : SceneEnvironment.NoAA
        antialiasingQuality: SceneEnvironment.High
    }

    ViewLayer { id: viewLayer; name: "Default" }
    ViewRest { id: rest }
}
