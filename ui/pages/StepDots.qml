pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// Which of a few steps or pages this is, counted from 1.
Row {
    id: dots

    property int step: 1
    property int count: 0

    spacing: Theme.gapSmall
    Accessible.role: Accessible.ProgressBar
    Accessible.name: `${step} / ${count}`

    Repeater {
        model: dots.count

        Rectangle {
            required property int index

            width: index + 1 === dots.step ? 56 : height
            height: 16
            radius: height / 2
            color: index < dots.step ? Theme.accent : Theme.track

            Behavior on width { NumberAnimation { duration: Theme.quick } }
        }
    }
}
