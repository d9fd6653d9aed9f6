import QtQuick
import Mivo.Engine
import Mivo.Friends
import Mivo.Ui

Item {
    id: canvas

    readonly property rect hole: cursor.hole
    // Keeps a hide from flashing a cursor that isn't there.
    property bool raised: false

    component Shield: Item { TouchShield {} }

    objectName: "TutorialCursor_Canvas"
    anchors.fill: parent
    z: Layer.TutorialCursor
    SceneObject.shown: raised && opacity > 0
    onOpacityChanged: if (opacity === 0) raised = false

    TutorialCursor { id: cursor; m_animator: animator; m_keys: keys }
    PointedControl { id: keys; words: cursor.message }
    Animator {
        id: animator

        Clip {
            name: "ShowTutorialCursorPopup"; length: 0.25
            Track { property: "raised"; to: true }
            Track { property: "opacity"; from: 0.1; to: 1 }
        }
        Clip {
            name: "HideTutorialCursorPopup"; length: 0.15
            Track { property: "opacity"; from: 1; to: 0 }
        }
    }

    // The dimming is the border of a frame that is larger than any screen.
    Rectangle {
        x: canvas.hole.x - border.width
        y: canvas.hole.y - border.width
        width: canvas.hole.width + 2 * border.width
        height: canvas.hole.height + 2 * border.width
        radius: border.width + ring.radius
        color: "transparent"
        border { width: canvas.width + canvas.height; color: Theme.scrim }
    }
    Shield { width: canvas.width; height: canvas.hole.y }
    Shield { y: canvas.hole.bottom; width: canvas.width; height: canvas.height - y }
    Shield { width: canvas.hole.x; height: canvas.height }
    Shield { x: canvas.hole.right; width: canvas.width - x; height: canvas.height }

    Rectangle {
        id: ring
        x: canvas.hole.x
        y: canvas.hole.y
        width: canvas.hole.width
        height: canvas.hole.height
        radius: Math.min(width / 2, height / 2, 64)
        color: "transparent"
        border { width: 6; color: Theme.sunny }
    }
    Icon {
        id: arrow

        property real bob

        x: ring.x + (ring.width - width) / 2 + cursor.arrowOffsetX
        y: cursor.isMessageAbove ? ring.y - height - bob : ring.y + ring.height + bob
        size: 96
        name: "forward"
        rotation: cursor.isMessageAbove ? 90 : -90
        tint: Theme.sunny

        SequentialAnimation on bob {
            running: canvas.visible
            loops: Animation.Infinite

            NumberAnimation { to: 20; duration: 450; easing.type: Easing.OutSine }
            NumberAnimation { to: 0; duration: 450; easing.type: Easing.InSine }
        }
    }
    HintBubble {
        readonly property real distance: arrow.height + Theme.gap
        readonly property real wanted: cursor.isMessageAbove ? ring.y - distance - height : ring.y + ring.height + distance

        x: (canvas.width - width) / 2
        y: Math.max(Stage.safeArea.y, Math.min(wanted, Stage.safeArea.bottom - height))
        text: cursor.message
        color: Theme.surface
        ink: Theme.ink
        border { width: 6; color: Theme.sunny }
        Accessible.ignored: true // It is told with the control.
    }
}
