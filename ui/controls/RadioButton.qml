import QtQuick
import Mivo.Ui

// One of the choices that share a parent.
Checkable {
    id: radio

    autoExclusive: true
    indicator: RadioMark { anchors.verticalCenter: parent.verticalCenter; on: radio.checked }
    spokenRole: Accessible.RadioButton
}
