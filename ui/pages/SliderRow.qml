import QtQuick
import Mivo.Ui

// A caption and its `value` in words, over a `slider` with an icon at each end if it has them.
ValueRow {
    id: row

    readonly property alias slider: slider
    property string lowIcon
    property string highIcon

    bottomPadding: slider.height + Theme.gapSmall
    topPadding: Theme.gap

    Slider {
        id: slider

        readonly property real iconRoom: low.size + Theme.gapSmall

        x: Theme.gap + (row.lowIcon ? iconRoom : 0)
        y: row.height - row.bottomPadding
        width: row.width - x - Theme.gap - (row.highIcon ? iconRoom : 0)
        name: row.text

        Icon { id: low; x: -slider.iconRoom; y: 20; name: row.lowIcon; tint: Theme.inkSoft }
        Icon { x: slider.width + Theme.gapSmall; y: low.y; name: row.highIcon; tint: Theme.inkSoft }
    }
}
