import QtQuick
import Mivo.Core
import Mivo.Ui

// The root of every screen, with the services that each one needs. Its children fill the window and are stacked by
// `z: Layer...`; what the owner reads or touches goes into a SafePanel.
Item {
    property alias color: backdrop.color
    // The music that the screen starts, such as BGM.HomeMain. Without it, what is playing plays on.
    property alias startBGM: sounds.startBGM

    Quor00TextManager { objectName: "TextManager" }
    SoundManager { id: sounds; objectName: "SoundManager" }
    AppSceneManager { objectName: "AppSceneManager" }
    LoadingIcon_Manager { objectName: "loadingIcon_Manager" }
    TransitionManager { id: transition; objectName: "TransitionManager" }
    InputEffectManager {}
    KeyboardFocus {}
    GreyedControls {}
    HeadingReader {}

    Rectangle { id: backdrop; anchors.fill: parent; z: Layer.Backdrop; color: Theme.background }
    Processor_Error_Canvas { objectName: "Processor_Error_Canvas" }
    Rectangle {
        objectName: "FadePlane"
        anchors.fill: parent
        z: Layer.Transition
        visible: opacity > 0
        opacity: transition.fade
        color: "white"

        TouchShield {}
    }
    CMN_TAP_vfx {}
}
