import QtQuick
import Mivo.Ui

// A switch that moves only when the logic says so. The logic hears `clicked`.
ListRow {
    id: row

    property bool isOn: false

    hasArrow: false
    trailing: SwitchMark { on: row.isOn }
    spokenRole: Accessible.CheckBox
    spokenChecked: isOn
    sound: SE.Yes
}
