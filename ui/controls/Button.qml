import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// A pill with a caption. A screen has one primary button at most.
T.Button {
    id: button

    property bool primary: true

    implicitWidth: Math.max(240, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(Theme.buttonHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: Theme.gap
    verticalPadding: Theme.gapSmall
    focusPolicy: Qt.TabFocus
    scale: down ? 0.97 : 1

    contentItem: Label {
        text: button.text
        bold: true
        color: !button.enabled ? Theme.inkDisabled : button.primary ? Theme.inkOnAccent : Theme.ink
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Rectangle {
        radius: Theme.buttonHeight / 2
        color: button.primary && button.enabled ? (button.down ? Theme.accentPressed : Theme.accent)
                                                : (button.down ? Theme.line : Theme.surfaceMuted)
        border.width: button.visualFocus ? 5 : 0
        border.color: Theme.calm
    }

    Behavior on scale { NumberAnimation { duration: Theme.quick } }
}
