import QtQuick
import Mivo.Ui

// A pill with a caption. A screen has one primary button at most.
Pressable {
    id: button

    property bool primary: true
    // Looks disabled and still answers, for a screen that explains why.
    property bool dimmed: !enabled

    implicitWidth: Math.max(240, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(Theme.buttonHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: Theme.gap
    verticalPadding: Theme.gapSmall
    radius: Theme.buttonHeight / 2
    scale: down ? 0.97 : 1

    contentItem: Label {
        text: button.text
        bold: true
        color: button.dimmed ? Theme.inkDisabled : button.primary ? Theme.inkOnAccent : Theme.ink
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Rectangle {
        radius: button.radius
        color: button.dimmed ? Theme.line
             : button.primary ? (button.down ? Theme.accentPressed : Theme.accent)
             : (button.down ? Theme.surfaceMuted : Theme.surface)
        border.width: button.primary || button.dimmed ? 0 : 3
        border.color: Theme.outline
    }

    Behavior on scale { NumberAnimation { duration: Theme.quick } }
}
