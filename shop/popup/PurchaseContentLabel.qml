import QtQuick
import Mivo.Ui

// The heading of a section of goods.
Label {
    height: Theme.touchTarget
    leftPadding: Theme.gapTiny
    bottomPadding: Theme.gapTiny
    bold: true
    color: Theme.inkSoft
    verticalAlignment: Text.AlignBottom
    Accessible.role: Accessible.Heading
}
