import QtQuick
import Mivo.Settings
import Mivo.Setup
import Mivo.Ui

// The page of a RobotScreen, with the robot's name under its title.
Page {
    id: page

    required property RobotScreen screen

    subtitle: screen.robotName
    sound: SE.No
    action: HomeButton { onClicked: page.screen.OnClickHome() }
    onBackClicked: screen.OnClickBack()

    readonly property AppliedToast toast: AppliedToast {
        id: toast

        parent: page.parent

        Connections { target: page.screen; function onApplied() { toast.show() } }
    }
}
