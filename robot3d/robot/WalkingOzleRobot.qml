import Mivo.Engine3d
import Mivo.Robot3d

// The robot for a room with a NavSurface, which code can send across the floor.
OzleRobot {
    readonly property alias movement: movement
    readonly property alias footStep: footStep

    NavAgent {}
    OZLEAnimation {}
    OZLEMovement { id: movement }
    OZLEFootStep { id: footStep; audioSource: steps; movement: movement }
    AudioSource { id: steps }
}
