pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// What is left of a stream's time, in eighths.
Row {
    id: timer

    property int eighthsGone: 0
    property color ink: Theme.inkOnDark

    spacing: 5
    Accessible.role: Accessible.StaticText
    Accessible.name: Texts.get("QUOR_STR_TKB_STREAMING_TIME_LEFT", { "[PERCENT]": Math.round(12.5 * (8 - eighthsGone)) })

    Icon { name: "clock"; size: 42; tint: timer.ink }
    Repeater {
        model: 8

        Rectangle {
            required property int index

            y: 10
            width: 10
            height: 22
            radius: 5
            color: timer.ink
            opacity: index < 8 - timer.eighthsGone ? 1 : 0.25
        }
    }
}
