import QtQuick
import Mivo.Engine
import Mivo.Ui

// A page that the router shows and slides over the home screen, by the states "Show" and "Hide".
Rectangle {
    id: overlay

    required property string clipPrefix
    // 1 beside the screen, 0 on it.
    property real offset: 1

    x: offset * width
    width: parent.width
    height: parent.height
    color: Theme.background
    SceneObject.shown: false

    AccessibleUIGroupRoot { enabled: false }
    Animator {
        graph: ({ states: { Show: { clip: overlay.clipPrefix + "show" }, Hide: { clip: overlay.clipPrefix + "hide" } } })

        Clip {
            name: overlay.clipPrefix + "show"; length: 0.25
            Track { property: "offset"; from: 1; to: 0; easing: Easing.OutCubic }
        }
        Clip {
            name: overlay.clipPrefix + "hide"; length: 0.2
            Track { property: "offset"; from: 0; to: 1; easing: Easing.InQuad }
        }
    }

    // The strip of the screen that is still in sight takes no touches either.
    TouchShield { anchors.leftMargin: -overlay.x }
}
