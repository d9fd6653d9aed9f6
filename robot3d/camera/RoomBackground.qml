import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d

// The `background` of a room's TouchLayer.
Node {
    readonly property alias handler: handler

    TapGesture {}
    ScreenTransformGesture {}
    BackgroundGestureHandler { id: handler }
}
