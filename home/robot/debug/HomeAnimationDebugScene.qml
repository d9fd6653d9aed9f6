import QtQuick
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d
import Mivo.Ui

// For developers: the home robot alone, with its idles and reactions to choose from.
AppScene {
    HomeAnimationDebug { id: debug; ozleController: robot.controller }

    SceneView {
        RoomLights {}
        HomeCameraRig { id: rig; ozle: robot }
        HomeRobot { id: robot; rig: rig; eulerRotation.y: 196 }
    }

    SafePanel {
        Row {
            anchors { top: parent.top; horizontalCenter: parent.horizontalCenter; topMargin: Theme.gap }
            spacing: Theme.gapSmall

            DropDown { width: 360; text: "Idle"; options: debug.idleNames; onPicked: index => debug.forceIdle(index) }
            DropDown { width: 360; text: "Tap"; options: debug.tapNames; onPicked: index => debug.forceTap(index) }
        }
    }
}
