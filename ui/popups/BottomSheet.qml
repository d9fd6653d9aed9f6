import QtQuick
import Mivo.Engine
import Mivo.Ui

// A PopupCard that rises from the lower edge as its popup shows.
PopupCard {
    id: sheet

    property real raised: parent.opacity

    y: Stage.safeArea.bottom - height + (1 - raised) * (height + Stage.height - Stage.safeArea.bottom)
    width: 810
    scale: 1
    spacing: 0

    // Down to the window's edge, past whatever the phone keeps there.
    readonly property Rectangle skirt: Rectangle {
        parent: sheet
        y: sheet.height - sheet.radius
        z: -0.5
        width: sheet.width
        height: sheet.radius + Stage.height - Stage.safeArea.bottom
        color: sheet.color
    }
    readonly property TouchShield shield: TouchShield { parent: sheet; z: -0.5 }
}
