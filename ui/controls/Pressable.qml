import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// What all buttons share, without a look: finger, keyboard and screen reader all end in `clicked`.
T.AbstractButton {
    id: control

    // Leave it out where the screen's logic plays the sound itself.
    property int sound: SE.None
    property real radius: Theme.radiusSmall
    // In place of Accessible.role, which Qt sets back to a button or a check box when a screen reader starts.
    property int spokenRole: Accessible.NoRole
    // In place of Accessible.checked, likewise. Without a value it is neither on nor off.
    property var spokenChecked: checkable ? checked : undefined
    property alias ringInside: ring.inside

    // A click that didn't come from a finger.
    function activate() {
        if (!InputGate.isOpenTo(control))
            return
        if (checkable && !(checked && autoExclusive)) {
            toggle()
            toggled()
        }
        clicked()
    }

    // Turns a checkable one on or off as the owner would, with `toggled`.
    function set(on: bool) {
        if (checked === on)
            return
        toggle()
        toggled()
    }

    // The arrow keys go from choice to choice.
    function goThroughChoices(event) {
        const isForward = [Qt.Key_Down, Qt.Key_Right].includes(event.key)
        if (spokenRole !== Accessible.RadioButton || !isForward && ![Qt.Key_Up, Qt.Key_Left].includes(event.key))
            return
        const next = nextItemInFocusChain(isForward)
        event.accepted = next?.spokenRole === Accessible.RadioButton
        if (event.accepted)
            next.forceActiveFocus(isForward ? Qt.TabFocusReason : Qt.BacktabFocusReason)
    }

    implicitWidth: Math.max(Theme.touchTarget, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(Theme.touchTarget, implicitContentHeight + topPadding + bottomPadding)
    focusPolicy: Qt.TabFocus
    Keys.onPressed: event => goThroughChoices(event)
    Keys.onReturnPressed: event => { if (!event.isAutoRepeat) activate() }
    Keys.onEnterPressed: event => { if (!event.isAutoRepeat) activate() }
    Keys.onSpacePressed: event => event.accepted = !InputGate.isOpenTo(control) // Qt's button makes it a click.
    Accessible.role: Accessible.Button
    Accessible.name: text
    Accessible.onPressAction: activate()
    Accessible.onToggleAction: activate()
    onSpokenCheckedChanged: {
        // Only a change is told, and Qt may have written the new value before its time.
        Accessible.checked = !spokenChecked
        Accessible.checked = Boolean(spokenChecked)
    }
    onClicked: SE.play(sound)

    FocusRing { id: ring; visible: control.activeFocus; around: control.radius }
}
