import QtQuick
import Mivo.Ui

// What to do next, at the top of a MapView.
HintBubble {
    anchors.horizontalCenter: parent.horizontalCenter
    y: Theme.gapSmall + Theme.gapTiny
    maximumWidth: (parent.width - 2 * y) / scale
    scale: 0.86
    transformOrigin: Item.Top
}
