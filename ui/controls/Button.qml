import QtQuick
import Mivo.Ui

// A pill with a caption. A screen has one primary button at most.
Pressable {
    id: button

    property bool primary: true
    // It deletes or resets.
    property bool destructive: false
    // For a row or a card.
    property bool small: false
    property string iconName
    // Looks disabled and still answers, for a screen that explains why.
    property bool dimmed: !enabled
    readonly property color tint: destructive ? Theme.danger : Theme.accent
    readonly property color ink: dimmed ? Theme.inkDisabled : primary ? Theme.inkOnAccent : destructive ? tint : Theme.ink

    implicitWidth: Math.max(small ? 160 : 240, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(small ? Theme.touchTarget : Theme.buttonHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: Theme.gap
    verticalPadding: Theme.gapSmall
    topInset: small ? Theme.gapTiny : 0
    bottomInset: topInset
    radius: Theme.buttonHeight / 2
    scale: down ? 0.97 : 1

    contentItem: Label {
        leftPadding: button.iconName ? icon.size + Theme.gapTiny : 0
        text: button.text
        size: button.small ? Theme.textCaption : Theme.textBody
        bold: true
        color: button.ink
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Rectangle {
        radius: button.radius
        color: button.dimmed ? Theme.line
             : button.primary ? Qt.darker(button.tint, button.down ? 1.15 : 1)
             : (button.down ? Theme.surfaceMuted : Theme.surface)
        border.width: button.primary || button.dimmed ? 0 : Theme.edge
        border.color: button.destructive ? button.tint : Theme.outline
    }

    Icon {
        id: icon

        x: Math.max(button.leftPadding, (button.width - button.implicitContentWidth) / 2)
        anchors.verticalCenter: parent.verticalCenter
        visible: name !== ""
        name: button.iconName
        size: button.small ? 36 : 42
        tint: button.ink
    }
    Behavior on scale { NumberAnimation { duration: Theme.quick } }
}
