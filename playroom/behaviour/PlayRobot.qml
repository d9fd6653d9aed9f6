import Mivo.Engine
import Mivo.Engine3d
import Mivo.Robot3d
import Mivo.Playroom

// The robot of the play room. It sleeps until the screen calls Setup on its `controller`.
WalkingOzleRobot {
    id: robot

    property alias cameraManager: gesture.cameraManager
    property alias itemManager: toys.itemManager
    readonly property alias controller: controller
    readonly property alias gesture: gesture
    readonly property alias strokes: strokes
    readonly property alias reward: reward

    objectName: "OZLE_play"
    SceneObject.active: false
    graph: "graphs/play_room_robot"

    OZLEController { id: controller }
    OZLEDebug {}
    OZLEItem { id: toys }
    OZLEReward { id: reward }
    OZLEDigdig {}
    TapGesture {}
    ScreenTransformGesture { id: strokes }
    OZLEGesture { id: gesture; ozleEffect: robot.effect }
}
