import QtQuick
import Mivo.Ui

// A caption beside an `indicator` that is on or off. `toggled` is the change event: the owner and set() raise it,
// writing `checked` doesn't.
Pressable {
    id: control

    property bool indicatorLeads: true
    readonly property real indicatorRoom: implicitIndicatorWidth + (text ? Theme.gapSmall + Theme.gapTiny : 0)

    checkable: true
    leftPadding: indicatorLeads ? indicatorRoom : 0
    rightPadding: indicatorLeads ? 0 : indicatorRoom
    verticalPadding: Theme.gapTiny
    opacity: enabled ? 1 : Theme.disabledOpacity
    contentItem: HyphenationTextLite {
        text: control.text
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    Accessible.role: Accessible.CheckBox
}
