import QtQuick
import Mivo.Ui

// An on/off switch at the right end of its caption.
Checkable {
    id: control

    indicatorLeads: false
    indicator: SwitchMark { anchors { right: parent.right; verticalCenter: parent.verticalCenter } on: control.checked }
}
