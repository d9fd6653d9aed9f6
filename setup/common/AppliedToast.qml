import QtQuick
import Mivo.Ui

// Says for a moment that the robot has taken a change. A child of the scene's root.
Toast {
    function show() {
        moment.restart()
    }

    z: Layer.Notice
    text: moment.running ? Texts.get("QUOR_STR_STU_GENERAL_SET") : ""
    iconName: "check"

    PauseAnimation { id: moment; duration: 2000 }
}
