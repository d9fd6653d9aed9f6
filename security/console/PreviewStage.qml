pragma ComponentBehavior: Bound
import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d
import Mivo.Ui
import Mivo.Security

// The robot from behind, so that its left is the owner's, on a dotted floor without an end.
Item {
    id: stage

    required property ConsoleCommands commands
    readonly property real tile: 20

    ConsolePreview {
        id: preview

        enabled: stage.visible
        commands: stage.commands
        animator: robot.animator
        appearance: robot.appearance
    }
    SceneView {
        Node {
            position: preview.place.plus(Qt.vector3d(0, 13, 0))
            eulerRotation: Qt.vector3d(-32, preview.heading + 18, 0)

            SceneCamera { z: 92; fieldOfView: 32 }
        }
        OzleRobot { id: robot; position: preview.place; eulerRotation.y: preview.heading; graph: "console_robot" }
        Repeater3D {
            model: 16

            Model {
                required property int index

                x: (Math.floor(preview.place.x / stage.tile) + index % 4 - 1) * stage.tile
                z: (Math.floor(preview.place.z / stage.tile) + Math.floor(index / 4) - 1) * stage.tile
                scale: Qt.vector3d(0.035, 0.001, 0.035)
                source: "#Cylinder"
                materials: DefaultMaterial { lighting: DefaultMaterial.NoLighting; diffuseColor: Theme.track }
                castsShadows: false
            }
        }
    }
}
