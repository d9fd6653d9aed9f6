import QtQuick
import Mivo.Engine
import Mivo.Ui

// The root of every popup: a backdrop that takes all touches, and the three clips. A PopupCard goes inside.
Item {
    id: frame

    readonly property alias animator: animator
    readonly property alias focusGroup: focusGroup
    // Without a backdrop the screen below stays in use.
    property bool hasBackdrop: true
    property color backdropColor: Theme.scrim
    // The backdrop swallows the back key too, unless an entry is pushed as the popup opens, or this is set.
    property alias passesBackKey: presence.passesBackKey
    // Keeps a hide from flashing a popup that isn't there.
    property bool raised: false

    anchors.fill: parent
    z: Layer.Popup
    SceneObject.shown: raised && opacity > 0
    Accessible.role: Accessible.Dialog

    AccessibleUIGroupRoot { id: focusGroup; enabled: false; modal: frame.hasBackdrop }
    OpenPopup { id: presence; enabled: frame.visible && frame.hasBackdrop; atRest: frame.opacity > 0.99 }
    Animator {
        id: animator

        Clip {
            name: "ShowPopupAnim"; length: 0.25
            Track { property: "opacity"; from: 0.1; to: 1; easing: Easing.OutCubic }
            Track { property: "raised"; to: true } // Last, or it would count as a popup at rest.
        }
        Clip {
            name: "HidePopupAnim"; length: 0.2
            Track { property: "opacity"; from: 1; to: 0; easing: Easing.InQuad }
        }
        Clip {
            name: "HideImmediatelyPopupAnim"
            Track { property: "raised"; to: false }
        }
    }

    Scrim {
        visible: frame.hasBackdrop
        color: frame.backdropColor

        TouchShield {}
    }
}
