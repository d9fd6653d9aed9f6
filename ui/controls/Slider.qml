import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// `moved` is the change event: the owner and set() raise it, writing `value` doesn't.
T.Slider {
    id: slider

    // Spoken.
    property string name
    readonly property color tint: enabled ? Theme.accent : Theme.track

    // The owner has settled on a value: let go, or stepped with a key or the screen reader.
    signal chosen

    function set(newValue: real) {
        const before = value
        value = newValue
        if (value !== before)
            moved()
    }

    function nudge(steps: int) {
        if (!InputGate.isOpenTo(slider))
            return
        set(value + steps * (stepSize || (to - from) / 10))
        chosen()
    }

    implicitWidth: 400
    implicitHeight: Theme.touchTarget
    snapMode: T.Slider.SnapAlways
    focusPolicy: Qt.TabFocus
    onPressedChanged: if (!pressed) chosen()
    Accessible.name: name
    Accessible.onIncreaseAction: nudge(1)
    Accessible.onDecreaseAction: nudge(-1)

    background: ProgressBar {
        anchors.verticalCenter: parent.verticalCenter
        height: implicitHeight
        value: (slider.handle.x + slider.handle.width / 2) / slider.width
        tint: slider.tint
        Accessible.ignored: true
    }
    handle: Rectangle {
        x: slider.visualPosition * (slider.width - width)
        anchors.verticalCenter: parent.verticalCenter
        width: 60
        height: 60
        radius: 30
        color: slider.pressed ? Theme.accentSoft : Theme.surface
        border.width: 5
        border.color: slider.tint

        FocusRing { visible: slider.activeFocus; around: 30 }
    }
}
