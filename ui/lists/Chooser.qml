import QtQuick
import Mivo.Ui

// A small pull-down above a list, for its order or its filter.
DropDown {
    implicitWidth: 360
    implicitHeight: Theme.touchTarget
    topInset: Theme.gapTiny
    bottomInset: Theme.gapTiny
    radius: height / 2
    size: Theme.textCaption
    iconName: "sort"
}
