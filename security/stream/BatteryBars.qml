pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// The robot's battery, in up to four bars. Without any it isn't empty but unknown, and pale.
Rectangle {
    id: battery

    property int bars: 0
    property color ink: Theme.inkOnDark

    width: 66
    height: 36
    visible: bars >= 0
    opacity: bars > 0 ? 1 : Theme.disabledOpacity
    radius: 9
    color: "transparent"
    border { width: 4; color: ink }
    Accessible.role: Accessible.StaticText
    Accessible.name: Texts.get("QUOR_STR_TKB_OZLE_SCRN_BATTERY" + (bars > 0 ? `_${bars}_4th` : "_NOT_GET"))

    Rectangle { x: parent.width + 2; y: 12; width: 5; height: 12; radius: 2; color: battery.ink }
    Row {
        x: 8
        y: 8
        spacing: 3

        Repeater {
            model: Math.max(0, battery.bars)

            Rectangle { width: 10; height: 20; radius: 2; color: battery.bars === 1 ? Theme.sunny : battery.ink }
        }
    }
}
