import QtQuick
import Mivo.Ui

// A switch that moves only when the logic says so. The logic hears `clicked`.
SwitchRow {
    id: row

    property bool isOn: false

    checked: isOn
    sound: SE.Yes
    onToggled: checked = Qt.binding(() => row.isOn)
}
