import QtQuick
import Mivo.Engine
import Mivo.Ui

// A page that slides in from the right, over its screen. Its logic holds `manager`; its content is a SafePanel.
Rectangle {
    id: panel

    readonly property alias manager: manager
    // 1 beside the screen, 0 on it.
    property real offset: 1

    x: offset * width
    width: parent.width
    height: parent.height
    z: Layer.SlidePanel
    color: Theme.background
    SceneObject.shown: false

    SlidePopup_Manager { id: manager; animController: animator }
    AccessibleUIGroupRoot { enabled: panel.visible }
    Animator {
        id: animator

        Clip {
            name: "ShowSlidePanelAnim"; length: 0.25
            Track { property: "offset"; from: 1; to: 0; easing: Easing.OutCubic }
        }
        Clip {
            name: "HideSlidePanelAnim"; length: 0.2
            Track { property: "offset"; from: 0; to: 1; easing: Easing.InQuad }
        }
    }

    Shadow { visible: panel.offset > 0; radius: 0 }
    // The strip of the screen that is still in sight takes no touches either.
    TouchShield { anchors.leftMargin: -panel.x }
}
