pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Setup
import Mivo.Ui

// Goes into a page's `fill`.
Card {
    id: card

    property alias model: list.model

    signal picked(int index)

    x: Theme.gap
    y: Theme.gapSmall
    width: parent.width - 2 * x
    height: Math.min(list.contentHeight, parent.height - 2 * y)
    visible: list.count > 0

    ScrollList {
        id: list

        objectName: "NetworkList"
        width: card.width
        height: card.parent.height - 2 * card.y
        reuseItems: true
        delegate: NetworkRow {
            required property int index

            width: list.width
            hasDivider: index < list.count - 1
            onClicked: card.picked(index)
        }
    }
}
