import QtQuick
import Mivo.Engine
import Mivo.Robot3d
import Mivo.Ui

Rectangle {
    id: view

    readonly property alias logic: logic

    width: 56
    height: 240
    radius: width / 2
    color: Theme.scrim
    opacity: 0

    ZoomIndicator { id: logic; animator: animator }
    Animator {
        id: animator
        graph: ({
            parameters: { Show: false },
            start: "Hidden",
            fade: 0.25,
            states: { Hidden: {}, Shown: {} },
            transitions: [{ from: "Hidden", to: "Shown", if: { Show: true } },
                          { from: "Shown", to: "Hidden", if: { Show: false } }]
        })

        Clip { name: "Hidden"; Track { property: "opacity"; to: 0 } }
        Clip { name: "Shown"; Track { property: "opacity"; to: 1 } }
    }

    component Stroke: Rectangle {
        x: (parent.width - width) / 2
        width: 24
        height: 4
        radius: 2
        color: Theme.inkOnAccent
    }

    Stroke { y: 28 }
    Stroke { y: 28; rotation: 90 }
    Stroke { y: view.height - 32 }
    Stroke { y: 68; width: 4; height: view.height - 2 * y; opacity: 0.5 }
}
