import QtQuick
import Mivo.Devtools
import Mivo.Ui

// The debug panels over a screen. They go with it.
Item {
    id: overlay

    anchors.fill: parent
    z: Layer.Popup - 1

    DEBUG_DebugMenuManager { id: menu }

    Rectangle {
        objectName: "DEBUG_Button"
        width: overlay.width
        height: overlay.height
        color: Theme.background

        TouchShield {}
        DebugPanels { hasBack: false; hasClose: true; onCloseClicked: menu.ShowHide_DEBUGMenu() }
    }
}
