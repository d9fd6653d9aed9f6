pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// Three rising bars, for a signal or a sound.
Row {
    id: bars

    property int lit
    property color tint: Theme.ink

    height: 36
    spacing: 5

    Repeater {
        model: 3

        Rectangle {
            required property int index

            y: bars.height - height
            width: 9
            height: 14 + 10 * index
            radius: 4
            color: index < bars.lit ? bars.tint : Theme.line
        }
    }
}
